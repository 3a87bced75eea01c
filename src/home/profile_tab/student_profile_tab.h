// The child's own page: who it is, in which grade, its settings, and the way out.
#pragma once

#include "core/config/configuration.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "home/avatar_tile/avatar_item.h"
#include "home/profile/profile_child_model.h"
#include "home/trophies/achievements_widget_screen.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/dropdown/the_dropdown.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class StudentProfileTab : public RouteScreen {
    DESCRIBED
public:
    void PreloadModel(const Ref<ProfileChildModel>&) { localSpinner->StartAnimation(); }
    void ApplyModel(const Ref<ProfileChildModel>&);

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void ShowButtons();
    void UpdateItemProfile();
    void ApplyAchievementsWidgetModel();
    void ShowGrades();
    void WhenGradeChosen(int index);
    void WhenGradeChanged() { ExecuteInNextFrame([this] { ShowGrades(); }); }  // it may have been taken back
    void WhenLogoutClicked();

    Ref<Babel> babel;
    Ref<IConfiguration> configuration;
    Ref<IDataManager> dataManager;
    Ref<ProfileChildModel> profile;

    Ref<LocalSpinner> localSpinner;
    Ref<Text> nameText, usernameText, versionText;
    Ref<AvatarItem> avatarItemProfile;
    Ref<AchievementsWidgetScreen> achievementsWidget;
    Ref<TheDropdown> gradeDropdown;
    Ref<KelmoButtonContent> soundSettingsButton, notificationSettingsButton, logout;
    Ref<Sequence> tilt;
};

}  // namespace Kelmo
