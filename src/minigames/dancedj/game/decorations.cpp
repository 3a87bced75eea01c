#include "minigames/dancedj/game/decorations.h"

#include "engine/scene/setting.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(RotateObject, property<&T::rotateSpeed>())
DESCRIBE(SpeakerMotion)
DESCRIBE(BeatAnimations, property<&T::xIntensity, &T::xSpeed, &T::yIntensity, &T::ySpeed>())

void RotateObject::OnUpdate(float seconds) {
    if (!isTurning) return;
    node->SetLocalRotation(node->LocalRotation() * Quaternion::About(way::up, 360 * seconds / rotateSpeed));
}

void SpeakerMotion::OnEnabled() {
    const std::vector<Ref<Node>>& boxes = node->Children().front()->Children();
    Node &speakerBottom = *boxes.at(0), &speakerTop = *boxes.at(1);
    const auto swell = [](Node& box, float size, float seconds, Ease ease = ease::OutQuad) {
        return To<&Node::scale>(box, {size, size, size}, seconds, std::move(ease));
    };
    speakerBottom.scale = speakerTop.scale = {1, 1, 1};
    Animate(EndsWhen::SwitchedOff)
        .Insert(0, swell(speakerBottom, 1.1f, 0.15f, ease::InQuad))
        .Insert(0.15f, swell(speakerBottom, 1, 0.35f))
        .Insert(0, swell(speakerTop, 0.92f, 0.15f))
        .Insert(0.15f, swell(speakerTop, 1.04f, 0.25f))
        .Insert(0.4f, swell(speakerTop, 1, 0.1f))
        .Repeat();
}

void BeatAnimations::OnUpdate(float) {
    const double time = node->stage.clock.game;
    node->scale = {1 + xIntensity * static_cast<float>(std::sin(time * xSpeed)),
                   1 + yIntensity * static_cast<float>(std::cos(time * ySpeed)), 1};
}

}  // namespace Kelmo::App::DanceDJ
