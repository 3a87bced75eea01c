#include "ui/buttons/kelmo_button_content.h"
#include "core/signals/segmentation_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/images/icon_color.h"
#include "ui/skins/painters.h"

namespace Kelmo {

DESCRIBE(KelmoButtonContent,
    inject<&T::skinSet, &T::segmentationManager>(),
    property<&T::backgroundColor, &T::skin, &T::disabledSkin, &T::segments>(),
    property<&T::lazyText, &T::lazyImage, &T::isIconRight>(),
    on<&T::OnSegmentationSwitch>(SegmentationSignals::cmd_Switch))

void KelmoButtonContent::AfterAwake() {
    kelmoButton = node->Get<KelmoButton>();
    button = node->Get<IButton>();
    toggle = node->Get<IToggleButton>();
    if (button) {
        button->onStateChanged.Add(*this, [this](ButtonStates state) { OnStateChanged(state); });
        button->onClick.Add(*this, [this] { OnClick(); });
    }
    if (toggle) toggle->onValueChanged.Add(*this, [this](bool on) { OnToggleChange(on); });
}

// The SkinSegmentation beside it has just given the button the colours of the child's age.
void KelmoButtonContent::OnEnabled() {
    if (model && !model->skin_code.empty()) ApplyModel(model);
}

void KelmoButtonContent::OnDisabled() { SafeKill(hightLightSequence, true); }  // it comes back in its own size

void KelmoButtonContent::OnClick() {
    if (model && model->IsValid()) bus->Publish(model->command, model->source);
}

// ---- what it shows ----

void KelmoButtonContent::ApplyModel(const Ref<ButtonModel>& shown) {
    model = shown;
    if (!model) return logger->Error("Model is null on this button \"{0}\"", node->name);
    ChooseSkin();
    ShowText();
    ShowIcon();
    OnStateChanged(button && !button->Interactable() ? ButtonStates::Disabled : ButtonStates::Normal);
}

void KelmoButtonContent::OnSegmentationSwitch() {
    if (model) ApplyModel(model);
}

void KelmoButtonContent::ChooseSkin() {
    if (!model->skin_code.empty()) {
        skin = skinSet->NameToSkin(model->skin_code);
    } else {
        const ColorSegment* const own = Find(segments, segmentationManager->GetCurrentSegmentation());
        if (!own) return;
        skin = own->skin;
        disabledSkin = {own->skin, own->color};
    }
    if (kelmoButton) kelmoButton->ApplySkin(skin);
}

void KelmoButtonContent::ShowText() {
    if (!lazyText.Target()) return;
    const Ref<Engine::Text> label = lazyText.Get<Engine::Text>(!model->text.empty());
    if (!label) return;
    text = label;
    text->text = model->text;
}

void KelmoButtonContent::ShowIcon() {
    if (!model->icon_name.empty()) model->imageEnum = FindImage(model->icon_name).value_or(ImagesEnum::Coin);
    if (!lazyImage.Target()) return;
    const Ref<Picture> icon = lazyImage.Get<Picture>(model->image || model->imageEnum != ImagesEnum::NoImage);
    if (!icon) return;
    image = icon;
    const Ref<ImageReference> reference = image->node->Get<ImageReference>();
    reference->SetEnabled(!model->image);
    if (model->image)
        image->sprite = model->image;  // counts more than a key
    else
        reference->SetImage(model->imageEnum);
    const bool isLeft = !isIconRight && model->iconPosition == EIconPosition::Left;
    image->node->SetOrder(isLeft ? 0 : image->node->Parent()->Children().size());
}

// ---- colours ----

void KelmoButtonContent::OnStateChanged(ButtonStates state) {
    if (!skin) return;
    const bool isAsleep = state == ButtonStates::Disabled && disabledSkin.model;
    if (backgroundColor) backgroundColor->color = isAsleep ? disabledSkin.Color() : skin->Primary();
    if (text) text->color = isAsleep ? disabledSkin.model->Light() : skin->button_text;
    const bool isOn = toggle && toggle->IsOn();
    ChangeIconColor(isAsleep ? disabledSkin.model->Light() : isOn ? skin->VeryDark() : skin->Light());
}

void KelmoButtonContent::OnToggleChange(bool on) {
    if (!model || !image || !skin) return;
    const Color color = IconColor(image->sprite, on ? skin->VeryDark() : skin->Light());
    Animate().Append(To<&Picture::color>(*image, color, 0.3f));
}

void KelmoButtonContent::SetSkin(const Ref<SkinModel>& model) {
    skin = model;
    OnToggleChange(toggle && toggle->IsOn());
}

void KelmoButtonContent::ChangeTextColor(Color color) {
    if (text) text->color = color;
}

// One that has the colour of the child's age keeps it.
void KelmoButtonContent::ChangeIconColor(Color color) {
    if (image && !image->node->Get<ColorSegmentation>()) image->color = IconColor(image->sprite, color);
}

void KelmoButtonContent::HighlightButton() {
    SafeKill(hightLightSequence);
    hightLightSequence = Animate()
        .Append(To<&Node::scale>(*node, {1.04f, 1.04f, 1}, 0.15f, ease::InOutQuad))
        .Wait(0.3f)
        .Append(To<&Node::scale>(*node, {1, 1, 1}, 0.15f, ease::OutQuad));
}

}  // namespace Kelmo
