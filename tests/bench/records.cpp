#include "base/record.h"
#include "bench.h"

// As large as a farm of many years.
FIGURE("records: reading and writing two megabytes", 50, "ms") {
	std::string text = "{\"tiles\":{";
	for (int i = 0; text.size() < 2000000; ++i)
		text += fmt::format(R"({}"{},{}":{{"t":"crop","id":"kale","age":{},"wet":true,"size":1.25}})", i ? "," : "",
			i % 97, i / 97, i % 9);
	text += "}}";
	return milliseconds(9, [&] {
		if (write_json(*read_json(text)).size() != text.size()) std::abort();
	});
}
