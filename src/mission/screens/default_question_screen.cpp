#include "mission/screens/default_question_screen.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

static constexpr Command<> cmd_Question_Correct{"cmd://question/correct"};
static constexpr Command<> cmd_Question_Incorrect{"cmd://question/incorrect"};

DESCRIBE(DefaultQuestionScreen,
    inject<&T::skins>(),
    child<&T::correctAnswerButton>(),
    child<&T::incorrectAnswerButton>(),
    child<&T::question>(),
    on<&T::AnswerCorrectly>(cmd_Question_Correct),
    on<&T::AnswerIncorrectly>(cmd_Question_Incorrect))

void DefaultQuestionScreen::OnEnabled() {
    const auto fill = [this](ActionButton& button, const char* text, const Command<>& command) {
        const auto model = ButtonFor(text, command);
        model->skin = skins->NameToSkin("cta_secondary");
        button.ApplyModel(model);
    };
    fill(*correctAnswerButton, "correct", cmd_Question_Correct);
    fill(*incorrectAnswerButton, "incorrect", cmd_Question_Incorrect);
}

void DefaultQuestionScreen::ApplyModel(const Payload& model, const Ref<MissionContext>& answered) {
    context = answered;
    const Json shown = model.As<Json>();
    const auto text = [&](const char* key) { return ValueAt<std::string>(shown, key); };
    question->text = FormatText("Id {0}:\nType: {1}\n\n{2}", text("id"), text("question_type"), text("question"));
}

}  // namespace Kelmo::App::Mission
