// The buttons that lead into a game and out of it, made from game_button.ui.
#pragma once

#include "ui/buttons/button_model.h"

namespace Kelmo {

struct GameButton {
    static constexpr std::string_view GOLD = "kelmo_jr_cta";

    Ref<ButtonModel> Model() const;  // whose owner hears the tap itself
    template <class Carried, class... Given>
    Ref<ButtonModel> Model(const Command<Carried>& command, const Given&... given) const {
        const Ref<ButtonModel> model = Model();
        model->SetCommand(command, given...);
        return model;
    }

    std::string text;
    std::string_view skin_code = GOLD;
    ImagesEnum image = ImagesEnum::NoImage;  // left of the text
};

}  // namespace Kelmo
