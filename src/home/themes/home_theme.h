// One row of the themed home: a title or the goal of the week, and a few missions on a wave.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/laizy_component.h"
#include "core/builders/list_builder.h"
#include "engine/text/text.h"
#include "home/content/home_widgets.h"
#include "home/content/theme_models.h"
#include "home/themes/play_tile_thumbnail.h"
#include "home/themes/theme_wave_component.h"
#include "net/data/data_manager.h"
#include "net/request/requests.h"

namespace Kelmo::App::Mission {

class HomeTheme : public BehaviourV2 {
    DESCRIBED
public:
    void SetSkeletonState();
    void AnimateIn(float delay, bool lastTheme);
    void InitializeThemeWave(Color color) { themeWave->InitializeThemeWave(color); }

    void CreatePlayTiles(const GETRequest& theme);  // which has come with its list; they stay placeholders until:
    void ApplyModel();

    void FillWidth();  // with its tiles, however few they are
    int GetMinWidth() const;
    void UpdatePreferredWidth(int);

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void WhenRewardCollected();
    float BaseHeight() const { return isTablet ? 720 : 588; }
    std::size_t MostTiles() const { return isTablet ? 3 : 2; }
    void KeepTiles(std::size_t count);
    bool CreateGoalWidget();  // false when it leaves no room for missions
    bool CreateMissions();    // whether one of them is new
    void SetContainerSizes(float tilesTop, float height);

    Ref<IDataManager> dataManager;
    Ref<GoalModel> goalModel;
    bool isTablet = false;
    Ref<ListBuilder> listBuilder;
    Ref<Text> titleText;
    Ref<ThemeWaveComponent> themeWave;
    Ref<Node> animationContainer;
    LaizyComponent goalWidgetThemedHomeComponent, goalWidgetCompleted;

    Ref<HomeThemeModel> homeThemeModel;
    std::vector<Ref<PlayTileThumbnail>> playTileThumbnails;
    Ref<Sequence> entry;
    bool isGoal = false;
};

}  // namespace Kelmo::App::Mission
