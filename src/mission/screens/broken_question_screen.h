// For a question that cannot be asked. That is not the child's fault, so it counts as right.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "mission/question/mission_screen.h"
#include "ui/buttons/contracts.h"

namespace Kelmo::App::Mission {

class BrokenQuestionScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& question, const Ref<MissionContext>&) override;

private:
    void AfterAwake() override;

    Ref<Babel> babel;
    Ref<Text> message;
    Ref<IButton> next;
    Ref<MissionContext> context;
};

}  // namespace Kelmo::App::Mission
