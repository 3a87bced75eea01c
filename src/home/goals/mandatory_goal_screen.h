// The home of a child who is to work on its goal first.
#pragma once

#include "core/builders/list_builder.h"
#include "core/i18n/babel.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "home/content/content_tree.h"
#include "home/content/featured_missions_manager.h"
#include "home/content/home_models.h"
#include "home/content/home_widgets.h"
#include "home/goals/goal_tiles.h"
#include "home/tiles/featured_mission_grid.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/containers/route_switcher.h"
#include "ui/skins/skin_set_data.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo::App::Mission {

class MandatoryGoalScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<MandatoryGoalModel>&);
    void SkipGoal();

private:
    void AfterAwake() override;
    void OnEnabled() override { ShowGoal(); }
    void ShowGoal();
    void ShowButtons();
    void ShowFeaturedMissions();
    void SetBackgroundColor(const std::string& skin);

    Ref<Babel> babel;
    Ref<SkinSetData> skinSet;
    Ref<IDataManager> dataManager;
    Ref<GoalModel> goalModel;
    Ref<FeaturedMissionsManager> featuredMissions;
    Ref<Text> instructionsText;
    Ref<GoalTileProgress> goalTile;
    Ref<RouteSwitcher> contentContainer;
    Ref<FeaturedMissionGrid> featuredMissionGrid;
    Ref<Picture> backgroundImage;
    Ref<KelmoButtonContent> skipButton, playSomethingElseButton;
    Ref<MandatoryGoalModel> model;
};

// What there is to play in a subject or a category, inside that home.
class ContentGridScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<CategoryModel>&);
    void ApplyModel(const Ref<SubjectModel>&);

private:
    void AfterAwake() override { localSpinner->StartAnimation(); }
    void Begin(const std::string& title, const std::string& skin_code, std::size_t pages, std::size_t missions);

    Ref<Text> header;
    Ref<ListBuilder> subjectItemsListBuilder, categoryItemsListBuilder;
    Ref<LocalSpinner> localSpinner;
};

}  // namespace Kelmo::App::Mission
