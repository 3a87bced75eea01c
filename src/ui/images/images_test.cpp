/*
 * Tests how pictures and sounds from a downloader reach the components that show or play them, and
 * how picture keys, server colours and a waiting gate behave. One hand-driven downloader stands in
 * for both caches: it stores the callbacks it is given, and a test calls them at the moment it
 * wants a reply to arrive. The same object writes down requests and releases as text, so a test
 * can check their order too. Most components are built from small templates and then read back
 * through the picture beside them or through a listener on the bus.
 */
#include "core/audio/audio_signals.h"
#include "core/smart_logger.h"
#include "engine/objects/json.h"
#include "engine/sound/audio_clip.h"
#include "testing/test_app.h"
#include "ui/images/color_converter.h"
#include "ui/images/content_audio.h"
#include "ui/images/content_image.h"
#include "ui/images/forward_executor.h"
#include "ui/images/image_reference.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// Hands out its pictures and sounds when the test says so.
class ManualDownloader : public Object, public IImageDownloader, public IAudioDownloader {
    DESCRIBED
public:
    Ref<Sprite> GetImage(const std::string&) override { return nullptr; }
    // Does not answer, but keeps the callback under its address. A second request for the same
    // address replaces the first callback.
    void GetImage(const std::string& url, const Ref<Node>&, OnSprite call) override {
        story += "get " + url + "; ";
        images[url] = std::move(call);
    }
    // Only notes the release. The callback stays in the map, which is what lets a test send a
    // reply for an address that nobody wants any more.
    void ReleaseImage(const std::string& url) override { story += "release " + url + "; "; }
    Ref<AudioClip> GetAudioClip(const std::string&) override { return nullptr; }
    void GetAudioClip(const std::string& url, const Ref<Node>&, OnAudioClip call) override {
        story += "get " + url + "; ";
        sounds[url] = std::move(call);
    }
    void ReleaseAudio(const std::string& url) override { story += "release " + url + "; "; }
    void ReleaseImageImmediate(const std::string&) override {}
    void Download(const Ref<Batch>&) override {}
    void Flush() override {}

    // Empties the story as it returns it, so that each check sees only the calls made since the
    // last one.
    std::string Take() { return std::exchange(story, {}); }
    std::map<std::string, OnSprite> images;
    std::map<std::string, OnAudioClip> sounds;

private:
    std::string story;
};
DESCRIBE(ManualDownloader)

class ClipListener : public Object {
    DESCRIBED
public:
    // A clip is heard by its name and a built-in sound by its address, both in one string, so that
    // the tests can see which of the two was played.
    void OnClip(const Ref<AudioClip>& clip) { heard += clip->name; }
    void OnSound(const std::string& clip) { heard += clip; }
    std::string heard;
};
DESCRIBE(ClipListener, on<&T::OnClip>(AudioSignals::cmd_Clip_Play), on<&T::OnSound>(AudioSignals::cmd_Sfx_Play))

class Badge : public Object {
    DESCRIBED
public:
    // Starts as neither NoImage nor Coin, so that a reader which left the field alone would be
    // noticed.
    ImagesEnum image = ImagesEnum::Chest;
};
DESCRIBE(Badge, json<&T::image>())

class Images : public testing::Test {
protected:
    // The body runs after all members are made, so the downloader exists by now. The name
    // Questions is the one that the speaker's template gives as its cacheName.
    Images() {
        app.graph.Provide<IImageDownloader>(downloads, "Default");
        app.graph.Provide<IAudioDownloader>(downloads, "Questions");
    }

    // Must stay the first member: the two sprites below are looked up on its stage while the
    // fixture is being built.
    TestApp app;
    const Ref<ManualDownloader> downloads = Make<ManualDownloader>();
    const Ref<Sprite> apple = app.stage.Shared<Sprites>().Find("things/apple");
    const Ref<Sprite> boat = app.stage.Shared<Sprites>().Find("things/boat");
};

TEST_F(Images, FadeInWhenTheyHaveCome) {
    const Ref<Node> node = app.OpenText("image:\n    Picture\n    ContentImage color=FF0000");
    const Ref<ContentImage> image = node->Get<ContentImage>();
    const Picture& picture = *node->Get<Picture>();
    image->ApplyModel("apple");
    EXPECT_EQ(picture.color.a, 0) << "there is nothing to show yet";
    image->ApplyModel("apple");
    EXPECT_EQ(downloads->Take(), "get apple; ") << "the same address changes nothing";

    image->ApplyModel("boat");
    EXPECT_EQ(downloads->Take(), "release apple; get boat; ");
    // The address was released two lines earlier, but its callback is still in the map. Calling it
    // plays the reply that comes after the picture has changed its mind.
    downloads->images["apple"]("apple", apple);
    EXPECT_FALSE(picture.sprite) << "a late reply";
    downloads->images["boat"]("boat", boat);
    EXPECT_EQ(picture.sprite, boat);
    // FF0000 gives the red; the alpha starts at 0 and has reached 1 after the steps below.
    EXPECT_EQ(picture.color, (Color{1, 0, 0, 0}));
    app.Step(7);
    EXPECT_EQ(picture.color, (Color{1, 0, 0, 1}));

    // Switching off gives the picture back, but the address is remembered: switching on asks for
    // it again without a new ApplyModel.
    node->SetActive(false);
    EXPECT_FALSE(picture.sprite);
    EXPECT_EQ(downloads->Take(), "release boat; ");
    node->SetActive(true);
    EXPECT_EQ(downloads->Take(), "get boat; ");

    // The boat has arrived and its fade has begun when the apple takes its place. A fade left
    // running would raise the alpha during the steps that follow.
    downloads->images["boat"]("boat", boat);
    image->ApplyModel("apple");
    app.Step(7);
    EXPECT_EQ(picture.color.a, 0) << "a picture that has gone does not go on fading in";
}

TEST_F(Images, HaveAPlaceholderUntilThen) {
    const Ref<Node> node = app.OpenText("image:\n    Picture\n    ContentImage defaultSprite=icons/star color=FF0000");
    const Ref<ContentImage> image = node->Get<ContentImage>();
    const Picture& picture = *node->Get<Picture>();
    EXPECT_EQ(picture.sprite->name, "icons/star");
    // The placeholder is already shown in full red. The green has to wait for the downloaded
    // picture, which then fades in to it.
    image->SetColor({0, 1, 0, 1});
    EXPECT_EQ(picture.color, (Color{1, 0, 0, 1})) << "the new colour is for what comes";
    image->ApplyModel("apple");
    downloads->images["apple"]("apple", apple);
    app.Step(7);
    EXPECT_EQ(picture.color, (Color{0, 1, 0, 1}));
}

TEST_F(Images, ATemplateCanChooseOnlyACacheThatIsThere) {
    app.OpenText("avatar:\n    Picture\n    ContentImage cacheName=AvatarCache");
    EXPECT_EQ(app.TakeErrors(), "");
    // A wrong name has to be reported while the template is opened. Only part of the message is
    // compared, so the text around it may change.
    app.OpenText("avatar:\n    Picture\n    ContentImage cacheName=Avatars");
    EXPECT_NE(app.TakeErrors().find("there is no cache Avatars for templates"), std::string::npos);
}

TEST_F(Images, SoundsAreThereBeforeTheTap) {
    const Ref<ClipListener> listener = Make<ClipListener>();
    app.bus->Register(*listener);
    const Ref<Node> node = app.OpenText("speaker: size=100\n    Picture\n    ContentAudio cacheName=Questions");
    // Without a model the tap plays the button's usual sound. Taking it out of the listener leaves
    // the later checks with the clip alone.
    app.Tap("speaker");
    EXPECT_EQ(std::exchange(listener->heard, {}), "sfx://button/forward");
    node->Get<ContentAudio>()->ApplyModel("hello");
    const auto clip = Make<AudioClip>("hello.ogg", Samples());
    downloads->sounds["hello"]("hello", clip);
    // The clip has come, but nothing may sound before the tap.
    EXPECT_EQ(listener->heard, "");
    app.Tap("speaker");
    downloads->sounds["hello"]("hello", clip);
    // An exact comparison, so the tap and the second reply together must play the clip once and
    // not twice.
    EXPECT_EQ(listener->heard, "hello.ogg");
}

TEST_F(Images, GoByKeys) {
    const Ref<Node> node = app.OpenText("icon:\n    Picture sprite=things/apple\n    ImageReference");
    const Ref<ImageReference> reference = node->Get<ImageReference>();
    // Looks the sprite up anew on each call, so it shows the present state and not that of the
    // start.
    const auto shown = [&] { return node->Get<Picture>()->sprite->name; };
    EXPECT_EQ(shown(), "things/apple");
    app.segmentation->SwitchSegmentation(SegmentsEnum::senior, nullptr, 0);
    EXPECT_EQ(shown(), "things/apple") << "no key leaves the template's picture";
    reference->SetImage(ImagesEnum::Coin);
    EXPECT_EQ(shown(), "icons/coin");
    node->SetActive(false);
    // A key set while the node is off is kept: the coin stays until the node is switched on, and
    // then the gem appears.
    reference->SetImage(ImagesEnum::Gem);
    EXPECT_EQ(shown(), "icons/coin");
    node->SetActive(true);
    EXPECT_EQ(shown(), "icons/gem");
    reference->SetImage(ImagesEnum::NoImage);
    // With false the sprite does not replace the gem that is showing; with true it does.
    reference->SetSprite(boat, false);
    EXPECT_EQ(shown(), "icons/gem");
    reference->SetSprite(boat, true);
    EXPECT_EQ(shown(), "things/boat");
}

TEST_F(Images, StandForEveryKey) {
    const ImageSet& set = *app.assets.Get<ImageSet>("image_set");
    for (int i = 0; i < enumSize<ImagesEnum>; ++i) {
        const auto key = static_cast<ImagesEnum>(i);
        // The numbers of the keys have gaps, and a number without a name is no key.
        if (NameOf(key).empty()) continue;
        EXPECT_TRUE(set.Contains(key)) << NameOf(key);
        EXPECT_NO_THROW(app.stage.Shared<Sprites>().Find(set[key])) << NameOf(key);
    }
    EXPECT_EQ(FindImage("xclose"), ImagesEnum::XClose);
    EXPECT_EQ(FindImage("nothing"), std::nullopt);
    // Pins the number itself, so that a shift in the numbering is noticed even when the names
    // still match.
    EXPECT_EQ(static_cast<int>(ImagesEnum::FeatureLock), 300);
}

TEST_F(Images, ColoursOfTheServerMayBeWrong) {
    // The digits are red, green, blue and alpha in pairs: 80 is 128, so the alpha is 128 / 255.
    const Color half = ColorConverter::HexToColor("0xFF000080");
    EXPECT_EQ(half, (Color{1, 0, 0, 128 / 255.0f}));
    // Too few digits or a letter that is no hexadecimal digit give a colour that cannot be seen,
    // not an exception.
    for (const char* wrong : {"", "0xFF00", "0xGG000080"}) EXPECT_EQ(ColorConverter::HexToColor(wrong).a, 0) << wrong;
}

TEST_F(Images, GatesOpenForTheLastWhoWaits) {
    ForwardExecutor gate;
    std::string done;
    gate.Execute([&] { done += "a"; });
    // Takes the place of a, which is never run. ConditionMet then runs b, the open gate runs c at
    // once, and after Reset d only waits: bc.
    gate.Execute([&] { done += "b"; });
    EXPECT_EQ(done, "");
    gate.ConditionMet();
    gate.Execute([&] { done += "c"; });
    gate.Reset();
    gate.Execute([&] { done += "d"; });
    EXPECT_EQ(done, "bc");
}

TEST(ImageKeys, MayBeMissingInAReply) {
    for (const char* none : {"null", "-1"}) {
        Badge badge;
        // Neither null nor -1 counts as an error, and both overwrite the Chest that the badge
        // starts with.
        EXPECT_TRUE(Fill(badge, {{"image", Json::parse(none)}}).empty());
        EXPECT_EQ(badge.image, ImagesEnum::NoImage);
        Fill(badge, {{"image", "Coin"}});
        EXPECT_EQ(badge.image, ImagesEnum::Coin);
    }
}

}  // namespace
}  // namespace Kelmo
