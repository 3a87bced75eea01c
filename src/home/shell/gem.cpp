#include "home/shell/gem.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::UI {

DESCRIBE(Gem, inject<&T::colors>(), property<&T::firstBounce>(),
    property<&T::skinModel, &T::newGemColor, &T::whiteGemColor>())

void Gem::AnimateToTab(const Node& start, const Ref<NavigationButtonTab>& tab, const Ref<Text>& counter) {
    target = tab;
    gemText = counter;
    node->SetStagePosition(start.StagePosition());
    node->scale = {0, 0, 1};
    node->rotation = {0, 0, -10};

    // It drifts down and to the left, since the counter stands in the upper right corner.
    const Vec2 origin = node->position;
    const Vec3 end = tab->node->StagePosition();
    const auto turnTo = [this](float angle, float seconds, Ease ease) {
        return To<&Node::rotation>(*node, {0, 0, angle}, seconds, std::move(ease));
    };
    flight = Animate()
        .Insert(0.6f, To<&Text::color>(*gemText, (*colors)[newGemColor], 0.2f))
        .Insert(0.6f, To<&Node::scale>(*gemText->node, {1.4f, 1.4f, 1}, 0.5f, firstBounce))
        .Insert(0.6f, To<&Node::position>(*node, origin + Vec2{-50, -50}, 1.5f, firstBounce))
        .Insert(0.6f, To<&Node::scale>(*node, {1.3f, 1.3f, 1}, 1.5f, firstBounce))
        .Insert(0.6f, turnTo(-25, 1.4f, firstBounce))
        .Append(To<&Node::position>(*node, origin + Vec2{-150, -250}, 0.7f))
        .Wait(0.28f)
        .Call([this] {
            target->ApplyNewSkin(skinModel);
            target->Pulse();
        })
        .Insert(2.8f, To<&Node::StagePosition, &Node::SetStagePosition>(*node, end, 0.6f, ease::InOutQuad))
        .Insert(2.8f, To<&Node::scale>(*node, {0, 0, 1}, 0.6f, ease::InOutQuad))
        .Insert(2.0f, turnTo(-25 - 390, 1.6f, ease::InOutQuad))
        .Wait(0.5f)
        .Call([this] { Arrive(); })
        .Eased(ease::InOutQuad);
}

void Gem::Arrive() {
    target->ApplyCorrectSkin();
    target->PulseDown();
    node->Destroy();
}

// The counter outlives the gem, and so does its movement.
void Gem::CalmCounter() {
    if (!gemText) return;
    node->stage.jobs.Animate(gemText.Get())
        .Append(To<&Text::color>(*gemText, (*colors)[whiteGemColor], 0.2f))
        .Join(To<&Node::scale>(*gemText->node, {1, 1, 1}, 0.2f));
}

void Gem::OnDisabled() {
    SafeKill(flight, true);
    CalmCounter();
}

}  // namespace Kelmo::UI
