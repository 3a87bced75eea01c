#include "questions/calculator/calculator_keys.h"
#include "engine/scene/setting.h"
#include "questions/calculator/calculator_model.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(ButtonsController,
    inject<&T::images>(),
    property<&T::numberButtons, &T::comma, &T::clear, &T::confirm>(),
    on<&T::SetConfirmButtonState>(CalculatorSignals::cmd_Set_Confirm_State))

// By now the keys have the skins of the child's age.
void ButtonsController::OnStarted() {
    for (std::size_t i = 0; i < numberButtons.size(); ++i) {
        const std::string digit = std::to_string(i);
        numberButtons[i]->ApplyModel(ButtonFor(digit, CalculatorSignals::cmd_Number_Button, digit));
    }
    comma->ApplyModel(ButtonFor(",", CalculatorSignals::cmd_Comma_Button));
    clear->ApplyModel(ButtonFor("C", CalculatorSignals::cmd_Clear_Input));

    const Ref<ButtonModel> check = ButtonFor("", CalculatorSignals::cmd_Submit_Button);
    check->image = (*images)[ImagesEnum::CorrectvinkChunky];
    confirm->ApplyModel(check);
}

}  // namespace Kelmo::App::Mission
