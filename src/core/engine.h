// The app calls the engine's classes by their bare names. Where both have one, the app's own is meant.
#pragma once

namespace Engine {}

namespace Kelmo {
using namespace Engine;
}
