#include "mission/endscreen/mission_endscreen_manager.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/wide_screen.h"
#include "engine/scene/setting.h"
#include "home/gems/gem_section.h"
#include "mission/endscreen/feature_unlocked_section.h"
#include "mission/endscreen/guided_demo_section.h"
#include "mission/endscreen/mission_completed_section.h"
#include "mission/endscreen/next_sections.h"
#include "mission/endscreen/reward_section.h"
#include "mission/endscreen/xp_section.h"
#include "ui/layout/device_scale.h"
#include "ui/layout/scaling.h"

#include <numeric>

namespace Kelmo::App::Mission {

DESCRIBE(MissionEndscreenManager,
    inject<&T::playerData, &T::quizSessionManager, &T::dataManager, &T::unlocking>(),
    inject<&T::isTablet>("isTablet"),
    property<&T::scroll, &T::view, &T::container, &T::won, &T::wayOn, &T::beside, &T::skipButton>(),
    property<&T::scrollingTime, &T::scrollingEase, &T::sectionTime, &T::sectionEase>(),
    property<&T::missionCompletedSection, &T::missionCompletedSectionAdvanced>(),
    property<&T::guidedDemoSection, &T::suggestedMissionSection, &T::nextButtonSection>(),
    on<&T::WhenClickSkip>("cmd://mission-endscreen/skip"))

static constexpr float listWidth = 984;

void MissionEndscreenManager::ApplyModel(const Ref<MissionEndscreenModel>& ended) {
    model = ended;
    bus->Publish(MissionSignals::cmd_mission_header_hide);
    AddMissionCompleted();
    ShowWhatIsWon();
    AddWayOn();
    Arrange();
    CollectSections();
    Enlarge();
    skipButton->SetActive(true);
    Reveal();
}

// Another screen has covered it, and ended what was moving: it begins again.
void MissionEndscreenManager::OnEnabled() {
    if (finishedSections < sections.size()) ExecuteInNextFrame([this] { ApplyModel(model); });
}

void MissionEndscreenManager::OnDisabled() {
    bus->Publish(MissionSignals::cmd_mission_header_show);
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
}

void MissionEndscreenManager::OnUpdate(float) {
    if (!std::exchange(isResized, false) || !completed) return;
    FinishMovement();  // it would lead to where a section would have been in the old window
    Arrange();
    Enlarge();
    if (finishedSections == sections.size()) StartMainSequence().Append(ScrollToBottom());
}

// On a wide screen, Kelmo is beside the list, and the way on no longer scrolls with it.
void MissionEndscreenManager::Arrange() {
    const bool isWide = WideScreen::Is(*node);
    completed->node->SetParent(isWide ? *beside : *container);
    completed->node->SetOrder(0);
    completed->node->scale = Evenly(1);
    Node& list = isWide ? *scroll->node : *container;
    wayOn->SetParent(list);
    wayOn->SetOrder(list.Children().size());
}

void MissionEndscreenManager::AddMissionCompleted() {
    const bool isLastLevel = quizSessionManager->going_to_a_new_mission;
    const auto basic = missionCompletedSection.Get<MissionCompletedSection>(!isLastLevel);
    const auto advanced = missionCompletedSectionAdvanced.Get<MissionCompletedSection>(isLastLevel);
    completed = basic ? basic : advanced;
    completed->ApplyModel(model->current_mission);
    if (isLastLevel) completed->SetMissionProgressBar(quizSessionManager->currentMission);
}

static GemSectionModel GemsOf(const WeeklyGemStateModel& gems) {
    const auto percentage = [&](int answers) {
        return static_cast<float>(answers) / static_cast<float>(gems.total_gem_progress);
    };
    const int answers = gems.current_gem_progress + gems.progressDelta;
    return {.startPercentage = percentage(gems.current_gem_progress),
            .endPercentage = percentage(answers),
            .questionsLeft = std::max(gems.total_gem_progress - answers, 0),
            .gemIndex = gems.gemIndex,
            .days_left_to_earn_new_gems = gems.days_left_to_earn_new_gems};
}

static int RewardCoins(const MissionProgressState& progress) {
    return std::accumulate(progress.bonusses.begin(), progress.bonusses.end(), progress.minigame_coins,
                           [](int coins, const Ref<BonusModel>& bonus) { return coins + bonus->coins; });
}

template <class T>
Ref<T> MissionEndscreenManager::Won(bool isShown) const {
    const Ref<T> row = won->GetBelow<T>();
    row->node->SetActive(isShown);
    return isShown ? row : nullptr;
}

void MissionEndscreenManager::ShowWhatIsWon() {
    const int coins = RewardCoins(*model->progress);
    if (const auto row = Won<RewardSection>(coins > 0))
        row->ApplyModel({.rewardIcon = ImagesEnum::Coin, .value = coins, .animationTime = sectionTime});
    Won<XPSection>(true)->ApplyModel({*playerData, model->progress->session->points, model->xp_before});
    const Ref<WeeklyGemStateModel>& week = model->progress->session->weeklyGemState;
    if (const auto row = Won<GemSection>(playerData->gems_enabled && week && week->total_gem_progress > 0))
        row->ApplyModel(GemsOf(*week));
    const Ref<UnlockedFeatures>& unlocked = quizSessionManager->UnlockedFeatures;
    const auto feature = Won<FeatureUnlockedSection>(unlocked && !unlocked->features.empty());
    if (!feature) return;
    feature->ApplyModel(*unlocked->features.front());
    unlocking->RefreshTabs();
}

// Null when the server has not sent it along, or something else in its place.
Ref<GuidedDemoEndOfScreenCakeModel> MissionEndscreenManager::GuidedDemoCard() const {
    if (!model->guided_demo_endscreen) return nullptr;
    try {
        return dataManager->CacheOnly_GET<GuidedDemoEndOfScreenCakeModel>(model->guided_demo_endscreen->href);
    } catch (const std::invalid_argument& error) {
        return logger->Warning(error.what()), nullptr;
    }
}

// Whatever the server has left out, there is one.
void MissionEndscreenManager::AddWayOn() {
    const auto card = GuidedDemoCard();
    const Ref<SuggestedMission>& next = model->suggested_mission;
    const bool hasNext = next && next->model && !model->guided_demo_endscreen;
    if (const auto shown = guidedDemoSection.Get<GuidedDemoEndOfScreenCake>(bool(card))) shown->ApplyModel(card);
    if (const auto shown = suggestedMissionSection.Get<NextMissionSection>(hasNext)) Introduce(*shown);
    nextButtonSection.Get<NextSection>(!card && !hasNext);
}

// Levels of the same mission open one after the other; a new mission shows all that it has.
void MissionEndscreenManager::Introduce(NextMissionSection& section) {
    using State = NextMissionSection::State;
    const bool isNew = quizSessionManager->going_to_a_new_mission;
    section.ApplyModel(model->suggested_mission->model);
    section.SetNewMission(isNew);
    if (isNew)
        section.SetMissionProgressBar(quizSessionManager->suggestMission, State::Default, nullptr);
    else
        section.SetMissionProgressBar(quizSessionManager->currentMission, State::NextLevel, model->current_mission);
}

void MissionEndscreenManager::CollectSections() {
    sections.clear();
    for (const Ref<Node>& list : {beside, container, wayOn})
        for (const Ref<Node>& child : list->Children()) {
            const Ref<Section> section = child->Get<Section>();
            if (!section) continue;
            section->Visibility(false);
            if (child->IsSwitchedOn()) sections.push_back(section);
        }
}

void MissionEndscreenManager::Enlarge() {
    completed->TakeAllRoom();
    node->LayOut();
    WideScreen::Is(*node) ? FillColumn() : FillPhone();
}

// As large as on a phone, or a little smaller if more of it then fits, after Kelmo has made room.
void MissionEndscreenManager::FillPhone() {
    constexpr float phoneWidth = 1080, smallest = 0.88f;
    const Vec2 screen = node->RealSize();
    const float phone = DeviceScale::Of(screen, isTablet);
    completed->GiveUpRoom(ListHeight() - screen.y / phone);
    node->LayOut();
    const float whole = screen.y / ListHeight();
    const float scale = std::min({std::max(whole, smallest), phone, screen.x / phoneWidth});
    scroll->node->anchors.min.x = 0;
    view->SetOffsets({});
    container->position.x = 0;
    container->size.x = listWidth;
    DeviceScale::Enlarge(*scroll->node, scale);
    skipButton->scale = Evenly(scale);
}

float MissionEndscreenManager::ListHeight() const {
    const bool isApart = wayOn->Parent() != container.Get();
    const float below = isApart ? wayOn->PreferredLength(&Vec2::y) : 0;
    return container->PreferredLength(&Vec2::y) + below;
}

// As wide as the right column. What stands in it is a little smaller, if all of it then fits.
void MissionEndscreenManager::FillColumn() {
    constexpr float least = 0.85f;
    float whole = node->RealSize().y / ListHeight();
    if (WideScreen::IsTablet(*node)) whole *= 0.965f;  // with some room above and below
    const float screen = node->RealSize().x, column = WideScreen::ColumnWidth(screen), largest = column / listWidth;
    const float scale = std::clamp(whole, least * largest, largest);
    scroll->node->anchors.min.x = 0.5f;
    DeviceScale::Enlarge(*scroll->node, scale);
    container->size.x = column / scale;
    container->position.x = ((column + WideScreen::gap) / 2 - screen / 4) / scale;
    skipButton->scale = Evenly(scale);
    KeepWayOnInSight();
    completed->Fill(*beside);
}

// What lies above it scrolls if it needs more room than is left.
void MissionEndscreenManager::KeepWayOnInSight() {
    const float screen = node->RealSize().y / scroll->node->scale.y, height = wayOn->PreferredLength(&Vec2::y);
    const float margin = std::max(0.0f, screen - ListHeight()) / 2, above = screen - margin - height;
    view->SetOffsets({{0, screen - above}, {0, -margin}});
    wayOn->anchors = {{0.5f, 1}, {0.5f, 1}};
    wayOn->pivot = {0.5f, 1};
    wayOn->size = {container->size.x, height};
    wayOn->position = {container->position.x, -above};
}

}  // namespace Kelmo::App::Mission
