#include "home/themes/home_theme.h"
#include "core/signals/home_signals.h"
#include "core/signals/themed_home_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "home/content/mission_trainer_model.h"
#include "home/goals/goal_tiles.h"

namespace Kelmo::App::Mission {

DESCRIBE(HomeTheme,
    inject<&T::dataManager, &T::goalModel>(), inject<&T::isTablet>("isTablet"),
    property<&T::goalWidgetThemedHomeComponent, &T::goalWidgetCompleted>(),
    child<&T::listBuilder>("missions"), child<&T::titleText>("title"), child<&T::themeWave>("wave"),
    child<&T::animationContainer>("float"),
    on<&T::WhenRewardCollected>(HomeSignals::cmd_goal_reward_modal_show))

void HomeTheme::AfterAwake() {
    listBuilder->node->Get<Row>()->spacing = isTablet ? 48 : 24;
    listBuilder->node->size.y = BaseHeight() - 150;
    node->minimum.y = BaseHeight();
}

void HomeTheme::OnEnabled() {
    if (isGoal && !goalModel->GoalApplied) CreateGoalWidget();
}

void HomeTheme::OnDisabled() {
    if (SafeKill(entry)) animationContainer->position.y = 0;
}

void HomeTheme::WhenRewardCollected() {
    if (isGoal) node->SetActive(false);
}

void HomeTheme::KeepTiles(std::size_t count) {
    playTileThumbnails.clear();
    listBuilder->Ensure(count);
    for (std::size_t i = 0; i < count; ++i) playTileThumbnails.push_back(listBuilder->Resolve<PlayTileThumbnail>(i));
}

// ---- placeholders ----

void HomeTheme::SetSkeletonState() {
    isGoal = false;
    CreateGoalWidget();
    animationContainer->position = {0, -1500};
    titleText->color.a = 0;
    KeepTiles(MostTiles());
    FillWidth();
    for (const Ref<PlayTileThumbnail>& tile : playTileThumbnails) tile->SetSkeletonState();
}

void HomeTheme::AnimateIn(float delay, bool lastTheme) {
    SafeKill(entry);
    entry = Animate()
        .Delay(delay)
        .Append(To<&Node::position, &Vec2::y>(*animationContainer, 0, 0.6f, ease::OutBack))
        .Call([this, lastTheme] {
            for (float wait = 0; const Ref<PlayTileThumbnail>& tile : playTileThumbnails) {
                tile->AnimateIn(wait, lastTheme && tile == playTileThumbnails.back());
                wait += 0.15f;
            }
        });
}

// ---- the theme ----

void HomeTheme::CreatePlayTiles(const GETRequest& theme) {
    homeThemeModel = dataManager->CacheOnly_GET<HomeThemeModel>(theme.href);
    isGoal = false;
    node->SetActive(bool(homeThemeModel));
    const std::size_t made = listBuilder->ChildCount();
    KeepTiles(homeThemeModel ? std::min(homeThemeModel->missions.size(), MostTiles()) : 0);
    for (std::size_t i = made; i < playTileThumbnails.size(); ++i) playTileThumbnails[i]->SetSkeletonState();
}

void HomeTheme::ApplyModel() {
    if (!homeThemeModel) return;
    isGoal = homeThemeModel->week_goal && goalModel->goal;
    titleText->text = isGoal ? "" : homeThemeModel->title;
    Animate().Append(To<&Text::color, &Color::a>(*titleText, 1, 0.2f));
    if (!CreateGoalWidget()) return;
    const bool isNew = CreateMissions();
    if (isGoal) return SetContainerSizes(-504, BaseHeight() + 384);
    SetContainerSizes(isNew ? -144 : -120, BaseHeight() + (isNew ? 24 : 0));
}

bool HomeTheme::CreateGoalWidget() {
    const bool isReached = isGoal && goalModel->goal->is_accomplished;
    if (const auto progress = goalWidgetThemedHomeComponent.Get<GoalWidgetThemedHome>(isGoal && !isReached)) {
        bus->Publish(ThemedHomeSignals::cmd_CancelHintQ);
        progress->ApplyModel(*goalModel->goal);
        goalModel->GoalApplied = true;
    }
    const auto message = goalWidgetCompleted.Get<GoalTileSectionMessage>(isReached && goalModel->goal->claim);
    if (message) message->ApplyModel(goalModel);
    if (!isReached) return true;
    KeepTiles(0);
    SetContainerSizes(-48, message ? 384 : 0);
    return false;
}

bool HomeTheme::CreateMissions() {
    static constexpr std::string_view playable[] = {"QuizCard", "MonsterFeederLearningGameMissionNode",
                                                    "MultiplicationLearningGameMissionNode", "MissionTrainerNode",
                                                    "CardMissionNode"};
    bool isNew = false;
    for (std::size_t i = 0; i < std::min(playTileThumbnails.size(), homeThemeModel->missions.size()); ++i) {
        const GETTypedRequest& link = *homeThemeModel->missions[i];
        if (std::ranges::count(playable, link.href_type) == 0) continue;
        const auto mission = dataManager->CacheOnly_GET<MissionTrainerModel>(link.href);
        if (!mission) continue;
        mission->href_type = link.href_type;
        isNew |= mission->is_new;
        playTileThumbnails[i]->ApplyModel(mission);
    }
    return isNew;
}

void HomeTheme::SetContainerSizes(float tilesTop, float height) {
    Animate()
        .Append(To<&Node::position, &Vec2::y>(*listBuilder->node, tilesTop, 0.25f, ease::OutBack))
        .Join(To<&Node::minimum, &Vec2::y>(*node, height, 0.25f));
}

void HomeTheme::FillWidth() { listBuilder->node->Get<Row>()->expand.x = 1; }

int HomeTheme::GetMinWidth() const {
    if (playTileThumbnails.empty()) return std::numeric_limits<int>::max();
    return static_cast<int>(playTileThumbnails.front()->node->RealSize().x);
}

void HomeTheme::UpdatePreferredWidth(int width) {
    listBuilder->node->Get<Row>()->expand.x = 0;
    for (const Ref<PlayTileThumbnail>& tile : playTileThumbnails) tile->UpdatePreferredWidth(width);
}

}  // namespace Kelmo::App::Mission
