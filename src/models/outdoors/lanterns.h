#pragma once

namespace PropModels {
constexpr float LAMPION_CHAIN = 2.86f;  // in tiles, from pole to pole
}
