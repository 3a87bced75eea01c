#include "engine/files/files.h"
#include "net/assets/audio_request_manager.h"
#include "net/assets/batch.h"
#include "net/assets/plain_downloaders.h"
#include "net/assets/queued_executor.h"
#include "net/assets/sprite_request_manager.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct AssetsTest : testing::Test {
    OnlineApp app;
    std::string said;
};

TEST_F(AssetsTest, ABatchCompletesOnceAfterItsLastItem) {
    const auto done = [this] { said += "done "; };
    Make<Batch>(std::vector<std::string>{"", ""}, done);
    EXPECT_EQ(said, "done ");
    const auto batch = Make<Batch>(std::vector<std::string>{"a", "", "b"}, done);
    batch->OnItemFinished(false);
    EXPECT_EQ(said, "done ");
    batch->OnItemFinished(true);
    batch->OnItemFinished(true);
    EXPECT_EQ(said, "done done ");
    EXPECT_FALSE(batch->isCompletedWithoutErrors);
}

static Routine Load(std::string& said, std::string name) {
    said += name;
    co_await NextFrame();
    said += ". ";
}

TEST_F(AssetsTest, QueuedRoutinesRunOneByOneAndAFlushForgetsTheRest) {
    const auto executor = Make<QueuedExecutor>(app.graph.Get<IRoutineManager>());
    for (const char* name : {"a", "b", "c"}) executor->AddToQueue([this, name] { return Load(said, name); });
    app.Step();
    EXPECT_EQ(said, "a. b");
    executor->Flush();
    app.Step(3);
    EXPECT_EQ(said, "a. b. ");
    executor->AddToQueue([this] { return Load(said, "d"); });
    EXPECT_EQ(said, "a. b. d");
}

static Routine Fail() {
    co_await NextFrame();
    throw std::runtime_error("one of those who wait");
}

TEST_F(AssetsTest, ARoutineThatThrowsLeavesTheOthersTheirTurn) {
    const auto executor = Make<QueuedExecutor>(app.graph.Get<IRoutineManager>());
    executor->AddToQueue(Fail);
    executor->AddToQueue([this] { return Load(said, "a"); });
    app.Step(5);
    EXPECT_EQ(said, "a. ");
    EXPECT_NE(app.TakeErrors().find("one of those who wait"), std::string::npos);
}

TEST_F(AssetsTest, PicturesComeDecodedAndErrorPagesAreNone) {
    const Ref<SpriteRequestManager> sprites = app.graph.Get<SpriteRequestManager>();
    const auto say = [this](const std::string& url, int code, const Ref<Sprite>& sprite) {
        said += std::to_string(code) + (sprite && sprite->name == url ? "sprite " : "none ");
    };
    const std::string picture = app.backend.Address() + "/art/avatars/amina.svg";
    sprites->GET(picture, say);
    app.Until([&] { return !said.empty(); }, 10);
    app.backend.Misbehave(
        {.path = "/art/avatars/amina.svg", .kind = Backend::Fault::Kind::Answer, .status = 200, .body = "no picture"});
    sprites->GET(picture, say);
    sprites->GET(app.backend.Address() + "/art/avatars/nobody.svg", say);
    app.Step(5);
    sprites->GET(picture, say);
    sprites->Flush();
    app.Step(5);
    EXPECT_EQ(said, "200sprite 404none 200none ");
    EXPECT_NE(app.TakeErrors().find(picture + " cannot be read"), std::string::npos);
}

TEST_F(AssetsTest, AFlushDropsWhatIsBeingDownloadedAndLeavesTheRest) {
    const Ref<SpriteRequestManager> sprites = app.graph.Get<SpriteRequestManager>();
    const auto get = [&](int count) {
        for (int i = 0; i < count; ++i)
            sprites->GET(
                app.backend.Address() + "/art/avatars/amina.svg",
                [this](const std::string&, int code, const Ref<Sprite>&) { said += std::to_string(code) + " "; });
    };
    get(7);
    sprites->Flush();
    app.Step(20);
    EXPECT_EQ(said, "200 200 ") << "five are under way at a time";

    said.clear();
    app.network->gone = true;
    get(1);
    app.Step(5);
    sprites->Flush();  // between two attempts
    app.network->gone = false;
    app.Until([&] { return !said.empty(); }, 5 * 60);
    EXPECT_EQ(said, "200 ");
}

TEST_F(AssetsTest, SoundsComeWithTheirFile) {
    const std::string file = ReadFile(SOURCE_FOLDER "/src/engine/sound/tone.ogg").value();
    const auto say = [&](const std::string&, int code, const Ref<AudioClip>& clip) {
        said += std::to_string(code) + (clip && clip->File() == file ? "sound " : "none ");
    };
    app.backend.Misbehave({.kind = Backend::Fault::Kind::Answer, .status = 200, .body = file});
    for (int i = 0; i < 2; ++i) {
        app.graph.Get<AudioRequestManager>()->GET(app.backend.Address() + "/nothing.ogg", say);
        app.Step(5);
    }
    EXPECT_EQ(said, "200sound 404none ");
}

TEST_F(AssetsTest, WithoutCachesPicturesAndSoundsComeFromTheNetworkEachTime) {
    auto& images = app.stage.Root().Add<ImageDownloader>();
    auto& sounds = app.stage.Root().Add<AudioDownloader>();
    const auto say = [this](const std::string& url, const auto& asset) {
        said += url.substr(url.rfind('/') + 1) + (asset ? " " : ":none ");
    };
    const std::string folder = app.backend.Address() + "/art/avatars/";
    for (const char* name : {"amina.svg", "amina.svg", "nobody.svg"}) images.GetImage(folder + name, nullptr, say);
    sounds.GetAudioClip(folder + "nobody.ogg", nullptr, say);
    app.Until([&] { return std::ranges::count(said, ' ') == 4; }, 10);
    EXPECT_EQ(app.network->sent.size(), 4u);
    EXPECT_NE(said.find("amina.svg amina.svg"), std::string::npos) << said;
    EXPECT_EQ(std::ranges::count(app.TakeErrors(), '\n'), 2);
    EXPECT_THROW(images.Flush(), std::logic_error);
}

}  // namespace
}  // namespace Kelmo
