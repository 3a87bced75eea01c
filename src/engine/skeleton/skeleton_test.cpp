/*
 * Checks skeletons against recorded poses, the exact order in which a queue tells its listeners of
 * things, drawing with a follower, the refusal of broken files, and the loading of each skeleton
 * in the app's folder. Most tests move a graphic on by hand with chosen times, so that the results
 * do not depend on a clock.
 */
#include "engine/files/files.h"
#include "engine/skeleton/bone_follower.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string SkeletonFile(const std::string& name) {
    return ReadFile(SOURCE_FOLDER "/assets/art/skeletons/" + name).value();
}

// Writes down what a graphic tells.
void Overhear(SkeletonGraphic& graphic, std::string& heard) {
    // An event is written as "!Land ", a completed round as "Idle " and an end as "/Idle ", so one
    // string shows their order. The string is held by reference and must outlive the listeners.
    graphic.fired.Add(graphic, [&](const SkeletonEvent& event) { heard += "!" + event.name + " "; });
    graphic.completed.Add(graphic, [&](const Playback& playback) { heard += playback.name + " "; });
    graphic.ended.Add(graphic, [&](const Playback& playback) { heard += "/" + playback.name + " "; });
}

TEST(Skeleton, TakesTheGoldenPoses) {
    TestApp app;
    for (const Json& golden : Json::parse(*ReadFile(SOURCE_FOLDER "/src/engine/skeleton/golden_poses.json"))) {
        SCOPED_TRACE(ValueAt<std::string>(golden, "animation"));
        SkeletonGraphic& graphic = app.stage.Root().AddChild("figure").Add<SkeletonGraphic>();
        graphic.asset = app.stage.Shared<Skeletons>().Find(golden["skeleton"]);
        graphic.initialSkin = golden["skin"];
        graphic.startingAnimation = golden["animation"];
        // Needed after the fields are set, since they count only from here on. The listener below
        // still hears events at time 0, because those fire with the first update.
        graphic.Initialize();
        Json events = Json::array(), regions = Json::array();
        graphic.fired.Add(graphic, [&](const SkeletonEvent& event) { events.push_back(event.name); });
        // Goes to the recorded time in one leap, so the events on the way must all fire within
        // this single update.
        graphic.Update(golden["time"]);

        for (const auto& [name, matrix] : golden["bones"].items()) {
            const auto& [right, up, forward, origin] = graphic.FindBone(name)->toSkeleton;
            // The order of the recorded matrix: the x and y of the right axis, of the up axis and
            // of the origin.
            const float found[] = {right.x, right.y, up.x, up.y, origin.x, origin.y};
            for (std::size_t i = 0; i < 6; ++i) EXPECT_NEAR(found[i], matrix[i], 0.01) << name;
        }
        for (const Skeleton::Slot& slot : graphic.Posed()->slots)
            if (const auto* const shown = graphic.Posed()->ShownIn(slot)) {
                // The recorded alphas cover only slots that show something, so the number of
                // regions found so far is the index of this one.
                EXPECT_NEAR(slot.color.a, golden["alphas"].at(regions.size()), 0.01);
                regions.push_back(shown->region);
            }
        // Compares whole lists, which also catches a region too many, too few or out of order.
        EXPECT_EQ(regions, golden["regions"]);
        EXPECT_EQ(events, golden["events"]);
    }
}

TEST(Skeleton, PlaysItsQueueAndNeverHangsOnAMissingAnimation) {
    TestApp app;
    SkeletonGraphic& boss = *app.OpenText("boss:\n    SkeletonGraphic asset=default-monster")->Get<SkeletonGraphic>();
    std::string heard;
    Overhear(boss, heard);
    const auto after = [&](float seconds) {
        boss.Update(seconds);
        // Hands over what was heard and empties it, so each expectation sees only its own update.
        return std::exchange(heard, {});
    };
    const float idle = boss.SecondsOf("Idle");

    boss.SetAnimation("Hide");
    boss.AddAnimation("EntryDrop", Plays::Once, 5).fired.Add(boss, [&](const SkeletonEvent&) { heard += "shake "; });
    boss.AddAnimation("Juggle", Plays::InALoop);
    boss.AddAnimation("Idle", Plays::InALoop);
    // Hide has completed but not ended: it keeps its last pose until EntryDrop is due, 5 s after
    // Hide began.
    EXPECT_EQ(after(4.9f), "Hide ");
    // The listener of the playback itself comes before that of the graphic, hence "shake" before
    // "!Land". Juggle is missing, takes no time and makes way for Idle within the same update,
    // though it was added as a loop.
    EXPECT_EQ(after(0.1f + boss.SecondsOf("EntryDrop")), "/Hide shake !Land EntryDrop /EntryDrop Juggle /Juggle ");
    EXPECT_EQ(after(2.5f * idle), "Idle Idle ");
    boss.AddAnimation("Poke");
    // Idle now stands at 2.9 rounds, and Poke is due at 3.
    EXPECT_EQ(after(0.4f * idle), "") << "a loop finishes its round";
    // Poke completes but does not end, as nothing waits to take its place.
    EXPECT_EQ(after(100), "Idle /Idle Poke ");

    boss.SetAnimation("Juggle");
    // The end of Poke was already told when Juggle was set; the update by 0 is enough for the
    // missing animation to complete and end.
    EXPECT_EQ(after(0), "/Poke Juggle /Juggle ");
    boss.AddAnimation("Poke", Plays::Once, 1).completed.Add(boss, [&] { boss.SetAnimation("Sad"); });
    boss.AddAnimation("Idle");
    // The delay of 1 s is still being counted, and nobody hears of that.
    EXPECT_EQ(after(0.9f), "");
    // The listener of Poke sets Sad while the completion is being told, so the graphic hears of
    // the end before it hears of the completion. Idle, which waited, is gone.
    EXPECT_EQ(after(100), "/Poke Poke ");
    EXPECT_EQ(after(100), "Sad ") << "a listener has replaced the queue";
}

TEST(Skeleton, IsDrawnAtItsScaleAndCarriesFollowers) {
    TestApp app;
    const Ref<Node> screen = app.OpenText(R"(winner: position=0,-400
    SkeletonGraphic startingAnimation=SmirkDanceCycle
    avatar:
        BoneFollower boneName=avatar followsScale=true)");
    SkeletonGraphic& winner = *screen->Get<SkeletonGraphic>();
    const auto picture = Make<Sprite>(Artwork(SkeletonFile("splash-winner.png")));
    winner.asset = app.stage.Shared<Skeletons>().Build("downloaded", picture, SkeletonFile("splash-winner.atlas"),
                                                       SkeletonFile("splash-winner.json"), 0.02f);
    winner.Initialize();
    // Must follow Initialize, which sets the scale anew.
    winner.Posed()->scale.x *= -1;
    app.Step();
    const Node& avatar = *app.Find("avatar");
    // The node lies at y -400, so the follower should be found that much below the bone's place in
    // the skeleton.
    EXPECT_NEAR(avatar.StagePosition().y, winner.FindBone("avatar")->toSkeleton.origin.y - 400, 0.01);
    EXPECT_NEAR(avatar.scale.x, 2, 0.3);
    EXPECT_GT(avatar.Up().y, 0.9) << "upright, though the skeleton is mirrored";

    const Bitmap shown = app.Picture();
    winner.showsParts = false;
    // The pictures can differ only if the parts were drawn the first time.
    EXPECT_NE(shown.bytes, app.Picture().bytes);
}

TEST(Skeleton, ThatIsBrokenGivesWayToTheDefault) {
    struct Case {
        std::string good, bad, reason;
    };
    // Each case puts one flaw into otherwise good files and names the reason expected. The 200,000
    // nested brackets show that deep nesting ends in a plain refusal instead of overflowing the
    // stack.
    const Case cases[] = {
        {"\"animations\"", "", "it is cut short, or no JSON"},
        {"\"format\":1", "\"format\":2", "its format is unknown"},
        {"\"format\":1", "\"format\":" + std::string(200'000, '[') + std::string(200'000, ']'),
         "its format is unknown"},
        {"\"parent\":\"root\"", "\"parent\":\"pupil\"", "there is no earlier bone pupil"},
        {"\"bone\":\"iris\"", "\"bone\":\"tail\"", "there is no bone tail"},
        {"\"bone\":\"iris\"", "\"bone\":7", "type must be string, but is number"},
        {"\"width\":480", "\"width\":1e300", "a number is too large"},
        {"[0.15,[-44,0]", "[9,[-44,0]", "keys are out of order"},
        {"[0.15,[-44,0]", "[0.15,[-44]", "array index 1 is out of range"},
        {"\"length\":1.5", "\"length\":-1", "an animation has a negative length"},
        {"size 1024", "size 2000000000", "the atlas has an impossible size"},
        {"region iris 362", "region iris 962", "the region iris does not lie in the picture"},
        {"region brow", "regio", "the atlas has no region brow"},
    };
    TestApp app;
    Skeletons& skeletons = app.stage.Shared<Skeletons>();
    const Ref<SkeletonAsset> fallback = skeletons.Find("default-monster");
    for (const auto& [good, bad, reason] : cases) {
        std::string json = SkeletonFile("reel-eye.json"), atlas = SkeletonFile("reel-eye.atlas");
        // Atlas lines are told from JSON by the word they begin with.
        std::string& text = good.starts_with("size") || good.starts_with("region") ? atlas : json;
        // Throws if the good text is no longer in the file, so a case cannot quietly stop testing
        // anything.
        text.replace(text.find(good), good.size(), bad);
        EXPECT_EQ(skeletons.Build("eye", fallback->picture, atlas, json), fallback);
        EXPECT_EQ(app.TakeErrors(), "the skeleton eye cannot be read: " + reason + "\n");
    }
}

TEST(Skeleton, AllOfTheAppCanBeRead) {
    TestApp app({2400, 2400});
    int place = 0;
    for (const auto& file : std::filesystem::directory_iterator(app.stage.Shared<Skeletons>().folder)) {
        if (file.path().extension() != ".atlas") continue;
        Node& node = app.stage.Root().AddChild("figure");
        // Five to a row, 480 apart: number 7 is in column 2 of row 1, at x 0 and y -384.
        node.position = Vec2{place % 5 - 2.0f, place / 5 - 1.8f} * 480;
        node.scale = {0.5f, 0.5f, 1};
        ++place;
        SkeletonGraphic& graphic = node.Add<SkeletonGraphic>();
        // The file name without its extension is the name of the skeleton.
        graphic.asset = app.stage.Shared<Skeletons>().Find(file.path().stem());
        graphic.initialSkin = "Boss";
        graphic.Initialize();
        // Catches a skeleton that was found but has nothing to play.
        EXPECT_FALSE(graphic.asset->data.animations.empty());
    }
    app.Step();
    app.SavePicture("skeletons");
}

}  // namespace
}  // namespace Kelmo
