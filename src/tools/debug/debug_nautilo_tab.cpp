#include "tools/debug/debug_nautilo_tab.h"

#include "engine/objects/parse_json.h"
#include "mission/playlist/question_asset_cache_manager.h"
#include "navigation/screen_stack_signals.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "tools/debug/outside_list.h"
#include "tools/development/development_settings.h"

namespace Kelmo::Debug {

using App::Mission::QuestionAssetCacheManager, App::Mission::QuestionFiles;

DESCRIBE(DebugNautiloTab,
    inject<&T::router>(),
    child<&T::modelJSONInputField>("lines"), child<&T::modelFrame>("model"), child<&T::dropdown>("screens"),
    property<&T::screenRefMapper, &T::debugWindow>(),
    action<&T::LoadScreen>())

void DebugNautiloTab::OnStarted() {
    TheDropdown::Options options{Make<TheDropdown::OptionData>()};
    options[0]->text = selectScreenText;
    for (const auto& [hrefType, screen] : screenRefMapper->Components()) {
        options.emplace_back(Make<TheDropdown::OptionData>())->text = hrefType;
        options.back()->data = screen;
    }
    dropdown->ApplyModel(std::move(options), 0);
    dropdown->selectedItem.Add(*this, [this](const Ref<TheDropdown::OptionData>& option) {
        if (!option->data.IsEmpty()) Start(FetchExample(option->text));
    });
}

Routine DebugNautiloTab::FetchExample(std::string hrefType) {
    const TextMap query{{"href_type", hrefType}};
    std::optional<std::string> body;
    co_await FetchList(*graph, graph->Get<DevelopmentSettings>()->exampleModelsPath, query, body);
    if (!body) {
        Console::Write({ConsoleKind::Error, "Debug Menu Nautilo Tab - Problem with get call"});
    } else if (*body != "Screen not found") {
        const Json example = ParseJson(*body);
        modelJSONInputField->text = example.is_discarded() ? *body : example.dump(4);
    }
}

void DebugNautiloTab::LoadScreen() {
    if (const auto& chosen = dropdown->Selected(); chosen && !chosen->data.IsEmpty()) Start(Load(chosen->text));
}

Routine DebugNautiloTab::Load(std::string hrefType) {
    const bool isOpen = hrefType == loadedScreenHref;
    if (isOpen) co_await FetchExample(hrefType);
    const Ref<Route> route = RouteToExample(hrefType);
    if (!route) {  // the window stays, or nobody would see the warning
        modelFrame->color = {1, 0, 0, 1};
        Animate().Wait(0.4f).Call([this] { modelFrame->color = Color(); });
        co_return;
    }
    if (route->model) co_await FetchAssets(route->model);
    if (!isOpen || !router->TryReapplyRoute(route)) {
        router->Unload(*route);
        bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
    }
    loadedScreenHref = hrefType;
    debugWindow->SetActive(false);
}

Json DebugNautiloTab::Example() const {
    const std::string& text = modelJSONInputField->text;
    return text.empty() ? Json::object() : ParseJson(text);
}

// An example is read as a reply of the server: it may bring other models along, and some make their lists only when
// they hear that they have been filled.
Ref<Route> DebugNautiloTab::RouteToExample(const std::string& hrefType) const {
    Json example = Example();
    if (!example.is_object()) return nullptr;

    const auto route = Make<Route>(hrefType);
    const Ref<IDataManager> data = graph->Get<IDataManager>();
    data->ProcessPreFetchedData(example);
    const ClassInfo* const type = data->GetType(hrefType);
    if (!type) return route;  // a screen without a model
    route->model = graph->Get(*type);
    auto* const hooks = dynamic_cast<IDataModel*>(route->model.Get());
    if (hooks) hooks->OnBeforeModelize();
    if (!Fill(*route->model, example).empty()) return nullptr;
    if (hooks) {
        hooks->OnModelized(example);
        hooks->OnAllModelized();
    }
    return route;
}

// Also those of a question, which its mission would have fetched ahead.
Routine DebugNautiloTab::FetchAssets(Ref<Object> model) const {
    const Json example = Example();
    const auto awaited = std::make_shared<int>(2);
    const auto arrive = [awaited] { --*awaited; };
    const auto batch = Make<AssetBatch>(arrive);
    for (const Member& member : model->Class().members)
        if (member.role == Role::Fact && member.type == typeName<DataSpec>)
            member.tell().As<DataSpec>().Process(example, *batch);
    batch->Download(*graph);
    graph->Get<QuestionAssetCacheManager>()->Prepare("example", QuestionFiles(example), Offline::GiveUp, arrive);
    co_await Until([awaited] { return *awaited == 0; });
    if (auto* const hooks = dynamic_cast<IDataModel*>(model.Get())) hooks->OnAssetReady();
}

}  // namespace Kelmo::Debug
