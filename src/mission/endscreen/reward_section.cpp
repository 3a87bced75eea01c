#include "mission/endscreen/reward_section.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(RewardSection, property<&T::imageReference, &T::amount>())

void RewardSection::ApplyModel(const RewardSectionModel& reward) {
    model = reward;
    imageReference->SetImage(model.rewardIcon);
    ShowAmount(model.value);
}

void RewardSection::ShowAmount(int value) { amount->text = "+" + std::to_string(value); }

void RewardSection::Entering() {
    if (tween) tween->Complete();
    tween = Animate(EndsWhen::SwitchedOff)
        .Append(FromTo(0, model.value - 1, model.animationTime, [this](int value) { ShowAmount(value); }));
}

// The last one comes with a pop and a flash.
void RewardSection::EnteringDone(std::function<void()> finishedAnimationCallback) {
    if (tween) tween->Complete();
    Picture& icon = *imageReference->Graphic();
    const auto pop = [&](Sequence& sequence, float flash, float whole, float part, const Ease& ease) {
        sequence.Append(To<&Graphic::mixed, &Color::a>(icon, flash, 0.1f))
            .Join(ScaleTo(*node, whole, 0.1f, ease))
            .Join(ScaleTo(*icon.node, part, 0.1f, ease));
    };
    Sequence& sequence = Animate(EndsWhen::SwitchedOff).Wait(0.6f);
    pop(sequence, 1, 1.05f, 1.2f, ease::OutCubic);
    sequence.Wait(0.1f).Call([this] { ShowAmount(model.value); });
    pop(sequence, 0, 1, 1, ease::InCubic);
    sequence.Wait(0.6f).WhenDone(std::move(finishedAnimationCallback));
    tween = sequence;
}

}  // namespace Kelmo::App::Mission
