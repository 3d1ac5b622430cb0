#include "entities/village/talk.h"

#include "data/l10n.h"
#include "entities/village/villagers.h"

bool Talk::interact(const std::string&) { return false; }
std::string Talk::hint(const std::string&) const { return {}; }
Taste Talk::taste(const std::string&, const std::string&) const { return Taste::neutral; }

Task<> Talk::say(std::string villager, std::string text) {
	Neighbour* const who = village.find(villager);
	if (!who) co_return;
	const Hold talk = who->talking.hold("talk");
	co_await game.ui->say(std::move(text), {L::t("npcs." + villager + ".name"), who->day->who->look.whole()});
}

void Talk::react(const std::string& villager, Emote emote, std::string line) {
	if (CharacterRig* const body = village.body(villager)) game.fx.emote(*body, emote);
	game.start(say(villager, std::move(line)));
}
