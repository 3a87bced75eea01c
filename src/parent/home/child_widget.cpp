#include "parent/home/child_widget.h"
#include "core/signals/home_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo {

DESCRIBE(UserProfileHeader, child<&T::avatar>(), child<&T::title>(), child<&T::username>(), child<&T::group>())
DESCRIBE(ExternalTile, child<&T::description>())
DESCRIBE(ChildWidget, inject<&T::babel>(), child<&T::header>(), child<&T::report>(), child<&T::action>())

void UserProfileHeader::ApplyModel(const Ref<BaseUser>& user) {
    if (!user) return logger->Error("User is null in UserProfileHeader.");
    if (!user->avatar_url.empty()) avatar->ApplyModel(user->avatar_url);
    title->text = user->display_name;
    username->text = user->username;
    username->node->SetActive(!user->username.empty());
    group->text = user->IsParent() ? Babel::GetTextStatic("Parent") : user->grade;
}

void ExternalTile::ApplyModel(const ParentHomeChildModel& child) {
    description->text = child.report_message;
    node->Get<ImageButton>()->ApplyModel(child.ButtonModel());
}

void ChildWidget::ApplyModel(const ChildWidgetModel& model) {
    header->ApplyModel(model.user);
    report->ApplyModel(*model.parentHomeChildModel);
    const Ref<ButtonModel> button = NextStep(model);
    button->skin_code = "kelmo_jr_ctb";
    action->ApplyModel(button);
    action->node->SetActive(model.parentHomeChildModel->should_set_password || !model.user->id.empty());
}

Ref<ButtonModel> ChildWidget::NextStep(const ChildWidgetModel& model) const {
    const ParentHomeChildModel& child = *model.parentHomeChildModel;
    if (child.should_set_password)
        return ButtonFor(babel->GetText("Create Password"), HomeSignals::cmd_orvanta_homeV3_onboarding,
                         model.edit_child_profile);
    if (!child.dictavo_provider_chooser_url.empty())  // the app's own screen for it only tells a child to ask a parent
        return ButtonFor(babel->GetText("Choose Lexora Method"), WorkflowSignals::cmd_TheApp_OpenInBrowser,
                         child.dictavo_provider_chooser_url);
    return ButtonFor(babel->GetText("Login as") + " " + child.display_name,
                     WorkflowSignals::cmd_Parent_AccountOverview_Child_Login, model.user);
}

}  // namespace Kelmo
