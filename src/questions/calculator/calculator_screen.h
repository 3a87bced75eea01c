// A pocket calculator that asks the sum itself.
#pragma once

#include "engine/animation/particle_system.h"
#include "mission/question/mission_context.h"
#include "navigation/screen_interfaces.h"
#include "questions/calculator/answer_inputs.h"
#include "questions/calculator/question_fields.h"
#include "questions/display/question_mascot.h"

namespace Kelmo::App::Mission {

class AdaptiveMathCalculatorScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<AdaptiveMathCalculatorModel>&);
    void OnAnswer();

private:
    void OnUpdate(float) override;

    Ref<MissionContextChannel> missionContextChannel;
    Ref<QuestionController> question;
    Ref<AnswerController> answer;
    Ref<QuestionMascot> mascot;
    Ref<Node> rightMark;
    Ref<ParticleSystem> sparkles;

    Ref<AdaptiveMathCalculatorModel> model;
    Ref<MissionContext> context;
};

// The calculator stands upright with Kelmo behind or beside it. On a low page its keys are beside the display.
class CalculatorPage : public Component {
    DESCRIBED
    void PlaceChildren(Axis) override;
    void PlaceMascot(Vec2 room, Vec2 body);

    Ref<Node> calculatorHolder, mascot;
};

}  // namespace Kelmo::App::Mission
