#include "ui/screen.h"

// The names that open_menu knows. Those of one screen's pages share it, and the page is Opening::tab.
std::map<std::string, MakeScreen, std::less<>>& known_screens() {
	static std::map<std::string, MakeScreen, std::less<>> known = {};
	return known;
}
