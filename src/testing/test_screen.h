// The one window of all tests that draw, never seen by anybody: opening another takes long.
#pragma once

#include "engine/drawing/renderer.h"

namespace Kelmo {

Engine::Renderer& TestScreen();

}  // namespace Kelmo
