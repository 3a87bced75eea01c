// The widgets of home and library, in the order that the server wants.
#pragma once

#include "home/content/featured_missions_manager.h"
#include "home/content/home_models.h"
#include "home/tiles/featured_mission_grid.h"
#include "home/tiles/subject_grid.h"
#include "ui/containers/content_container.h"
#include "ui/layout/ranking_hierarchy.h"
#include "ui/scroll/scroll_rect_pro.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo::App::Mission {

class HomeWidgetsList : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<StudentHomeModelV3>&);

private:
    void AfterAwake() override;
    void OnEnabled() override;

    void RequestWidgets(const StudentHomeModelV3&);
    void RequestFeaturedMissions(const StudentHomeModelV3&);
    void Place(Node& holder, int ranking);

    void ShowFeaturedMissions(const Ref<FeaturedTrainers>&);
    void ShowSubjects(const Ref<ContentRootModel>&);
    void WhenGradeChanged() { apisCalled = false; }
    void Flush();

    Ref<IDataManager> dataManager;
    Ref<FeaturedMissionsManager> featuredMissions;
    Ref<FeaturedTrainers> featuredTrainers;
    Ref<ContentRootModel> contentRoot;

    Ref<RankingHierarchy> ranks;
    Ref<ScrollRectPro> scroller;
    Ref<ContentContainer> container;
    Ref<LocalSpinner> localSpinner;
    Ref<FeaturedMissionGrid> featuredMissionGrid;
    Ref<SubjectGrid> subjectGrid;

    bool apisCalled = false;  // what the widgets show has been asked for, for this child and grade
};

}  // namespace Kelmo::App::Mission
