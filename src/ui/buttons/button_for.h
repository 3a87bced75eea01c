#pragma once

#include "ui/buttons/button_model.h"

namespace Kelmo {

inline Ref<ButtonModel> ButtonFor(std::string text, std::string_view command, Payload source = {}) {
    const auto button = Make<ButtonModel>();
    button->text = std::move(text);
    button->command = command;
    button->source = std::move(source);
    return button;
}

}  // namespace Kelmo
