#include "ui/buttons/the_button.h"
#include "engine/scene/setting.h"
#include "ui/images/icon_color.h"

namespace Kelmo {

DESCRIBE(TheButton, extends<ModelButton>(),
    inject<&T::skinSet>(),
    property<&T::lazyText, &T::lazyImage, &T::bevelSkinner, &T::isIconRight>())

void TheButton::AfterAwake() {
    if (!bevelSkinner) bevelSkinner = node->Get<BevelSkinner>();
    button = node->Get<BevelButton>();
    const auto onTap = [this] {
        if (model) WhenClicked();
    };
    const auto onState = [this](ButtonStates state) {
        if (model) ApplyModel(model, state);
    };
    button->onClick.Add(*this, onTap);
    button->onStateChanged.Add(*this, onState);
}

Ref<SkinModel> TheButton::ChooseSkin() const {
    if (!model->skin_code.empty()) return skinSet->NameToSkin(model->skin_code);
    return model->skin || !bevelSkinner ? model->skin : bevelSkinner->Skin();
}

void TheButton::ApplyModel(const Ref<ButtonModel>& shown, ButtonStates state) {
    model = shown;
    const Ref<SkinModel> skin = ChooseSkin();
    const bool canBePressed = !button || button->CanBePressed();  // also when only the model is new
    const bool isDisabled = state == ButtonStates::Disabled || !canBePressed;
    const auto inkColor = isDisabled ? &SkinModel::button_disabled_text : &SkinModel::button_text;
    const Color color = skin ? (*skin).*inkColor : Color();
    if (const Ref<Text> text = lazyText.Get<Text>(!model->text.empty())) {
        text->text = model->text;
        if (skin) text->color = color;
    }
    if (const Ref<Picture> icon = lazyImage.Get<Picture>(model->image != nullptr)) {
        icon->sprite = model->image;
        if (skin) icon->color = IconColor(icon->sprite, color);
        icon->node->SetOrder(isIconRight ? icon->node->Parent()->Children().size() : 0);
    }
    if (!bevelSkinner) return;
    if (!model->parent_skin_code.empty()) bevelSkinner->SetPanelSkin(skinSet->NameToSkin(model->parent_skin_code));
    if (skin) bevelSkinner->ApplyModel(skin);
}

}  // namespace Kelmo
