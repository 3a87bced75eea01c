#include "minigames/trainer/game_button.h"

namespace Kelmo {

Ref<ButtonModel> GameButton::Model() const {
    const auto model = Make<ButtonModel>();
    model->text = text;
    model->skin_code = skin_code;
    model->imageEnum = image;
    model->iconPosition = EIconPosition::Left;
    return model;
}

}  // namespace Kelmo
