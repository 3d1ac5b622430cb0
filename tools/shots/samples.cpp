#include "shot.h"

#include "engine/graphics.h"
#include "scene/sample.h"

static constexpr const char* OPTIONS =
	"hour=noon|evening|night tiles=13.5 x=15 z=10 weather=rain|snow plain=1 (as on a chip without glow)";

static Picture draw(const Wanted& wanted, void (*build)(View&), vec3 focus) {
	if (wanted.number("plain", 0) > 0) Graphics::set_bright_targets(false);
	const std::string hour = wanted.text("hour");
	View view;
	view.size = wanted.size;
	Sample::light(view, hour == "evening" ? Sample::Hour::evening
						: hour == "night" ? Sample::Hour::night
										  : Sample::Hour::noon);
	build(view);
	if (wanted.options.count("weather")) Sample::fall(view, wanted.text("weather") == "snow");
	focus = {wanted.number("x", focus.x), 0, wanted.number("z", focus.z)};
	Sample::aim(view.camera, focus, wanted.number("tiles", 13.5f));
	view.draw();
	return view.read();
}

static const Shot sample_village("sample_village", OPTIONS, [](const Wanted& wanted) {
	return draw(wanted, Sample::village, {15, 0, 10.5f});
});
static const Shot forest("forest", OPTIONS, [](const Wanted& wanted) {
	return draw(wanted, Sample::forest, {32, 0, 27});
});
static const Shot field("field", OPTIONS, [](const Wanted& wanted) {
	return draw(wanted, [](View& view) { Sample::field(view, 1200); }, {32, 0, 27});
});
static const Shot portrait("portrait", "", [](const Wanted&) { return Sample::portrait(); });
static const Shot things("things", "", [](const Wanted&) { return Sample::things(); });
static const Shot letters("letters", "", [](const Wanted&) { return Sample::letters(); });
static const Shot icons("icons", "", [](const Wanted&) { return Sample::icons(); });
