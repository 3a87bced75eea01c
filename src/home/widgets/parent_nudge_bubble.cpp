#include "home/widgets/parent_nudge_bubble.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(ParentNudgeBubble,
    inject<&T::babel>(),
    child<&T::text>("words"), child<&T::goalButton>("goal"), child<&T::reportButton>("report"))

void ParentNudgeBubble::ApplyModel(const std::vector<Ref<RouteModel>>& routes) {
    text->text = babel->GetText("Don't forget to look at the parent functions");
    Show(*goalButton, "Set a goal", routes, 0);
    Show(*reportButton, "View report", routes, 1);
}

void ParentNudgeBubble::Show(KelmoButtonContent& button, const char* words, const std::vector<Ref<RouteModel>>& routes,
                             std::size_t index) {
    const bool leadsOn = index < routes.size();
    const auto model = Make<ButtonModel>();
    model->text = babel->GetText(words);
    if (leadsOn) {
        model->SetCommand(ScreenStackSignals::cmd_LoadScreen, Make<Route>(routes[index]));
    }
    button.ApplyModel(model);
    button.node->Get<IButton>()->SetInteractable(leadsOn);
}

}  // namespace Kelmo
