#include "core/i18n/babel.h"
#include "core/signals/navigation_tabs_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/http/url.h"
#include "engine/scene/setting.h"
#include "home/content/home_models.h"
#include "home/search/search_entry.h"
#include "home/search/search_models.h"
#include "home/search/search_result_list.h"
#include "home/search/search_texts.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "net/request/requests.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

// Finds subjects and missions by a few words.
class SearchScreen : public RouteScreen {
    DESCRIBED

    void OnEnabled() override { bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, false); }
    void OnDisabled() override;
    void ApplyModel(const Ref<SearchScreenModel>&);
    void ReceiveHome(const Ref<App::Mission::StudentHomeModelV3>& model) { home = model; }
    void SendSearchQuery();
    void Refuse(const std::string& message);
    void SendSearchAnalytics(const SearchAnalyticsModel&);

    Ref<Babel> babel;
    Ref<IDataManager> dataManager;
    Ref<App::Components::SearchInputField> field;
    Ref<SearchResultList> results;
    Ref<LocalSpinner> spinner;

    Ref<App::Mission::StudentHomeModelV3> home;
    std::string searchInput;  // the latest query
};

DESCRIBE(SearchScreen,
    inject<&T::babel, &T::dataManager>(),
    child<&T::field>("query"), child<&T::results>(), child<&T::spinner>(),
    applies<&T::ApplyModel>(),
    on<&T::ReceiveHome>(NavigationTabsSignals::mdl_student_home_model),
    on<&T::SendSearchQuery>(WorkflowSignals::cmd_TheApp_SearchTerm),
    on<&T::SendSearchAnalytics>(WorkflowSignals::cmd_TheApp_Search_SendAnalytics))

void SearchScreen::OnDisabled() {
    spinner->StopAnimation();
    bus->Publish(WorkflowSignals::cmd_TheApp_SetHavigationFooterVisibility, true);
}

void SearchScreen::ApplyModel(const Ref<SearchScreenModel>& model) {
    results->ClearScreen();
    field->ClearText();
    if (model->search_results_list) results->ApplyModel(*model->search_results_list);
}

void SearchScreen::SendSearchQuery() {
    searchInput = SearchTexts::Cleaned(field->InputComponent()->Value());
    if (searchInput.empty()) return Refuse(babel->GetText("Oops, try searching for one or multiple words."));
    if (SearchTexts::IsTooLong(searchInput)) return Refuse(babel->GetText("Oops, try searching for less words."));
    if (!home || !home->search) return logger->Error("The home has no search");

    spinner->StartAnimation();
    const auto request = Make<GETRequest>(home->search->href + "/own/" + PercentEncode(searchInput));
    request->background = request->no_cache = true;
    request->onAbort = Guarded(*this, [this] { spinner->StopAnimation(); });
    const auto show = Guarded(*this, [this, query = searchInput](const Ref<SearchResultListModel>& found) {
        if (query != searchInput) return;
        results->ApplyModel(*found);
        spinner->StopAnimation();
        field->InputComponent()->Blur();
    });
    dataManager->GET<SearchResultListModel>(request, show);
}

void SearchScreen::Refuse(const std::string& message) {
    results->ShowErrorMessage(message);
    spinner->StopAnimation();
}

void SearchScreen::SendSearchAnalytics(const SearchAnalyticsModel& click) {
    if (!home || !home->search_click) return;
    const auto request = Make<POSTRequest>(home->search_click);
    request->background = true;
    request->postParameters = {{"search_request_id", std::to_string(click.search_request_id)},
                               {"position_of_click", std::to_string(click.position_of_click)},
                               {"trainer_category_id", click.trainer_category_id},
                               {"trainer_group_id", click.trainer_group_id},
                               {"trainer_id", click.trainer_id}};
    dataManager->POST(request);
}

}  // namespace Kelmo
