// One mission: its levels, and the button that begins the one that is selected.
#pragma once

#include "app/navigation/screen_interfaces.h"
#include "core/i18n/babel.h"
#include "home/levels/mission_progress_bar.h"
#include "home/lists/page_header.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::Mission {

class MissionsListScreen : public RouteScreen, public IRefresh {
    DESCRIBED
public:
    void PreloadModel(const Ref<MissionTrainerModel>&);
    void ApplyModel(const Ref<MissionTrainerModel>&);
    void Refresh() override;

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void RefreshMissionBar(const Ref<MissionTrainerModel>&);
    void OnSelectionChanged();
    void ShowLook(const MissionTrainerModel&);

    Ref<Babel> babel;
    Ref<IDataManager> dataManager;
    Ref<PageHeader> header;
    Ref<PanelImage> pictureGround;
    Ref<ContentImage> icon;
    Ref<Text> description;
    Ref<Components::MissionProgressBar> progressBar;
    Ref<KelmoButtonContent> callToAction;

    Ref<MissionTrainerModel> trainer;
};

}  // namespace Kelmo::App::Mission
