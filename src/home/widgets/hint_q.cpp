#include "home/widgets/hint_q.h"
#include "core/signals/themed_home_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(HintQ,
    inject<&T::babel>(),
    child<&T::body>(), child<&T::hands>(), child<&T::clickThrough>(), child<&T::textElement>("words"),
    child<&T::speechBubble>("bubble"),
    on<&T::CancelHintQ>(ThemedHomeSignals::cmd_CancelHintQ))

static constexpr float hintQDelay = 10;  // seconds, before it comes and until it goes
static constexpr float hidden = -350;
static constexpr Vec2 bubbleHidden{350, 20}, bubbleShown{475, 120};

static Tween Rise(Node& part, float height, Ease ease = ease::OutQuad) {
    return To<&Node::position, &Vec2::y>(part, height, 0.3f, std::move(ease));
}

void HintQ::AfterAwake() {
    body->position = hands->position = {0, hidden};
    speechBubble->node->position = bubbleHidden;
    clickThrough->Get<IButton>()->onClick.Add(*this, [this] { CancelHintQOnClick(); });
}

void HintQ::ApplyModel(Node& tab) {
    libraryTab = tab;
    tab.stage.LayOut();  // the tabs may just have been made
    tabAtRest = tab.position.y;
    currentTime = 0;
    clickThrough->SetActive(false);
}

void HintQ::OnUpdate(float seconds) {
    if (!showHintQ || !libraryTab) return;
    if (node->stage.pointers.First().isDown) currentTime = 0;
    currentTime += seconds;
    if (currentTime < hintQDelay) return;
    AnimateQIn();
    delayedStart = Animate().Wait(1).Call([this] { AnimateLibraryIcon(); });
}

void HintQ::AnimateQIn() {
    showHintQ = false;
    hintQActive = true;
    clickThrough->SetActive(true);
    textElement->text = babel->GetText("Find more quizzes on the subject page!");
    mascotAnimation = Animate()
        .Append(Rise(*hands, 0))
        .Wait(0.3f)
        .Append(Rise(*body, 0, ease::OutBack))
        .Append(To<&Node::position>(*speechBubble->node, bubbleShown, 0.5f))
        .Join(To<&CanvasGroup::alpha>(*speechBubble, 1, 0.5f))
        .Wait(hintQDelay)
        .Call([this] { AnimateQOut(); });
}

void HintQ::AnimateQOut() {
    hintQActive = false;
    SafeKill(mascotAnimation);
    mascotAnimation = Animate()
        .Append(To<&Node::position>(*speechBubble->node, bubbleHidden, 0.5f))
        .Join(To<&CanvasGroup::alpha>(*speechBubble, 0, 0.5f))
        .Append(Rise(*body, hidden))
        .Wait(0.3f)
        .Append(Rise(*hands, hidden))
        .Call([this] { node->SetActive(false); });
}

void HintQ::AnimateLibraryIcon() {
    constexpr float height = 69;
    tabBounce = Animate()
        .Append(To<&Node::position, &Vec2::y>(*libraryTab, tabAtRest + height, 0.3f, ease::InOutSine))
        .Wait(0.1f)
        .Append(To<&Node::position, &Vec2::y>(*libraryTab, tabAtRest, 1, ease::OutBounce))
        .Wait(0.25f)
        .Repeat();
}

void HintQ::CancelHintQ() {
    Stop();
    node->SetActive(false);
}

void HintQ::CancelHintQOnClick() {
    Stop();
    AnimateQOut();
}

void HintQ::Stop() {
    showHintQ = hintQActive = false;
    for (Ref<Sequence>* const animation : {&mascotAnimation, &delayedStart, &tabBounce}) SafeKill(*animation);
    clickThrough->SetActive(false);
    if (libraryTab) libraryTab->position.y = tabAtRest;
}

}  // namespace Kelmo
