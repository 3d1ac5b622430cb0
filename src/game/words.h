#pragma once
// Brings the player's words to whatever shows them: the language is the one that the environment, the page, the player
// or the system asks for, signs and widgets look up "@{key}", and letters look as they do in that language.
void connect_words();
