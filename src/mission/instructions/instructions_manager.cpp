#include "mission/instructions/instructions_manager.h"
#include "core/signals/mission_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(InstructionsManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IDataManager>>(),
    on<&T::OnQuestionShown>(MissionSignals::SHOW_QUESTION))

void InstructionsInGameFeedbackParams::SetQuestionIdAndRestartTimer(std::string id) {
    questionId = std::move(id);
    shownAt = std::chrono::steady_clock::now();
}

long InstructionsInGameFeedbackParams::GetElapsedMilliseconds() const {
    return shownAt ? (std::chrono::steady_clock::now() - *shownAt) / std::chrono::milliseconds(1) : 0;
}

InstructionsManager::InstructionsManager(Ref<Bus> bus, Ref<IDataManager> dataManager)
    : bus(std::move(bus)), dataManager(std::move(dataManager)) {
    this->bus->Register(*this);
}

void InstructionsManager::OfferIfKnown(const Ref<GETRequest>& link) {
    SetModel(link ? dataManager->CacheOnly_GET<InstructionsModel>(link->href) : nullptr);
}

void InstructionsManager::OnQuestionShown(const IMissionScreenModel& shown) {
    inGameFeedbackParams.SetQuestionIdAndRestartTimer(ValueAt<std::string>(shown.model.As<Json>(), "id"));
}

}  // namespace Kelmo::App::Mission
