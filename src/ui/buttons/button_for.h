#pragma once

#include "ui/buttons/button_model.h"

namespace Kelmo {

template <class Carried, class... Given>
Ref<ButtonModel> ButtonFor(std::string text, const Command<Carried>& command, const Given&... given) {
    const auto button = Make<ButtonModel>();
    button->text = std::move(text);
    button->SetCommand(command, given...);
    return button;
}

}  // namespace Kelmo
