#include "minigames/climber/game/decorations.h"

#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/world/world.h"

namespace Kelmo::App::Climber {

DESCRIBE(CoinController, child<&T::face>())
DESCRIBE(PlanetRotator)
DESCRIBE(StaysBeforeShaft, property<&T::x>())

void PlanetRotator::OnStarted() {
    eye = *World::Of(*node)->MainCamera()->node;
    const float height = Random::Between(-1, 1);
    axis = Quaternion::About(way::up, Random::Between(0, 360)) * Vec3{std::sqrt(1 - height * height), height, 0};
    speed = Random::Between(2, 4);
}

void PlanetRotator::OnUpdate(float seconds) {
    constexpr float repeatsEvery = 100;
    node->SetLocalRotation(node->LocalRotation() * Quaternion::About(axis, speed * seconds));
    node->position.y += repeatsEvery * std::round((eye->position.y - node->position.y) / repeatsEvery);
}

}  // namespace Kelmo::App::Climber
