// The rule of a card with questions: how answers count, what its header hears, and how it ends. When it is over is the
// server's word; the rule only foresees it.
#pragma once

#include "cardmission/models/card_mission_model.h"
#include "core/bus.h"
#include "core/modelizer.h"
#include "mission/question/mission_context.h"

namespace Kelmo::App::CardMission {

class QuizCardSessionModel;

class BaseCardSession : public Object {
    DESCRIBED
public:
    void Init(QuizCardSessionModel& owner) { model = &owner; }

    // In the order in which the player calls them.
    virtual void OnStartSessionResponse(const Json& /*sessionData*/) {}
    virtual void QuizStarted(const Json& startData) = 0;
    virtual void ShowQuestion(const Json& /*questionData*/) {}
    virtual void SessionStarted() {}                         // the first question can be seen
    virtual void AnswerQuestion(AnswerActionParameters&) {}  // before it is sent
    virtual bool WillEnd() const { return false; }
    virtual void OnAPIResponse(const Json& /*respJsonData*/) {}
    virtual void SessionEnded() {}

    Ref<Bus> bus;
    Ref<IModelizer> modelizer;

protected:
    QuizCardSessionModel* model = nullptr;  // which holds the rule
};

}  // namespace Kelmo::App::CardMission
