// Fetches the case file of a tester, and every picture and sound that it names.
//
//     {"delay": "0.5", "test_cases": [
//         {"title": "long", "action": "ApplyModel", "data": {"title": "…", "image_url": "[MediaPath]/cat.png"}}]}
#pragma once

#include "core/modelizer.h"
#include "net/assets/downloaders.h"
#include "net/request/json_request_manager.h"
#include "tools/link/test_manager.h"

namespace Kelmo::TDD {

// One case, as its file has it.
struct TestNode {
    std::string title, action;
    std::string delay;  // seconds from the action to the photograph
    bool screenshot = true;
    float screenshot_acceptance = -1;  // which leaves it to the scene
    Json model;
};

class ComponentTesterManager : public Object {
    DESCRIBED

public:
    using OnDataReady = std::function<void(std::vector<TestNode>)>;

    // Where there is no such file, the case that would have run is ended instead.
    void PrepareData(const std::string& dataPath, OnDataReady);

private:
    bool OnTestData(const JsonRequest&, int code, const Json& reply);
    void ExtractAssetUrls(const Json& object);
    void OnDownloadComplete();

    Ref<IImageDownloader> imageDownloader;
    Ref<IAudioDownloader> audioDownloader;
    Ref<JsonRequestManager> requestManager;
    Ref<IModelizer> modelizer;
    Ref<ITestManager> testManager;
    SmartLogger& logger = SmartLogger::GetLogger<ComponentTesterManager>();

    OnDataReady onDataReady;
    std::vector<TestNode> testNodes;
    std::vector<std::string> imageUrls, audioUrls;
    int downloadCount = 0;  // batches that are under way
};

}  // namespace Kelmo::TDD
