#include "parent/home/parent_home_screen.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(ParentHomeScreen,
    child<&T::greeting>(),
    child<&T::children>(), child<&T::another>(), child<&T::promotions>(), child<&T::splashBattle>(),
    applies<&T::ApplyModel>(),
    on<&T::ApplyModel>(ParentSignals::model_HomeReady))
DESCRIBE(ParentHomeTabWorkflow, property<&T::homeScreen>())

static Ref<ChildUser> ChildWithId(const ParentUser& parent, const std::string& id) {
    const auto found = std::find_if(parent.children.rbegin(), parent.children.rend(),
                                    [&](const Ref<ChildUser>& child) { return child->id == id; });
    return found != parent.children.rend() ? *found : Make<ChildUser>();
}

void ParentHomeScreen::ApplyModel(const Ref<ParentHomeModel>& home) {
    greeting->text = FormatText(Babel::GetTextStatic("Hello, {0}"), home->parent->display_name);
    children->Ensure(home->children.size());
    for (std::size_t i = 0; i < home->children.size(); ++i) {
        const Ref<ParentHomeChildModel>& child = home->children[i];
        children->Resolve<ChildWidget>(i)->ApplyModel(
            {ChildWithId(*home->parent, child->id), child, home->edit_child_profile});
    }
    another->ApplyModel(ButtonFor(Babel::GetTextStatic("Another child"), WorkflowSignals::cmd_TheApp_OpenInBrowser,
                                  home->add_child_url));
    promotions->ApplyModel(*home);
    splashBattle->ApplyModel(home);
}

}  // namespace Kelmo
