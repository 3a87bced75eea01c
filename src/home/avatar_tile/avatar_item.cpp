#include "home/avatar_tile/avatar_item.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/e_kelmo_color.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/kelmo_content.h"
#include "ui/skins/age_color.h"
#include "ui/widgets/progress_bar.h"
#include "ui/widgets/xp_icon.h"

namespace Kelmo {

DESCRIBE(AvatarItem,
    inject<&T::playerData, &T::segmentationManager>(),
    property<&T::kelmoColors, &T::colorSegments, &T::bgrColor, &T::bgrDisabledColor>(),
    property<&T::pencilCircleColors, &T::pencilColors, &T::progressBarSkin, &T::whiteColor, &T::goldBtnSkin>(),
    property<&T::shopHeightStep, &T::avatar2DSize, &T::avatar3DSize, &T::dontRotateAvatar>(),
    property<&T::coinBubble, &T::levelBubble, &T::infoLabel, &T::pencilCircle, &T::progressBar>(),
    child<&T::bevelButton>("frame"), child<&T::bevelSkinner>("frame"), child<&T::polaroidImage>("frame"),
    child<&T::contentImage>("portrait"), child<&T::background>("field"), child<&T::shimmer>(),
    child<&T::lockedImage>("lock"), child<&T::text3D>(), child<&T::wornMark>("worn"))

void AvatarItem::AfterAwake() {
    defaultSize = bevelButton->node->size;
    bevelButton->onClick.Add(*this, [this] { WhenClicked(); });
    bevelButton->onStateChanged.Add(*this, [this](ButtonStates state) { BevelButtonOnStateChanged(state); });
}

void AvatarItem::ApplyModel(const Ref<AvatarItemModel>& avatar, bool rotateZ) {
    model = avatar;
    buttonModel = std::exchange(model->ButtonModel, nullptr);  // taken: its payload may hold the model itself
    model->IsClickable = model->IsClickable && !model->IsLocked() && !model->selected;
    UpdateContent();
    ShowCard(rotateZ);
    bevelButton->SetInteractable(model->IsClickable && !model->preview);
    Set3DAvatarState();
    ShowPencil();
    SetShopItems();
}

void AvatarItem::OnVisibleChange(bool isVisible) {
    visible = isVisible;
    UpdateContent();
}

void AvatarItem::UpdateContent() {
    if (!model || !visible) return;
    contentImage->ApplyModel(model->image_url);
    contentImage->node->size = is3DAvatar() ? avatar3DSize : avatar2DSize;
}

void AvatarItem::ShowCard(bool rotateZ) {
    const bool isLocked = model->IsLocked();
    Node& frame = *bevelButton->node;
    frame.size = defaultSize + Vec2{0, model->HasCoins && !isLocked ? shopHeightStep : 0};
    if (rotateZ && dontRotateAvatar) frame.rotation.z = static_cast<float>(Random::Below(6) - 3);
    polaroidImage->SetEnabled(!model->IsPolaroidHidden);
    lockedImage->SetActive(isLocked);
    background->color = ColorOfAge(*segmentationManager, isLocked ? bgrDisabledColor : bgrColor);
    contentImage->SetColor(isLocked ? Color{0, 0, 0, 0.2f} : Color{1, 1, 1, 1});
}

void AvatarItem::Set3DAvatarState() {
    const bool isGolden = is3DAvatar() && !model->IsLocked() && !model->selected;
    text3D->SetActive(is3DAvatar());
    wornMark->SetActive(model->selected);
    shimmer->node->SetActive(isGolden);
    shimmer->color = (*kelmoColors)[EKelmoColor::GoldBar];
    if (isGolden || model->preview) return bevelSkinner->ApplyModel(isGolden ? goldBtnSkin : whiteColor);
    segmentationManager->ApplySegmentToBevelSkinner(*bevelSkinner, colorSegments);
}

void AvatarItem::ShowPencil() {
    const Ref<Picture> circle = pencilCircle.Get<Picture>(model->IsEditAvatar);
    if (!circle) return;
    const KelmoColors& colors = *kelmoColors;
    const ISegmentationProvider& age = *segmentationManager;
    circle->color = is3DAvatar() ? colors[EKelmoColor::GoldPrimary] : ColorOfAge(age, pencilCircleColors);
    circle->node->Find("pencil")->Get<Picture>()->color =
        is3DAvatar() ? colors[EKelmoColor::TonesBlack] : ColorOfAge(age, pencilColors);
}

float AvatarItem::GetCurrentProgress(int cost) const {
    return cost > 0 ? static_cast<float>(playerData->total_coins) / static_cast<float>(cost) : 1;
}

void AvatarItem::SetShopItems() {
    const bool isOffered = model->HasCoins && !model->IsLocked();
    const float progress = GetCurrentProgress(model->cost);
    if (const auto level = levelBubble.Get<XPIcon>(model->IsLocked())) level->ApplyModel({model->required_level});
    if (const auto price = coinBubble.Get<KelmoContent>(isOffered)) price->ApplyModel(std::to_string(model->cost));
    if (const auto bar = progressBar.Get<ProgressBar>(isOffered && progress < 1))
        bar->ApplyModel({.progress = progress, .skin = progressBarSkin});
    infoLabel.Get<Component>(isOffered && progress >= 1 && !model->preview);
}

void AvatarItem::SetAvatarSelected(bool isSelected) {
    model->selected = isSelected;
    bevelButton->SetInteractable(!isSelected);
    Set3DAvatarState();
}

void AvatarItem::BevelButtonOnStateChanged(ButtonStates state) {
    if (!model) return;
    if (state == ButtonStates::Pressed) return shimmer->node->SetActive(false);
    Set3DAvatarState();
}

void AvatarItem::WhenClicked() {
    if (const Ref<ButtonModel> button = buttonModel; button && button->IsValid())
        bus->Publish(button->command, button->source);
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
}

}  // namespace Kelmo
