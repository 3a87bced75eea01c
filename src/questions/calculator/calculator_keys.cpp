#include "questions/calculator/calculator_keys.h"
#include "engine/scene/setting.h"
#include "questions/calculator/calculator_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(ButtonsController,
    inject<&T::images>(),
    property<&T::numberButtons, &T::comma, &T::clear, &T::confirm>(),
    on<&T::SetConfirmButtonState>(CalculatorSignals::cmd_Set_Confirm_State))

static Ref<ButtonModel> KeyModel(const std::string& text, std::string_view command) {
    const auto key = Make<ButtonModel>();
    key->text = text;
    key->source = text;
    key->command = command;
    return key;
}

// By now the keys have the skins of the child's age.
void ButtonsController::OnStarted() {
    int digit = 0;
    for (const Ref<TheButton>& key : numberButtons)
        key->ApplyModel(KeyModel(std::to_string(digit++), CalculatorSignals::cmd_Number_Button));
    comma->ApplyModel(KeyModel(",", CalculatorSignals::cmd_Comma_Button));
    clear->ApplyModel(KeyModel("C", CalculatorSignals::cmd_Clear_Input));

    const Ref<ButtonModel> check = KeyModel("", CalculatorSignals::cmd_Submit_Button);
    check->image = (*images)[ImagesEnum::CorrectvinkChunky];
    confirm->ApplyModel(check);
}

}  // namespace Kelmo::App::Mission
