// What a mission, a battle or a preview shows one after the other: questions, facts and end screens.
#pragma once

#include "mission/question/mission_context.h"

namespace Kelmo::App::Mission {

class IMissionScreen {
public:
    virtual ~IMissionScreen() = default;

    // The model of a question is its Json, in order (see preprocess.h).
    virtual void ApplyModel(const Payload& model, const Ref<MissionContext>&) = 0;
};

// What comes with the commands that show them.
struct IMissionScreenModel {
    Payload model;
    Ref<MissionContext> context;  // null where there is nothing to answer
};

}  // namespace Kelmo::App::Mission
