#include "home/profile_tab/student_profile_tab.h"
#include "app/signals/workflow_signals.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(StudentProfileTab,
    inject<&T::babel, &T::configuration, &T::profile>(),
    child<&T::localSpinner>("spinner"), child<&T::nameText>("name"), child<&T::usernameText>("username"),
    child<&T::versionText>("version"), child<&T::avatar>(), child<&T::gradeDropdown>("grade"), child<&T::logout>(),
    applies<&T::PreloadModel>(), applies<&T::ApplyModel>(),
    on<&T::WhenAvatarChanged>("cmd://user-manager/avatar/change"))

void StudentProfileTab::AfterAwake() {
    logout->node->Get<IButton>()->onClick.Add(*this, [this] { WhenLogoutClicked(); });
    versionText->text = FormatText("ver. {0}({1}){2}", configuration->Version(), configuration->BuildNumber(),
                                   configuration->IsStaging() ? configuration->BranchName() : "");
    gradeDropdown->selectedItem.Add(*this, [this](const auto& option) { WhenGradeChosen(option->index); });
}

void StudentProfileTab::OnEnabled() {
    const auto leave = Make<ButtonModel>();
    leave->text = babel->GetText("Logout");
    leave->imageEnum = ImagesEnum::Logout;
    leave->iconPosition = EIconPosition::Left;
    logout->ApplyModel(leave);
    bus->Publish(AudioSignals::cmd_Music_Switch, AudioSwitchModel{"sfx://music/bossanova", "sfx://music/menu", 4});
    bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, true);
}

void StudentProfileTab::ApplyModel(const Ref<ProfileChildModel>& model) {
    profile = model;
    localSpinner->StopAnimation();
    nameText->text = profile->display_name;
    usernameText->text = profile->username;
    avatar->ApplyModel(profile->avatar_url);
    ShowGrades();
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
    if (index != profile->gradeIdx()) bus->Publish("cmd://user-manager/change/grade", index);
}

void StudentProfileTab::WhenLogoutClicked() {
    bus->Publish(AudioSignals::cmd_Music_Pause);
    bus->Publish("cmd://user/logout");
}

}  // namespace Kelmo
