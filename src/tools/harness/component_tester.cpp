#include "tools/harness/component_tester.h"

#include "core/builders/simple_builder.h"
#include "engine/scene/setting.h"
#include "tools/controls/tool_control.h"
#include "tools/harness/data_test_case.h"
#include "tools/mocks/tdd_downloader_module.h"

namespace Kelmo::TDD {

DESCRIBE(ComponentTesterV2,
    property<&T::testCaseURL>(),
    property<&T::screenshotTesting, &T::screenshotDelay, &T::onlyContainer, &T::containerMargin>())

DESCRIBE(UX_GenericTest, extends<ComponentTesterV2>(), action<&T::ApplyModel>())

void ComponentTesterV2::AfterAwake() {
    logger->Debug("{0} is created", node->name);
    testManager = graph->Get<ITestManager>();
    manager = graph->Get<ComponentTesterManager>();
    manager->PrepareData(graph->Get<IConfiguration>()->HTTP_TestServerUrl() + "/m0ck/comp" + testCaseURL,
                         Guarded(*this, [this](std::vector<TestNode> nodes) { OnTestData(std::move(nodes)); }));

    const Ref<SimpleBuilder> builder = node->Get<SimpleBuilder>();
    if (!builder || builder->itemsToBuild.empty()) return;
    templateTarget = builder->itemsToBuild.front().target;
    templateTarget->SetActive(false);
}

void ComponentTesterV2::OnTestData(std::vector<TestNode> nodes) {
    logger->Debug("--------- OnTestData.");
    if (templateTarget) templateTarget->SetActive(true);
    testManager->Clear();
    for (const TestNode& one : nodes) {
        const auto testCase = Make<DataTestCase>(*this, one);
        testManager->CreateTestCase(one.title, Guarded(*this, [testCase] { testCase->Run(); }), 1, one.delay, 1);
    }
}

ComponentTesterV2::Action ComponentTesterV2::FindActionMethod(const std::string& name) {
    const Member* const method = FindAction(Class(), name);
    if (!method) return nullptr;
    return [this, method](const Json& data) { method->handle(*this, data); };
}

ComponentTesterV2::Action ComponentTesterV2::GetActionMethod(const std::string& name) {
    if (name.empty()) {
        logger->Error("action cannot be empty");
        return nullptr;
    }
    Action method = FindActionMethod(name);
    if (!method) logger->Error("method not found \"{0}\"", name);
    return method;
}

Vec2 ComponentTesterV2::Resolution() const {
    const Vec2 size = node->Children().at(0)->rect.Size();
    return {std::nearbyint(size.x), std::nearbyint(size.y)};  // half to even
}

void ComponentTesterV2::Fill(Object& model, const Json& data) const {
    auto* const hooks = dynamic_cast<IDataModel*>(&model);
    if (hooks) hooks->OnBeforeModelize();
    graph->Get<IModelizer>()->Modelize(model, data);
    if (!hooks) return;
    hooks->OnModelized(data);
    hooks->OnAllModelized();
}

Ref<Sprite> ComponentTesterV2::CachedImage(const std::string& url) const {
    return url.empty() ? nullptr : graph->Get<IImageDownloader>(testerCache)->GetImage(url);
}

Ref<AudioClip> ComponentTesterV2::CachedClip(const std::string& url) const {
    return url.empty() ? nullptr : graph->Get<IAudioDownloader>(testerCache)->GetAudioClip(url);
}

}  // namespace Kelmo::TDD
