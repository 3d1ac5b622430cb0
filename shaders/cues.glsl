// What models tell the shaders by the opacity of a corner: by how many steps of 1 / 255 it lies below whole. Each kind of
// surface has its own list, so one number may mean several things.
// This is the only list: matter.glsl includes it for the shaders, and models/cues.h reads it as C++.

// Most kinds: no snow stays on it. Plain ones: it is the cushion of snow that lies on a thing.
const int SMOOTH = 4, QUILT = 5;

// Leaves: a wild tree's, a fruit tree's, an oak's, a maple's, in steps of a twentieth. Below three quarters they are tufts:
// four corners for each of so many sizes, and that for each of these.
const int WILD = 0, BEARING = 1, OF_OAK = 2, OF_MAPLE = 3;
const int TUFT_SIZES = 12;

// Wood: its grain lies along x or z, else it stands upright. Bark that moss grows on.
const int ALONG_X = 1, ALONG_Z = 2, MOSSY = 3;

// Stone: it has lain in the open for ages, WORN_BELOW while a cushion of snow covers it; nothing grows on it; cliffs, up to the
// edge over which their snow hangs.
const int WORN = 2, BARE = 3, WORN_BELOW = 5, CLIFF = 8, OVERHANG = 30;

// Roofs: where snow lies in a bank, and a bank's ends. Curved tiles tell along which axis one crosses them; on top of that
// come two steps for each of 24 parts of the way from the ridge to the eaves, less one where a tile lies on the next.
const int BANKED = 9, WHITENED = 10;
const int ACROSS_X = 20, ACROSS_Z = 80, ON_SLATES = 120;

// What glows: the windows of houses; the panes of rooms, and those through which one sees the land; lava on the floor.
const int PANE = 1, DAYLIGHT = 1, OUTLOOK = 2, FLOWS = 5;

// Glass: panes of a greenhouse, clean, dirty or gone; slimes.
const int CLEAN = 7, DIRTY = 8, GONE = 9, JELLY = 11;

// Glaze: the rind of giant crops; icicles.
const int RIND = 7, ICICLE = 14;

// Metal: the wet skin of fish, from bare to covered with scales.
const int BARE_SKIN = 20, SCALES = 40;

// Cloth: what people are made of, bales of hay, how shirts are woven, and the coats of animals.
const int DROP = 3, FACE = 4, SKIN = 5, HAIR = 6, STRAW = 7, DENIM = 8, LEATHER = 9, WOOLLEN = 10, COTTON = 11;
const int BALE = 12;
const int STRIPES = 14, CHECKS = 15, DOTS = 16, KNIT = 17;
const int HIDE = 21, FUR = 22, WOOL = 23, DAPPLES = 24, PATCHES = 25, SLEEK = 26;

// What they tell by their sway, which is as much for the wind: in steps of 1 / 255 above rigid.
// A window of a house; of ivy, leaves that stay in winter, and those that fall; what lies flat on the ground; flowers of
// gardens, which are berries in winter; grass of which only the tips look out of the snow.
const int WINDOW = 1, EVERGREEN = 10, FALLS = 12, LIES_FLAT = 31, BLOOMS = 79, BURIED = 120;
