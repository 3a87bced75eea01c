// The pages between the home and a mission: the parts of a subject, and the missions of one part.
#pragma once

#include "core/builders/list_builder.h"
#include "home/content/content_tree.h"
#include "home/lists/mission_panel.h"
#include "home/lists/page_header.h"
#include "navigation/screen_interfaces.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo::App::Mission {

class CategoryListScreen : public RouteScreen {
    DESCRIBED
public:
    void SetIsStandAlone(bool on) { world->SetActive(!on); }  // inside a screen that has a background
    void PreloadModel(const Ref<SubjectModel>&);
    void ApplyModel(const Ref<SubjectModel>&);
    void ApplyModel(const Ref<TabCategoryModel>&);

private:
    void OnEnabled() override;
    void OnResized() override;
    void StandBelowHeader();
    void Show(const std::vector<Ref<ContentNavigationModel>>&, const std::string& skin_code);

    Ref<SubjectModel> shown;  // or:
    Ref<TabCategoryModel> shownTab;
    Ref<Node> world, view;
    Ref<PageHeader> header;
    Ref<LocalSpinner> spinner;
    Ref<ListBuilder> list;
};

// The mission that the child is in stands open above the others. On a wide screen the open one stands beside the list
// of all, and a tap on a row opens another.
class TrainerListScreen : public RouteScreen, public IRefresh {
    DESCRIBED
public:
    void PreloadModel(const Ref<CategoryModel>&);
    void ApplyModel(const Ref<CategoryModel>&);
    void Refresh() override;
    void SetAnchorToZero() { list->node->Parent()->position = {}; }  // where something else holds the tiles

private:
    void OnEnabled() override;
    void OnResized() override;
    void ShowMissions();
    void Choose(const Ref<MissionTrainerModel>&);
    Ref<MissionTrainerModel> OpenMission() const;  // null once all are done
    bool HasDetailsBeside() const;

    Ref<IDataManager> dataManager;
    Ref<PageHeader> header;
    Ref<LocalSpinner> spinner;
    Ref<MissionPanel> openMission;
    Ref<ListBuilder> list;
    Ref<CategoryModel> category;
    Ref<MissionTrainerModel> chosen;  // by the child
};

}  // namespace Kelmo::App::Mission
