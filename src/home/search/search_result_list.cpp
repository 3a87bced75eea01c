#include "home/search/search_result_list.h"
#include "core/signals/content_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "home/search/search_texts.h"
#include "net/request/requests.h"
#include "ui/buttons/contracts.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

DESCRIBE(SearchResultTile,
    property<&T::highlight, &T::opacity>(),
    child<&T::icon>("picture"), child<&T::pathText>("path"), child<&T::nameText>("name"),
    child<&T::descriptionText>("description"))
DESCRIBE(SearchResultList,
    child<&T::scroll>("view"), child<&T::hits>(), child<&T::suggestions>(), child<&T::resultsTitle>(),
    child<&T::noResult>(), child<&T::newOnKelmo>(), child<&T::noResultMessage>(), child<&T::looking>())

void SearchResultTile::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void SearchResultTile::ApplyModel(const Ref<SearchResultTileModel>& hit) {
    model = hit;
    icon->ApplyModel(hit->image_url);
    const Ref<BevelSkinner> skinner = node->Get<BevelSkinner>();
    skinner->ApplyModel(hit->skin_code);
    const auto show = [this](Text& label, const std::string& text, Color color) {
        label.text = SearchTexts::Highlighted(text, highlight + opacity);
        label.color = color;
        label.node->SetActive(!text.empty());
    };
    show(*pathText, hit->breadcrumb_title, skinner->Skin()->Dark());
    show(*nameText, hit->name, skinner->Skin()->VeryDark());
    show(*descriptionText, SearchTexts::WithoutReferences(hit->description), skinner->Skin()->VeryDark());
}

template <class Model>
static Ref<Model> Described(const SearchResultTileModel& hit) {
    const auto model = Make<Model>();
    model->title = SearchTexts::WithoutMarks(hit.name);
    model->href = hit.href;
    model->href_type = hit.type;
    model->image_url = hit.image_url;
    model->skin_code = hit.skin_code;
    return model;
}

Ref<App::Mission::ContentNavigationModel> SearchResultTile::AsPage() const {
    const auto page = Described<App::Mission::ContentNavigationModel>(*model);
    page->id = model->path;
    return page;
}

Ref<App::Mission::MissionTrainerModel> SearchResultTile::AsMission() const {
    const auto mission = Described<App::Mission::MissionTrainerModel>(*model);
    mission->type = model->type;
    mission->description = SearchTexts::WithoutMarks(model->description);
    mission->subject_title = model->path;
    mission->self = Make<GETRequest>(model->href);
    return mission;
}

void SearchResultTile::WhenClicked() {
    bus->Publish(WorkflowSignals::cmd_TheApp_Search_SendAnalytics,
                 SearchAnalyticsModel{model->search_request_id, model->position_in_list, model->trainer_category_id,
                                      model->trainer_group_id, model->trainer_id});
    if (model->content_type == "TrainerCategory")
        return bus->Publish(ContentSignals::cmd_content_root_category_item_tapped, AsPage());
    if (model->content_type == "TrainerGroup")
        return bus->Publish(ContentSignals::cmd_content_root_subject_item_tapped, AsPage());
    if (model->content_type != "Trainer") return;
    const auto mission = AsMission();
    bus->Publish(mission->command(), mission);
}

// ---- the list ----

void SearchResultList::ApplyModel(const SearchResultListModel& found) {
    looking->SetActive(false);
    resultsTitle->SetActive(!found.zero_results);
    noResult->SetActive(found.zero_results);
    newOnKelmo->SetActive(found.zero_results && !found.search_results.empty());
    noResultMessage->text = found.error_message;
    for (int position = 0; const Ref<SearchResultTileModel>& hit : found.search_results) {
        hit->position_in_list = ++position;
        hit->search_request_id = found.search_request_id;
    }
    const auto fill =
        [all = found.search_results](SearchResultTile& tile, std::size_t i) { tile.ApplyModel(all[i]); };
    const std::size_t count = found.search_results.size();
    hits->Show<SearchResultTile>(found.zero_results ? 0 : count, fill);
    suggestions->Show<SearchResultTile>(found.zero_results ? count : 0, fill);
    scroll->SetVerticalNormalizedPosition(1);
}

void SearchResultList::ShowErrorMessage(const std::string& message) {
    ClearScreen();
    looking->SetActive(false);
    noResult->SetActive(true);
    noResultMessage->text = message;
}

void SearchResultList::ClearScreen() {
    for (const Ref<RowsInSight>& tiles : {hits, suggestions}) tiles->Show<SearchResultTile>(0, nullptr);
    for (const Ref<Node>& part : {resultsTitle, noResult, newOnKelmo}) part->SetActive(false);
    looking->SetActive(true);
}

}  // namespace Kelmo
