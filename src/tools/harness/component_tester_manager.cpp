#include "tools/harness/component_tester_manager.h"

#include "engine/objects/console.h"
#include "tools/mocks/tdd_downloader_module.h"

namespace Kelmo::TDD {

// A case, or the file around the cases.
class DataLite : public Object {
    DESCRIBED

public:
    static constexpr const char* defaultAction = "ApplyModel";

    std::string GetAction() const { return actionName.empty() ? defaultAction : actionName; }

    std::string actionName, title, delay = "0";
    bool screenshot = true;
    float screenshot_acceptance = -1;
};

DESCRIBE(DataLite, json<&T::actionName>("action"),
         json<&T::delay, &T::title, &T::screenshot, &T::screenshot_acceptance>())

DESCRIBE(ComponentTesterManager,
    inject<&T::imageDownloader, &T::audioDownloader>(testerCache),
    inject<&T::requestManager, &T::modelizer, &T::testManager>())

void ComponentTesterManager::PrepareData(const std::string& dataPath, OnDataReady whenReady) {
    onDataReady = std::move(whenReady);
    const auto request = Make<JsonRequest>();
    request->url = dataPath;
    request->onComplete = Guarded(*this, [this](const Ref<JsonRequest>& asked, int code, Json& reply) {
        if (!OnTestData(*asked, code, reply)) testManager->TestCaseEnded();
        return true;
    });
    requestManager->Execute(request);
}

bool ComponentTesterManager::OnTestData(const JsonRequest& request, int code, const Json& reply) {
    logger.Debug("OnTestData JSON HTTP: {0}", code);
    if (code != 200) {
        Console::Write({ConsoleKind::Exception, FormatText("OnTestData JSON HTTP: {0} : {1}", code, request.url)});
        return false;
    }
    const Json cases = reply.value("test_cases", Json());
    if (!cases.is_array() || cases.empty() || !std::ranges::all_of(cases, &Json::is_object)) {
        logger.Error("{0} has no \"test_cases\"", request.url);
        return false;
    }

    const Ref<DataLite> file = modelizer->Modelize<DataLite>(reply);
    for (const Json& entry : cases) {
        const Ref<DataLite> lite = modelizer->Modelize<DataLite>(entry);
        testNodes.push_back({lite->title, lite->GetAction(), lite->delay == "0" ? file->delay : lite->delay,
                             lite->screenshot, lite->screenshot_acceptance, entry.value("data", Json::object())});
        ExtractAssetUrls(testNodes.back().model);
    }

    downloadCount = 2;
    const auto whenDone = Guarded(*this, [this] { OnDownloadComplete(); });
    imageDownloader->Download(Make<Batch>(imageUrls, whenDone));
    audioDownloader->Download(Make<Batch>(audioUrls, whenDone));
    return true;
}

static bool EndsWithOneOf(std::string_view url, std::initializer_list<std::string_view> endings) {
    return std::ranges::any_of(endings, [url](std::string_view ending) { return url.ends_with(ending); });
}

void ComponentTesterManager::ExtractAssetUrls(const Json& object) {
    if (!object.is_structured()) return;
    for (const auto& [key, value] : object.items()) {
        ExtractAssetUrls(value);
        if (!key.ends_with("_url") || !value.is_string()) continue;
        const auto url = value.get<std::string>();
        if (EndsWithOneOf(url, {".mp3", ".ogg"})) audioUrls.push_back(url);
        if (EndsWithOneOf(url, {".png", ".jpeg", ".jpg"})) imageUrls.push_back(url);
    }
}

void ComponentTesterManager::OnDownloadComplete() {
    if (--downloadCount == 0) onDataReady(std::move(testNodes));
}

}  // namespace Kelmo::TDD
