#pragma once
// All that a screen is written with.
#include "engine/ui/containers.h"
#include "engine/ui/controls.h"
#include "engine/ui/effects.h"
#include "engine/ui/interface.h"
#include "engine/ui/text_field.h"
