// For things whose own shader is missing or broken: their plain colour in plain light.
#ifdef VERTEX
void place(inout Point point) {}
#else
vec4 shade(Piece piece) {
	return vec4(hazed(piece.colour.rgb * light_at(piece.at, piece.normal, 0.0), piece.at), piece.colour.a);
}
#endif
