#include "mission/endscreen/mission_endscreen_manager.h"
#include "app/signals/mission_signals.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "mission/endscreen/mission_completed_section.h"
#include "mission/endscreen/next_sections.h"
#include "mission/endscreen/reward_section.h"
#include "mission/endscreen/xp_section.h"

#include <numeric>

namespace Kelmo::App::Mission {

DESCRIBE(MissionEndscreenManager,
    inject<&T::playerData, &T::quizSessionManager>(),
    property<&T::scroll, &T::container, &T::skipButton, &T::scrollingTime, &T::sectionTime>(),
    property<&T::missionCompletedSection, &T::missionCompletedSectionAdvanced>(),
    property<&T::coinRewardSection, &T::xpSection, &T::suggestedMissionSection, &T::nextButtonSection>(),
    on<&T::WhenClickSkip>("cmd://mission-endscreen/skip"))

void MissionEndscreenManager::ApplyModel(const Ref<MissionEndscreenModel>& ended) {
    model = ended;
    bus->Publish(MissionSignals::cmd_mission_header_hide);
    AddMissionCompleted();
    AddCoins();
    AddXP();
    AddWayOn();
    CollectSections();
    skipButton->SetActive(true);
    Reveal();
}

void MissionEndscreenManager::OnDisabled() {
    bus->Publish(MissionSignals::cmd_mission_header_show);
    bus->Publish(AudioSignals::cmd_Music_Pause);
    bus->Publish(MissionSignals::cmd_content_root_trainer_refresh, quizSessionManager->currentMission);
}

template <class T>
Ref<T> MissionEndscreenManager::Add(LaizyComponent& section, bool isShown) {
    const Ref<T> shown = section.Get<T>(isShown);
    if (shown) section.Instance()->SetOrder(container->Children().size());
    return shown;
}

void MissionEndscreenManager::AddMissionCompleted() {
    const bool isLastLevel = quizSessionManager->going_to_a_new_mission;
    const auto basic = Add<MissionCompletedSection>(missionCompletedSection, !isLastLevel);
    const auto advanced = Add<MissionCompletedSection>(missionCompletedSectionAdvanced, isLastLevel);
    (basic ? basic : advanced)->ApplyModel(model->current_mission);
}

static int RewardCoins(const MissionProgressState& progress) {
    return std::accumulate(progress.bonusses.begin(), progress.bonusses.end(), progress.minigame_coins,
                           [](int coins, const Ref<BonusModel>& bonus) { return coins + bonus->coins; });
}

void MissionEndscreenManager::AddCoins() {
    const int coins = RewardCoins(*model->progress);
    if (const auto shown = Add<RewardSection>(coinRewardSection, coins > 0))
        shown->ApplyModel({.rewardIcon = ImagesEnum::Coin, .value = coins, .animationTime = sectionTime});
}

void MissionEndscreenManager::AddXP() {
    Add<XPSection>(xpSection, true)->ApplyModel({*playerData, model->progress->session->points});
}

// Whatever the server has left out, there is one.
void MissionEndscreenManager::AddWayOn() {
    const Ref<SuggestedMission>& next = model->suggested_mission;
    const bool hasNext = next && next->model && !model->guided_demo_endscreen;
    if (const auto shown = Add<NextMissionSection>(suggestedMissionSection, hasNext)) {
        shown->ApplyModel(next->model);
        shown->SetNewMission(quizSessionManager->going_to_a_new_mission);
    }
    Add<NextSection>(nextButtonSection, !hasNext);
}

void MissionEndscreenManager::CollectSections() {
    sections.clear();
    for (const Ref<Node>& child : container->Children()) {
        const Ref<Section> section = child->Get<Section>();
        section->Visibility(false);
        if (child->IsSwitchedOn()) sections.push_back(section);
    }
}

}  // namespace Kelmo::App::Mission
