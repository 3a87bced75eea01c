#include "ui/buttons/action_button.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ActionButton, extends<ModelButton>(), child<&T::text>(), property<&T::bevelSkinner, &T::panelSkin>())
DESCRIBE(ActionButtonWithImage, property<&T::button, &T::image>())

void ActionButton::ApplyModel(const Ref<ButtonModel>& shown) {
    text->text = shown->text;
    textSkin = shown->skin;
    ModelButton::ApplyModel(shown);
}

void ActionButton::ApplySkin(bool enabled) {
    ModelButton::ApplySkin(enabled);
    if (bevelSkinner && model) {
        if (panelSkin) bevelSkinner->SetPanelSkin(panelSkin);
        bevelSkinner->ApplyModel(model->skin);
    }
    if (textSkin) text->color = textSkin->button_text;
}

void ActionButtonWithImage::ApplyModel(const ButtonTextAndSpriteModel& model) {
    button->ApplyModel(model.btnModel);
    image->sprite = model.sprite;
    button->node->SetActive(!model.isImageOnly);
    image->node->SetActive(model.isImageOnly || !model.isTextOnly);
}

}  // namespace Kelmo
