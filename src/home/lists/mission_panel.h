// One mission: what it is about, its levels, and the button that begins the one that is selected.
#pragma once

#include "core/i18n/babel.h"
#include "home/levels/mission_progress_bar.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/images/content_image.h"
#include "ui/skins/skin_set_data.h"
#include "ui/widgets/skinned_pictures.h"

namespace Kelmo::App::Mission {

class MissionPanel : public BehaviourV2 {
    DESCRIBED
public:
    void PreloadModel(const Ref<MissionTrainerModel>&);  // no levels yet
    void ApplyModel(const Ref<MissionTrainerModel>&);

private:
    void AfterAwake() override;
    void ShowLook(const MissionTrainerModel&);
    void OnSelectionChanged();

    Ref<Babel> babel;
    Ref<SkinSetData> skinSet;
    Ref<PanelImage> pictureGround;
    Ref<ContentImage> icon;
    Ref<Text> title, description;
    Ref<Components::MissionProgressBar> progressBar;
    Ref<KelmoButtonContent> callToAction;
};

}  // namespace Kelmo::App::Mission
