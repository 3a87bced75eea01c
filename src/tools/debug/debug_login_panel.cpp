#include "tools/debug/debug_login_panel.h"

#include "core/signals/login_signals.h"
#include "engine/objects/parse_json.h"
#include "tools/debug/outside_list.h"
#include "tools/development/development_settings.h"

namespace Kelmo::Debug {

DESCRIBE(DebugUserData, json<&T::username, &T::type, &T::description>())
DESCRIBE(DebugLoginPanel, child<&T::dropdown>("accounts"))

void DebugLoginPanel::OnEnabled() {
    dropdown->selectedItem.Add(*this, [this](const Ref<TheDropdown::OptionData>& option) { WhenChosen(*option); });
    SetUsersLoaded(usersLoaded);
}

void DebugLoginPanel::SetUsersLoaded(bool areLoaded) {
    usersLoaded = areLoaded;
    dropdown->node->SetActive(areLoaded);
}

void DebugLoginPanel::Fetch(std::string environment, std::string country) {
    Start(GetUsers({{"country", std::move(country)}, {"environment", std::move(environment)}}));
}

Routine DebugLoginPanel::GetUsers(TextMap query) {
    std::optional<std::string> body;
    co_await FetchList(*graph, graph->Get<DevelopmentSettings>()->debugAccountsPath, std::move(query), body);
    const Json accounts = ParseJson(body.value_or(""));
    accounts.is_array() ? Show(accounts) : Console::Write({ConsoleKind::Error, "Problem with get call"});
}

void DebugLoginPanel::Show(const Json& accounts) {
    TheDropdown::Options options{Make<TheDropdown::OptionData>()};
    options[0]->text = "Select a debug account";
    for (const Json& entry : accounts) {
        const auto account = Make<DebugUserData>();
        Fill(*account, entry);
        TheDropdown::OptionData& option = *options.emplace_back(Make<TheDropdown::OptionData>());
        option.text =
            FormatText("<b>{0}</b> - {1}\n<i>{2}</i>", account->username, account->type, account->description);
        option.data = account;
    }
    dropdown->ApplyModel(std::move(options), 0);
    SetUsersLoaded(true);
}

void DebugLoginPanel::WhenChosen(const TheDropdown::OptionData& option) {
    if (const auto account = option.data.As<Ref<DebugUserData>>())
        bus->Publish(LoginSignals::cmd_FillUsername, account->username);
}

}  // namespace Kelmo::Debug
