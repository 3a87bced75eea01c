// One answer to pick from. It sinks and turns blue when it is picked; what became of it is told to all answers of a
// question at once:
//
//     bus->Publish(AnswerButtonSignals::cmd_ShowAnswers);
#pragma once

#include "core/builders/laizy_component.h"
#include "questions/choice/choice_question_model.h"
#include "questions/tiles/answer_tile.h"
#include "ui/buttons/bevel_toggle.h"

namespace Kelmo {

namespace AnswerButtonSignals {
inline constexpr Command<Ref<App::Mission::ChoiceAnswerModel>> SendAnswerModel{"cmd://answer-button/send-answer"};
inline constexpr Command<> cmd_ShowDisabledAnswers{"cmd://answer-button/showDisabledAnswers"};  // not picked
inline constexpr Command<> cmd_ShowAnswers{"cmd://answer-button/showAnswers"};  // whether the pick is right
inline constexpr Command<> cmd_ShowCorrectedAnswers{"cmd://answer-button/showCorrectedAnswers"};  // missed
}  // namespace AnswerButtonSignals

class AnswerButton : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<App::Mission::ChoiceAnswerModel>&);
    void ApplyAnswerText(const std::string& text, std::size_t answers = 4) { tile->Words()->ApplyModel(text, answers); }
    void ResetButtonStateAndColor();
    void DisableToggle(bool value) { toggle->SetEnabled(value); }  // true lets it take taps

    // So that all answers of a question look alike, whatever their length.
    void SetCustomTextParameters(const AnswerTextParameters& like) { tile->Words()->SetFontAndSize(like); }
    AnswerTextParameters GetTextParameters() const { return tile->Words()->FittingParameters(); }

    void UpdateDisabledAnswers();
    void UpdateAnswersState();
    void UpdateCorrectedAnswers();

private:
    void AfterAwake() override;
    void HandleToggleValueChanged();
    void SendAnswer();

    Ref<AnswerTile> tile;
    LaizyComponent audioButton;
    Ref<BevelToggle> toggle;
    Ref<App::Mission::ChoiceAnswerModel> model;
    bool pressed = false;
};

}  // namespace Kelmo
