/*
 * Copies a colour of the skin in use to the text; as long as skin or text is missing, the text
 * keeps its colour.
 */
#include "ui/text/skinable_text_controller.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(SkinableTextController, property<&T::skin, &T::text>())

void SkinableTextController::ApplySkin(const Ref<SkinModel>& model, bool enabled) {
    _skin = model ? model : skin;
    enabled ? SetDefaultSkin() : SetDisabledSkin();
}

void SkinableTextController::SetColor(Color SkinModel::*color) {
    if (_skin && text) text->color = (*_skin).*color;
}

}  // namespace Kelmo
