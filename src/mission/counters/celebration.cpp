#include "mission/counters/celebration.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(NextMissionScreenAnimation,
    property<&T::endQAnimation, &T::raysAnimaton>(),
    action<&T::ShowAnimation>(), action<&T::DestroyAnimation>())
DESCRIBE(EndScreenQStateBehaviour, property<&T::NumberOfClips>())
DESCRIBE(TrailRendererSortingLayer)

static constexpr const char* animEntry = "EndQ_Entry";
static constexpr const char* celebrations[] = {"EndQ_Buttbounce", "EndQ_Cartwheelglee", "EndQ_Dance", "EndQ_Handstand",
                                               "EndQ_High",       "EndQ_Njeng",         "EndQ_Salto"};

void NextMissionScreenAnimation::OnCreated() {
    endQAnimation->completed.Add(*this, [this](const Playback&) {
        endQAnimation->AddAnimation(celebrations[Random::Below(std::ssize(celebrations))]);
    });
}

void NextMissionScreenAnimation::OnEnabled() {
    endQAnimation->SetAnimation(animEntry);
    raysAnimaton->scale = {0, 0, 1};
    Animate(EndsWhen::SwitchedOff).Append(To<&Node::scale>(*raysAnimaton, {1, 1, 1}, 0.2f));
}

void NextMissionScreenAnimation::ShowAnimation() {
    endQAnimation->node->SetActive(true);
    raysAnimaton->SetActive(true);
}

void EndScreenQStateBehaviour::OnEnter(Animator& animator) {
    animator.SetInt("Clipswitcher", Random::Below(std::max(NumberOfClips, 1)));
}

}  // namespace Kelmo::App::Mission
