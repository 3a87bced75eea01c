#include "questions/mathgrid/math_grid_application.h"
#include "engine/scene/setting.h"
#include "questions/mathgrid/math_grid_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridApplication,
    property<&T::questionType>(),
    on<&T::End>(SignalsMathGridQT::cmd_End),
    on<&T::QuestionTypeOnended>(SignalsMathGridQT::cmd_Answer_Question))
DESCRIBE(ExternalCommunication, property<&T::questionText>("json"))

bool MathGridApplication::InitiateMathGridQTWithModel(const Ref<MathGridQTDataModel>& question) {
    Visibility(true);
    return questionType->Initialize(question);
}

bool MathGridApplication::InitiateMathGridQT(const std::string& text) {
    const auto question = Make<MathGridQTDataModel>();
    Fill(*question, Json::parse(text, nullptr, false));
    return InitiateMathGridQTWithModel(question);
}

void MathGridApplication::QuestionTypeOnended(bool answeredCorrectly) {
    bus->Publish(SignalsMathGridQT::cmd_Answer_And_Next, answeredCorrectly);
}

void ExternalCommunication::OnStarted() {
    app = MathGridApplication::Instance();
    if (!questionText.empty()) Init(questionText);
}

void ExternalCommunication::Init(const std::string& question) {
    questionText = question;
    if (app) app->InitiateMathGridQT(question);
}

void ExternalCommunication::CheckAnswer() {
    if (app) bus->Publish(SignalsMathGridQT::cmd_Check_Answer, true);
}

}  // namespace Kelmo::App::Mission
