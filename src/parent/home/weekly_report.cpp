#include "parent/home/weekly_report.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/command_buttons.h"

namespace Kelmo {

DESCRIBE(ParentHomeChildItem, child<&T::avatar>(), child<&T::title>(), child<&T::description>())
DESCRIBE(ParentHomeChooseProviderItem, extends<ParentHomeChildItem>(),
    child<&T::avatar>(), child<&T::title>(), child<&T::description>())
DESCRIBE(ParentHomeWeeklyReport,
    child<&T::label>(), child<&T::reports>(), child<&T::providers>(),
    on<&T::ApplyModel>(ParentSignals::model_HomeReady))

void ParentHomeChildItem::Show(const ParentHomeChildModel& child, const std::string& words,
                               const Ref<ButtonModel>& button) {
    avatar->sprite = child.avatar_url_sprite;
    title->text = child.display_name;
    description->text = words;
    node->Get<ImageButton>()->ApplyModel(button);
}

void ParentHomeChildItem::ApplyModel(const ParentHomeChildModel& child) {
    Show(child, child.report_message, child.ButtonModel());
}

void ParentHomeChooseProviderItem::ApplyModel(const ParentHomeChildModel& child) {
    Show(child, Babel::GetTextStatic("Choose a Lexora provider for this child."),
         ButtonFor("", WorkflowSignals::cmd_TheApp_OpenInBrowser, child.dictavo_provider_chooser_url));
}

static void ListChildren(ListBuilder& rows, const std::vector<Ref<ParentHomeChildModel>>& children) {
    rows.node->SetActive(!children.empty());
    rows.Ensure(children.size());
    for (std::size_t i = 0; i < children.size(); ++i) rows.Resolve<ParentHomeChildItem>(i)->ApplyModel(*children[i]);
}

void ParentHomeWeeklyReport::ApplyModel(const Ref<ParentHomeModel>& home) {
    ListChildren(*reports, home->children);
    ListChildren(*providers, home->GetLexoraNoProviderChildren());
}

}  // namespace Kelmo
