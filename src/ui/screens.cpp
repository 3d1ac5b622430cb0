#include "ui/screen.h"

std::unique_ptr<Screen> make_letter(UiRoot&), make_summary(UiRoot&), make_title(UiRoot&);

// The names that open_menu knows. Those of one screen's pages share it, and the page is Opening::tab.
std::map<std::string, MakeScreen, std::less<>>& known_screens() {
	static std::map<std::string, MakeScreen, std::less<>> known = {
		{"letter", make_letter},
		{"summary", make_summary},
		{"title", make_title},
	};
	return known;
}
