#include "questions/mathgrid/math_grid_screen.h"
#include "engine/scene/setting.h"
#include "questions/mathgrid/math_grid_application.h"
#include "questions/mathgrid/math_grid_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(MathGridQuestionTypeProxyScreen,
    inject<&T::modelizer>(),
    property<&T::application, &T::mathGridChecker, &T::numpadRegular, &T::numpadGuided, &T::mascot>(),
    on<&T::PlayGame>(SignalsMathGridQT::cmd_Load),
    on<&T::OnLifeLost>(SignalsMathGridQT::cmd_Change_Lives),
    on<&T::OnAnswerClicked>(SignalsMathGridQT::cmd_End, SignalsMathGridQT::cmd_Answer_And_Next))

static constexpr float timeToSeeMistakes = 1, timeToReadDigits = 5;  // a division has many

// The mission then shows a screen from which the child can go on.
void MathGridQuestionTypeProxyScreen::ApplyModel(const Payload& model, const Ref<MissionContext>& given) {
    context = given;
    bus->Publish(SignalsMathGridQT::cmd_Load, model.As<Json>());
    if (!hasSum) throw std::invalid_argument("these numbers make no sum in columns");
}

// The numpad comes first, so that it hears how many lives there are.
void MathGridQuestionTypeProxyScreen::PlayGame(const Json& question) {
    if (solution) solution->Stop();
    const auto model = modelizer->Modelize<MathGridQTDataModel>(question);
    ShowNumpad(numpadGuided, model->guided);
    ShowNumpad(numpadRegular, !model->guided);
    mathGridChecker->SetEnabled(true);
    mascot->Think();

    hasSum = application->InitiateMathGridQTWithModel(model);
    bus->Publish(NumpadManager::cmd_Set_Numpad_Audio, model->audio_url);
    bus->Publish(NumpadManager::cmd_Numpad_Initialize);
}

void MathGridQuestionTypeProxyScreen::ShowNumpad(LaizyComponent& place, bool isShown) {
    const Ref<NumpadManager> shown = place.Get<NumpadManager>(isShown);
    if (!shown) return;
    numpad = shown;
    numpad->mathGridChecker = mathGridChecker;
    numpad->OfferCheck(true);
}

void MathGridQuestionTypeProxyScreen::OnAnswerClicked(bool isSolved) {
    if (!context) return;
    mathGridChecker->SetEnabled(false);  // what keeps fingers off does not stop keys
    numpad->OfferCheck(false);
    if (!isSolved && !context->answered) {
        solution = Start(ShowSolution(), EndsWhen::Destroyed);
        context->ShowsSolutionIn(timeToSeeMistakes, timeToReadDigits);
    }
    context->AnswerAndNext(isSolved);
}

Routine MathGridQuestionTypeProxyScreen::ShowSolution() {
    co_await SecondsInSight(*this, timeToSeeMistakes);
    mathGridChecker->ShowSolution();
}

void MathGridQuestionTypeProxyScreen::OnDisabled() { bus->Publish(SignalsMathGridQT::cmd_Disable); }

}  // namespace Kelmo::App::Mission
