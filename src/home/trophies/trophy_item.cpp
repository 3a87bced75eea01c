#include "home/trophies/trophy_item.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/layout/scaling.h"
#include "ui/widgets/progress_bar.h"

namespace Kelmo {

DESCRIBE(TrophyReward, child<&T::rewardLabel>("amount"))
DESCRIBE(TrophyItem,
    inject<&T::segmentation>(),
    property<&T::rewardLaizy, &T::beamsLaizy, &T::progressBarLaizy, &T::progressbar_skin, &T::progressbar_skin_sr>(),
    child<&T::trophyContentImage>("figure"), child<&T::sparklesParticleSystem>("sparkles"),
    child<&T::questionMark>("unknown"), child<&T::almost>())

void TrophyItem::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void TrophyItem::ApplyModel(const Ref<TrophyModel>& trophy, bool isNearest) {
    model = trophy;
    almost->SetActive(isNearest);
    SafeKill(promptTween);
    UpdateContent();
    ShowFigure();
    ShowProgress();
    if (const auto beams = beamsLaizy.Get<Component>(model->IsWaiting())) Prompt(*beams->node);
}

void TrophyItem::OnVisibleChange(bool isVisible) {
    visible = isVisible;
    UpdateContent();
}

void TrophyItem::UpdateContent() {
    if (model && visible) trophyContentImage->ApplyModel(model->image_url);
}

void TrophyItem::ShowFigure() {
    constexpr Color shadow{0.02f, 0.38f, 0.72f};
    Node& figure = *trophyContentImage->node;
    figure.rotation = {0, 0, model->IsWaiting() ? 20.0f : 0};
    figure.scale = Evenly(model->IsWaiting() ? 0.8f : 1);
    trophyContentImage->SetColor(model->achieved ? Color{1, 1, 1, 1} : Color{0, 0, 0, 0.4f});
    trophyContentImage->Image()->mixed = shadow.WithAlpha(model->achieved ? 0 : 1);
    questionMark->SetActive(!model->achieved);
    model->IsWaiting() ? sparklesParticleSystem->Play() : sparklesParticleSystem->Stop();
}

void TrophyItem::ShowProgress() {
    using enum ESkinColor;
    const float percent = model->achievement_progress;
    if (const auto bar = progressBarLaizy.Get<TheProgressBar>(percent > 0 && percent < 100)) {
        const bool isSenior = segmentation->GetCurrentSegmentation() == SegmentsEnum::senior;
        bar->ApplyModel({.progress = percent / 100, .skin = isSenior ? progressbar_skin_sr : progressbar_skin},
                        isSenior ? VeryDark : SecondaryDark, isSenior ? Neon : Light);
    }
    if (const auto reward = rewardLaizy.Get<TrophyReward>(percent == 100 && !model->reward_collected))
        reward->ApplyModel(model->reward_coins);
}

void TrophyItem::Prompt(Node& beams) {
    const auto wiggle = [](Node& part) { return Punch<&Node::rotation>(part, {0, 0, 10}, 1, 7, 1); };
    promptTween = Animate().Append(wiggle(*trophyContentImage->node));
    if (const Ref<Node>& pouch = rewardLaizy.Instance()) {
        pouch->rotation = {};
        promptTween->Append(wiggle(*pouch));
    }
    promptTween->Wait(1.5f).Repeat();
    beams.scale = Evenly(0);
    Animate().Delay(0.5f).Append(To<&Node::scale>(beams, Evenly(1), 0.3f, ease::OutBack));
}

void TrophyItem::WhenClicked() {
    if (!model) return;
    using namespace ActivitySignals;
    bus->Publish(model->IsWaiting() ? cmd_Modal_Achieved_Show : cmd_Modal_Show, model);
}

}  // namespace Kelmo
