#include "core/timeline_manager.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Timelines : public testing::Test {
protected:
    Timelines() { app.Step(20); }  // the ticks 0 to 9

    ITimelineManager::Callback Tell(const std::string& what) {
        return [this, what] { story += what; };
    }
    std::string During(int frames) {
        app.Step(frames);
        return std::exchange(story, {});
    }

    TestApp app;
    TimelineManager& manager = app.stage.Root().Add<TimelineManager>();
    Ref<ITimelineManager> timeline = app.graph.Get<ITimelineManager>();
    std::string story;
};

TEST_F(Timelines, TickEverySecondFrame) {
    timeline->Add({Tell("a"), Tell("b"), nullptr, Tell("c")}, 5, 2);
    timeline->Add(Tell("2"), 2);
    timeline->Add(Tell("0"), 0);
    const std::pair<int, const char*> expected[] = {{1, "0"}, {3, ""},  {1, "a2"}, {9, ""},
                                                    {1, "b"}, {19, ""}, {1, "c"}};
    for (const auto& [frames, story] : expected) EXPECT_EQ(During(frames), story);
}

TEST_F(Timelines, AppendAfterAllThatWaits) {
    timeline->Add(Tell("a"), 10);
    timeline->Append(Tell("b"), 3);
    timeline->Delay(20);
    timeline->Add(Tell("c"), "-10");
    timeline->Add(Tell("never"), -5);
    timeline->Append(Tell("d"), 1);
    EXPECT_EQ(During(2 * 10), "");
    EXPECT_EQ(During(2 * 3), "ac") << "c is due 10 ticks before the end of the delay";
    EXPECT_EQ(During(2 * 7), "b");
    EXPECT_EQ(During(2 * 2), "d");
    timeline->Append(Tell("e"), 0);
    EXPECT_EQ(During(2), "e") << "nothing else was waiting";
    timeline->Add(Tell("f"), "+1");
    timeline->Add(Tell("g"), "1 or so");
    EXPECT_EQ(During(2), "");
    EXPECT_EQ(During(2), "fg") << "what is no number counts as 0";
}

TEST_F(Timelines, CallbacksMayAddFailAndClear) {
    timeline->Add([&] { timeline->Add(Tell("b"), 0); }, 0);
    timeline->Add([&] { throw std::runtime_error("no"); }, 0);
    timeline->Add(Tell("a"), 0);
    EXPECT_EQ(During(2), "ab") << "in the same tick";

    timeline->Add(Tell("c"), 1);
    timeline->Add([&] { timeline->Clear(); }, 0);
    EXPECT_EQ(During(8), "");
    timeline->Add(Tell("d"), 0);
    manager.Stop();
    EXPECT_EQ(During(8), "");
    timeline->Delay(0);
    EXPECT_EQ(During(2), "d") << "it goes on when something is added";
}

}  // namespace
}  // namespace Kelmo
