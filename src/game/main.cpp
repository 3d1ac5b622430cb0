#include "base/files.h"
#include "game/elsewhere.h"
#include "game/farm_game.h"
#include "game/words.h"

int main(int, char**) {
	connect_words();
	return App::run({"Quenmoor"}, []() -> std::unique_ptr<Program> {
		// The page sees to that itself, before the program begins.
		if (Platform::build() != Platform::Build::web && !Files::claim_folder()) return std::make_unique<Elsewhere>();
		return std::make_unique<FarmGame>();
	});
}
