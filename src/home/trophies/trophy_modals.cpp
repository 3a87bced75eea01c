#include "home/trophies/trophy_modals.h"
#include "core/bus.h"
#include "engine/scene/setting.h"
#include "engine/text/text.h"
#include "home/trophies/trophy_item.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/contracts.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/layout/scaling.h"
#include "ui/modals/generic_modal_model.h"
#include "ui/skins/age_color.h"

namespace Kelmo {

DESCRIBE(AchievementSignificanceBadge, child<&T::commonHolder>(), child<&T::rareHolder>(), child<&T::veryRareHolder>())
DESCRIBE(AchievementModal,
    inject<&T::babel, &T::segmentation>(),
    property<&T::segmentedKelmoColors, &T::significance, &T::headerHeightWithRarity, &T::headerHeightWithoutRarity>(),
    applies<&T::ApplyModel>())
DESCRIBE(AchievementsAchievedModal,
    inject<&T::babel>(),
    property<&T::trophyReward, &T::scaleTime, &T::moveTime>(),
    child<&T::trophy>("picture"),
    applies<&T::ApplyModel>(),
    on<&T::WhenCollectButtonClicked>(ActivitySignals::cmd_Collect_Clicked),
    on<&T::Animate>(ActivitySignals::cmd_Collected),
    on<&T::OfferAgain>(ActivitySignals::cmd_Trophies_Update))

static constexpr std::string_view rareSkin = "purple", veryRareSkin = "yellow";

static Ref<GenericModalModel> ModalAbout(const TrophyModel& trophy, std::vector<Ref<ButtonModel>> buttons) {
    const auto modal = Make<GenericModalModel>();
    modal->header = trophy.title;
    modal->content = trophy.description;
    modal->image_url = trophy.image_url;
    modal->buttons = std::move(buttons);
    return modal;
}

void AchievementSignificanceBadge::ApplyModel(const std::string& skinCode, const std::string& text) {
    const Ref<Node>& shown =
        skinCode == veryRareSkin ? veryRareHolder : skinCode == rareSkin ? rareHolder : commonHolder;
    for (const Ref<Node>& holder : {commonHolder, rareHolder, veryRareHolder}) {
        holder->SetActive(holder == shown);
        holder->GetBelow<Text>()->text = text;
    }
}

// ---- to read about ----

void AchievementModal::ApplyModel(const Ref<TrophyModel>& trophy) {
    std::vector<Ref<ButtonModel>> buttons;
    if (trophy->achieved) buttons.push_back(ButtonFor(babel->GetText("Close"), ScreenStackSignals::cmd_Back));
    const Ref<GenericModal> generic = node->Get<GenericModal>();
    generic->ApplyModel(ModalAbout(*trophy, buttons), !trophy->achieved);
    generic->SetLockedSprite(!trophy->achieved, ColorOfAge(*segmentation, segmentedKelmoColors));
    if (!trophy->achieved) generic->SetProgress(std::max(trophy->achievement_progress, 0.0f) / 100);

    significance.Get<AchievementSignificanceBadge>(true)->ApplyModel(trophy->skin_code, trophy->significance);
    SignificanceBadge(trophy->skin_code == rareSkin || trophy->skin_code == veryRareSkin);
}

// It has no movement but that with which it comes.
void AchievementModal::Animate() {
    const Ref<Modal> box = node->GetBelow<Modal>();
    box->SetEnabled(false);
    box->SetEnabled(true);
}

void AchievementModal::SignificanceBadge(bool show) {
    significance.Get<Component>(show);
    node->Get<GenericModal>()->SetHeaderHeight(show ? headerHeightWithRarity : headerHeightWithoutRarity);
}

// ---- to collect ----

void AchievementsAchievedModal::AfterAwake() {
    generic = node->Get<GenericModal>();
    trophyPosition = trophy->position;
    trophyRotation = trophy->rotation;
}

// A box that has been covered has lost its buttons and its picture.
void AchievementsAchievedModal::OnEnabled() {
    if (trophyModel) ApplyModel(trophyModel);
}

void AchievementsAchievedModal::ApplyModel(const Ref<TrophyModel>& model) {
    trophyModel = model;
    const auto overview = ButtonFor(babel->GetText("View achievement cabinet"), ActivitySignals::cmd_Collect_Clicked);
    const auto collect = ButtonFor(babel->GetText("Collect coins"), ActivitySignals::cmd_Collect_Clicked);
    generic->ApplyModel(ModalAbout(*model, {collect, overview}), false);
    generic->ButtonCTA()->node->Get<IButton>()->SetInteractable(true);
    ShowButtons(model->reward_collected);

    const Ref<TrophyReward> pouch = trophyReward.Get<TrophyReward>(true);
    pouch->ApplyModel(model->reward_coins);
    pouch->node->scale = Evenly(model->reward_collected ? 0 : 1);
    trophy->position = {model->reward_collected ? 0 : trophyPosition.x, trophyPosition.y};
    trophy->rotation = model->reward_collected ? Vec3{} : trophyRotation;
    trophy->scale = Evenly(1);
}

// The child has given up, since there was no network.
void AchievementsAchievedModal::OfferAgain() {
    if (trophyModel && !trophyModel->reward_collected) ApplyModel(trophyModel);
}

void AchievementsAchievedModal::ShowButtons(bool isCollected) {
    generic->ButtonCTA()->node->SetActive(!isCollected);
    generic->GetButton<KelmoButtonContent>(0)->node->SetActive(isCollected);
}

void AchievementsAchievedModal::WhenCollectButtonClicked() {
    const Ref<Bus> keptBus = bus;  // going back ends this screen
    if (trophyModel->reward_collected) {
        keptBus->DelayedPublish(ActivitySignals::cmd_Cabinet_Show, trophyModel);
        keptBus->Publish(ScreenStackSignals::cmd_Back);
    } else {
        generic->ButtonCTA()->node->Get<IButton>()->SetInteractable(false);
        keptBus->Publish(ActivitySignals::cmd_Collect, trophyModel);
    }
    keptBus->Publish(ActivitySignals::cmd_Achievements_Update);
}

void AchievementsAchievedModal::Animate() {
    if (!trophyModel || !trophyModel->reward_collected) return;  // it was that of another box
    generic->ButtonCTA()->node->Get<IButton>()->SetInteractable(false);
    Component::Animate(EndsWhen::SwitchedOff)
        .Append(To<&Node::scale>(*trophyReward.Instance(), Evenly(0), scaleTime, ease::InBack))
        .Insert(scaleTime - 0.3f, To<&Node::position, &Vec2::x>(*trophy, 0, moveTime, ease::InOutBack))
        .Join(To<&Node::rotation>(*trophy, {0, 0, 0}, moveTime, ease::InOutBack))
        .Join(To<&Node::scale>(*trophy, Evenly(1.2f), moveTime, ease::InOutBack))
        .Call([this] { ShowButtons(true); });
}

}  // namespace Kelmo
