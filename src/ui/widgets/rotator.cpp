#include "ui/widgets/rotator.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::UI {

DESCRIBE(Rotator, property<&T::Rotatespeed>())

void Rotator::OnUpdate(float) { node->rotation.z = std::fmod(node->rotation.z + Rotatespeed, 360.0f); }

}  // namespace Kelmo::App::UI
