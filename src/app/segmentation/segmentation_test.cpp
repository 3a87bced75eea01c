#include "ui/skins/segment_colors.h"
#include "app/segmentation/segmentation_manager.h"
#include "testing/test_app.h"
#include "ui/skins/bevel_skinner.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class SegmentEar : public Object {
    DESCRIBED
public:
    void OnSwitch() { heard += "switch "; }
    void OnSegment(SegmentsEnum segment) { heard += std::string(NameOf(segment)) + " "; }
    std::string heard;
};
DESCRIBE(SegmentEar, on<&T::OnSwitch>("cmd://segmentation/switch"), on<&T::OnSegment>("model://segmentation/current"))

TEST(SegmentationTest, TheFirstUserDressesTheAppAndOthersOnlyWhenTheyAreOfAnotherAge) {
    TestApp app;
    const Ref<Node> scene = app.OpenText("scene:\n    Camera");
    const Ref<Camera> camera = scene->Get<Camera>();
    app.graph.Provide(camera, "mainCamera");
    app.OpenText("segments:\n    SegmentationManager backgroundColors=kelmo_*:Primary");
    const auto ear = Make<SegmentEar>();
    app.bus->Register(*ear);

    const auto enter = [&](const char* segmentation) {
        const auto user = Make<ChildUser>();
        user->segmentation = segmentation;
        app.bus->Publish("model://current/user", Ref<BaseUser>(user));
        return std::exchange(ear->heard, {});
    };
    EXPECT_EQ(enter("medior"), "switch medior ");
    app.Step(70);
    EXPECT_EQ(camera->background, (*app.graph.Get<KelmoColors>())[EKelmoColor::KelmoMDPrimary]);
    EXPECT_EQ(enter("medior"), "");
    EXPECT_EQ(enter("meddior"), "switch default_ ");
    EXPECT_EQ(enter(""), "");
}

class Greeting : public Asset {
    DESCRIBED
public:
    std::string text;
};
DESCRIBE(Greeting, json<&T::text>())

TEST(SegmentationTest, AnAgeHasAssetsOfItsOwnAndOnlyTheLastOneAskedForComes) {
    TestApp app;
    app.graph.Provide(app.OpenText("scene:\n    Camera")->Get<Camera>(), "mainCamera");
    const Ref<SegmentationManager> manager =
        app.OpenText("segments:\n    SegmentationManager")->Get<SegmentationManager>();
    app.assets.Add("Segment/default/greeting", R"({"text": "Hello"})");
    app.assets.Add("Segment/senior/greeting", R"({"text": "Hi"})");
    std::string heard;
    Ref<Sequence> handle;
    const std::function<void(const Ref<Greeting>&)> hear = [&](const Ref<Greeting>& it) { heard += it->text + " "; };
    manager->LoadAsset(SegmentsEnum::default_, handle, "greeting", hear);
    manager->LoadAsset(SegmentsEnum::senior, handle, "greeting", hear);
    EXPECT_EQ(heard, "");
    app.Step(2);
    EXPECT_EQ(heard, "Hi ");
    manager->LoadAsset(SegmentsEnum::default_, handle, "greeting", hear);
    app.Step(2);
    EXPECT_EQ(heard, "Hi Hello ");
}

TEST(SegmentationTest, GraphicsFollowTheChildsAge) {
    TestApp app;
    const Ref<Node> node = app.OpenText(
        "card:\n    Picture\n    GraphicSegmentedKelmoColor junior=KelmoJRDark medior=KelmoMDDark senior=KelmoSRDark "
        "graphic=card");
    const KelmoColors& colors = *app.graph.Get<KelmoColors>();
    EXPECT_EQ(node->Get<Picture>()->color, colors[EKelmoColor::KelmoJRDark]);
    app.segmentation->SwitchSegmentation(SegmentsEnum::senior, nullptr, 0);
    EXPECT_EQ(node->Get<Picture>()->color, colors[EKelmoColor::KelmoSRDark]);
}

TEST(SegmentationTest, WhiteKeysHaveTheEdgeOfTheWorldTheyAreIn) {
    TestApp app;
    const Ref<Node> key = app.OpenText("key: icon_button");
    const auto skin = [&] { return key->Get<BevelSkinner>()->Skin()->name; };
    EXPECT_EQ(skin(), "kelmo_jr_ctc");
    app.segmentation->SwitchSegmentation(SegmentsEnum::senior, nullptr, 0);
    EXPECT_EQ(skin(), "kelmo_sr_ctc");
}

}  // namespace
}  // namespace Kelmo
