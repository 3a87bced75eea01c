// Hands the instructions of a mission to its screen, and notes which question the child is looking at.
#pragma once

#include "mission/instructions/instructions_model.h"
#include "mission/question/mission_screen.h"
#include "net/data/data_manager.h"

#include <chrono>

namespace Kelmo::App::Mission {

class InstructionsInGameFeedbackParams {
public:
    void SetQuestionIdAndRestartTimer(std::string questionId);
    const std::string& GetQuestionId() const { return questionId; }
    long GetElapsedMilliseconds() const;

private:
    std::string questionId;
    std::optional<std::chrono::steady_clock::time_point> shownAt;
};

class InstructionsManager : public Object {
    DESCRIBED
public:
    InstructionsManager(Ref<Bus>, Ref<IDataManager>);

    void SetModel(const Ref<InstructionsModel>& model) {
        bus->Publish(InstructionsSignals::model_InGame_Received, model);
    }
    void OfferIfKnown(const Ref<GETRequest>&);  // those at this address, if they have come with the mission
    void OnQuestionShown(const IMissionScreenModel&);

    InstructionsInGameFeedbackParams inGameFeedbackParams;

private:
    const Ref<Bus> bus;
    const Ref<IDataManager> dataManager;
};

}  // namespace Kelmo::App::Mission
