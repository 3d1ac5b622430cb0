#pragma once
// Flat things in the world: text on a board, floating words, pictures above somebody's head. They are made as sharp as
// the view shows them, and all of them are drawn in a few calls.
#include "engine/drawing/drawing.h"
#include "engine/object.h"
#include "engine/text/text_block.h"
#include "engine/text/wording.h"

class Sign : public Object {
public:
	using Object::Object;

	float unit = 0.0075f;       // tiles; sizes of text and drawings are counted in it
	Colour tint;                // with its opacity
	bool faces_camera = false;  // else it faces +z and is seen from the front only
	bool over_all = false;      // not hidden by what stands before it
	bool lit = false;           // by sun and lamps; without, it keeps its colours at night
	int order = 0;              // see Material

	void gather(Gathering&, const mat4& at) const override;

protected:
	virtual Picture picture(float density) const = 0;  // in so many pixels a unit
	virtual int version() const { return 0; }          // another number asks for a new picture
	virtual float fitting_unit() const { return unit; }
	void changed() { made_for = 0; }

private:
	mutable Cut cut;
	mutable float made_for = 0, made_density = 1;  // pixels a unit: wanted, and possible
	mutable int made_version = 0;
	mutable unsigned made_in = 0;
};

class TextSign : public Sign {
public:
	TextSign(std::string name, Wording text, TextStyle, Ink);

	void set_text(Wording);
	const Wording& text() const { return words; }

	vec2 board{0};  // tiles: the text becomes as large as fits on it in any language, and the unit does not count
	bool by_hand = false;  // as a sign painter lays it on, see painted() in sign.cpp

protected:
	Picture picture(float density) const override;
	int version() const override { return Wording::epoch(); }
	float fitting_unit() const override;

private:
	Wording words;
	TextStyle style;
	Ink ink;
	mutable float fitting = 0;  // found for this version of the text
	mutable int fitting_version = 0;
};

class Emblem : public Sign {
public:
	Emblem(std::string name, const Drawing&, Colour);  // the drawing must live as long as this

protected:
	Picture picture(float density) const override;

private:
	const Drawing* drawing;
	Colour colour;
};
