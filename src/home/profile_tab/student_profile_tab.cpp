#include "home/profile_tab/student_profile_tab.h"
#include "core/audio/audio_signals.h"
#include "core/signals/login_signals.h"
#include "core/signals/shop_signals.h"
#include "core/signals/user_signals.h"
#include "core/signals/workflow_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(StudentProfileTab,
    inject<&T::babel, &T::configuration, &T::dataManager, &T::profile>(),
    child<&T::localSpinner>("spinner"), child<&T::nameText>("name"), child<&T::usernameText>("username"),
    child<&T::versionText>("version"), child<&T::avatarItemProfile>("face"), child<&T::achievementsWidget>("trophies"),
    child<&T::gradeDropdown>("grade"), child<&T::soundSettingsButton>("settings"),
    child<&T::notificationSettingsButton>("notifications"), child<&T::logout>(),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::UpdateItemProfile>(UserSignals::cmd_AvatarChange),
    on<&T::WhenGradeChanged>(UserSignals::cmd_GradeChanged))

void StudentProfileTab::AfterAwake() {
    logout->node->Get<IButton>()->onClick.Add(*this, [this] { WhenLogoutClicked(); });
    versionText->text = FormatText("ver. {0}({1}){2}", configuration->Version(), configuration->BuildNumber(),
                                   configuration->IsStaging() ? configuration->BranchName() : "");
    gradeDropdown->selectedItem.Add(*this, [this](const auto& option) { WhenGradeChosen(option->index); });
}

void StudentProfileTab::OnEnabled() {
    constexpr float most = 5;
    const float angle = Random::Between(-most, most);
    tilt = Animate().Append(To<&Node::rotation>(*avatarItemProfile->node, {0, 0, angle}, 0.5f, ease::InOutBack));
    ShowButtons();
    if (!profile->username.empty()) UpdateItemProfile();
    bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{"sfx://music/bossanova", "sfx://music/menu", 4});
    bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, true);
}

void StudentProfileTab::OnDisabled() { SafeKill(tilt, true); }

void StudentProfileTab::ShowButtons() {
    const struct {
        KelmoButtonContent& button;
        const char* text;
        ImagesEnum icon;
        std::string_view command;
    } buttons[] = {
        {*soundSettingsButton, "Settings", ImagesEnum::CogGear, "cmd://user/settings/sound"},
        {*notificationSettingsButton, "Notifications", ImagesEnum::Notification,
         "cmd://user/student/settings/notifications"},
        {*logout, "Logout", ImagesEnum::Logout, ""},
    };
    for (const auto& [button, text, icon, command] : buttons) {
        const auto model = Make<ButtonModel>();
        model->text = babel->GetText(text);
        model->imageEnum = icon;
        model->iconPosition = EIconPosition::Left;
        model->command = command;
        button.ApplyModel(model);
    }
}

void StudentProfileTab::ApplyModel(const Ref<ProfileChildModel>& model) {
    profile = model;
    localSpinner->StopAnimation();
    nameText->text = profile->display_name;
    usernameText->text = profile->username;
    UpdateItemProfile();
    ApplyAchievementsWidgetModel();
    ShowGrades();
}

void StudentProfileTab::UpdateItemProfile() {
    const auto avatar = Make<AvatarItemModel>();
    avatar->image_url = profile->avatar_url;
    avatar->avatar_3d_name = profile->avatar ? profile->avatar->avatar_3d_name : "";
    avatar->ButtonModel = ButtonFor("", ShopSignals::cmd_avatar_avatarchange_start);
    avatar->IsEditAvatar = true;
    avatarItemProfile->ApplyModel(avatar, true);
}

void StudentProfileTab::ApplyAchievementsWidgetModel() {
    const Ref<ShowMoreApiAction>& link = profile->achievements_recent;
    const auto recent = link ? dataManager->CacheOnly_GET<AchievementsModel>(link->href) : nullptr;
    achievementsWidget->node->SetActive(recent && !recent->achievements.empty());
    achievementsWidget->ApplyModel(recent);
}

void StudentProfileTab::ShowGrades() {
    TheDropdown::Options options;
    for (const Ref<GradeSelectionItemModel>& grade : profile->grades) {
        const auto option = Make<TheDropdown::OptionData>();
        option->index = static_cast<int>(options.size());
        option->text = grade->grade;
        option->selected = grade->id == profile->grade_id;
        options.push_back(option);
    }
    gradeDropdown->node->SetActive(!options.empty());
    if (!options.empty()) gradeDropdown->ApplyModel(options, std::max(profile->gradeIdx(), 0));
}

// The list also tells which grade it begins with.
void StudentProfileTab::WhenGradeChosen(int index) {
    if (index != profile->gradeIdx()) bus->Publish(UserSignals::cmd_ChangeGrade, index);
}

void StudentProfileTab::WhenLogoutClicked() {
    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    bus->Publish(LoginSignals::cmd_Logout);
}

}  // namespace Kelmo
