// Hands a question to a golf game that is no part of the app, and reports what comes of it.
#pragma once

#include "mission/question/mission_screen.h"
#include "mission/question/question_builders.h"
#include "questions/display/question_text.h"

namespace Kelmo {

namespace SignalsGolfQT {
inline constexpr Command<Json> cmd_Game_Load{"cmd://golfqt/load"};
inline constexpr Command<bool> cmd_Game_Ended{"cmd://golfqt/ended"};  // was the answer right?
inline constexpr Command<> cmd_Disable_Game{"cmd://golfqt/disable"};
inline constexpr Command<> cmd_Game_Start{"cmd://golfqt/start"};  // these two are the game's own
inline constexpr Command<> cmd_Game_Ready{"cmd://golfqt/ready"};
}  // namespace SignalsGolfQT

class GolfQuestionTypeProxyScreen : public BehaviourV2, public App::Mission::IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& model, const Ref<App::Mission::MissionContext>&) override;

private:
    void OnDisabled() override { bus->Publish(SignalsGolfQT::cmd_Disable_Game); }
    void OnAnswerClicked(bool answer);

    Ref<App::Mission::QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionText> questionText;
    Ref<App::Mission::MissionContext> context;
};

}  // namespace Kelmo
