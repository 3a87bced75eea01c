#include "home/search/search_entry.h"
#include "core/signals/home_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"
#include "ui/buttons/contracts.h"
#include "ui/images/images_enum.h"

namespace Kelmo::App::Components {

DESCRIBE(HomeSearchIcon, child<&T::search>(), child<&T::icon>())
DESCRIBE(SearchInputField, child<&T::input>(), child<&T::clearButton>("clear"), child<&T::searchButton>("SearchButton"))

void HomeSearchIcon::AfterAwake() {
    search->Get<IButton>()->onClick.Add(*this, [this] { bus->Publish(HomeSignals::cmd_search_start); });
}

void HomeSearchIcon::OnEnabled() {
    icon->rotation = {};
    wiggle = Animate().Wait(1.5f).Append(Punch<&Node::rotation>(*icon, {0, 0, 10}, 2, 10, 1)).Wait(1.5f).Repeat();
}

void SearchInputField::AfterAwake() {
    clearButton->Get<IButton>()->onClick.Add(*this, [this] { ClearText(); });
    input->changed.Add(*this, [this](const std::string&) { TextValueChanged(); });
    input->ended.Add(*this, [this](const std::string&, InputField::End end) { OnInputEnd(end); });
}

void SearchInputField::OnEnabled() {
    const auto go = ButtonFor("", WorkflowSignals::cmd_TheApp_SearchTerm);
    go->imageEnum = ImagesEnum::MagnifyingGlass;
    searchButton->ApplyModel(go);
}

void SearchInputField::ApplyModel(const SearchInputFieldModel& model) {
    input->SetValue(model.text);
    TextValueChanged();
}

void SearchInputField::ClearText() {
    ApplyModel({});
    input->Focus();
}

void SearchInputField::AssignWorkflow() {
    input->begun.Add(*this, [this] { OpenSearchScreen(); });
}

void SearchInputField::OpenSearchScreen() { bus->Publish(HomeSignals::cmd_search_start); }

void SearchInputField::OnInputEnd(InputField::End end) {
    if (end == InputField::End::Done) bus->Publish(WorkflowSignals::cmd_TheApp_SearchTerm);
}

}  // namespace Kelmo::App::Components
