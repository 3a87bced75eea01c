#include "engine/scene/geometry.h"
#include "engine/time/jobs.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

struct Crate : RefTarget {
    float Height() const { return height; }
    void SetHeight(float value) { height = value; }

    Vec2 place;
    Rect lid;
    Anchors anchors;
    float angle = 0;
    int count = 0;

private:
    float height = 0;
};

class Time : public testing::Test {
protected:
    Sequence& Animate() { return jobs.Animate(this); }
    void Pass(double seconds) {
        for (int frames = std::lround(seconds * 50); frames > 0; --frames) {
            clock.Advance(1 / 50.0f);
            jobs.Advance();
            jobs.EndFrame();
        }
    }
    std::function<void()> Tell(std::string what) {
        return [this, what] { story += what; };
    }

    Clock clock;
    Jobs jobs{clock};
    const Ref<Crate> box = Make<Crate>();
    std::string story;
};

TEST(Ease, LeadsFromStartToEnd) {
    for (const std::string shape : {"quad", "cubic", "quart", "quint", "sine", "expo", "back", "elastic", "bounce"}) {
        const Ease in = ease::Find("in-" + shape), out = ease::Find("out-" + shape);
        const Ease inOut = ease::Find("in-out-" + shape);
        for (const Ease& ease : {in, out, inOut}) {
            EXPECT_NEAR(ease(0), 0, 1e-3) << shape;
            EXPECT_NEAR(ease(1), 1, 1e-3) << shape;
        }
        EXPECT_NEAR(in(0.3f), 1 - out(0.7f), 1e-5) << shape;
        EXPECT_NEAR(inOut(0.5f), 0.5f, 1e-3) << shape;
        EXPECT_LT(in(0.5f), 0.3f) << shape << " is slow at first";
    }
    EXPECT_NEAR(ease::OutQuad(0.5f), 0.75f, 1e-5);
    EXPECT_NEAR(ease::OutBackBy(3.5f)(0.5f), 1.3125f, 1e-5);
}

TEST(Ease, FollowsAFreeCurve) {
    const Ease curve = ease::Find("0:0 0.5:1.2 1:1");
    EXPECT_FLOAT_EQ(curve(0.5f), 1.2f);
    EXPECT_FLOAT_EQ(curve(1), 1);
    for (float t = 0; t <= 1; t += 0.01f) EXPECT_LE(curve(t), 1.2f) << t;
    for (const char* wrong : {"out-bakc", "", "0:0", "0:0 1", "0:0 1:1 0.5:2", "0:0, 1:1"})
        EXPECT_FALSE(ease::Find(wrong)) << wrong;
}

TEST_F(Time, TweensChangeAllKindsOfValues) {
    box->angle = 10;
    Animate()
        .Append(To<&Crate::place>(*box, {10, 20}, 1, ease::Linear))
        .Join(To<&Crate::lid>(*box, {{0, 4}, {8, 12}}, 1, ease::Linear))
        .Join(To<&Crate::anchors>(*box, {{0, 0}, {1, 1}}, 1, ease::Linear))
        .Join(To<&Crate::count>(*box, 7, 1, ease::Linear))
        .Join(To<&Crate::Height, &Crate::SetHeight>(*box, 4, 1))
        .Join(FromTo(1, 3, 1, [this](int step) { story = std::to_string(step); }));
    Pass(0.5);
    EXPECT_NEAR(box->place.x, 5, 0.01);
    EXPECT_NEAR(box->place.y, 10, 0.01);
    EXPECT_NEAR(box->lid.max.y, 6, 0.01);
    EXPECT_NEAR(box->anchors.min.x, 0.25, 0.01);
    EXPECT_EQ(box->count, 4) << "3.5 goes to the even side";
    EXPECT_NEAR(box->Height(), 3, 0.01) << "out-quad, when no ease is named";
    Pass(0.5);
    EXPECT_EQ(box->place, (Vec2{10, 20}));
    EXPECT_EQ(box->count, 7);
    EXPECT_EQ(story, "3");

    Animate().Append(By<&Crate::angle>(*box, -390, 1)).Join(By<&Crate::place, &Vec2::x>(*box, 5, 1));
    Pass(1);
    EXPECT_FLOAT_EQ(box->angle, -380);
    EXPECT_EQ(box->place, (Vec2{15, 20}));
}

TEST_F(Time, PunchShakeAndJumpEndWhereTheyBegan) {
    const std::pair<Tween, Vec2> cases[] = {
        {Punch<&Crate::place>(*box, {0, 10}, 0.4f, 0, 0), {0, 10}},
        {Shake<&Crate::place>(*box, {10, 0}, 0.4f), {10, 0}},
        {JumpBy<&Crate::place>(*box, {}, 10, 0.4f), {0, 10}},
    };
    for (const auto& [tween, strength] : cases) {
        Vec2 low, high;
        Animate().Append(tween);
        for (int frame = 0; frame < 20; ++frame) {
            Pass(0.02);
            low = {std::min(low.x, box->place.x), std::min(low.y, box->place.y)};
            high = {std::max(high.x, box->place.x), std::max(high.y, box->place.y)};
        }
        EXPECT_NEAR(high.x, strength.x, strength.x * 0.4);
        EXPECT_NEAR(high.y, strength.y, 0.5);
        EXPECT_LE(std::abs(low.y), 0.01f) << "neither jumps nor this punch go below";
        EXPECT_NEAR(box->place.Length(), 0, 1e-4);
    }
}

TEST_F(Time, PlaysStepsInTheirOrder) {
    Animate()
        .Append(Tell("b"))
        .Append(To<&Crate::count>(*box, 1, 1))
        .Join(Tell("c"))
        .Call(Tell("f"))
        .Insert(0.5f, Tell("d"))
        .Append(Animate().Wait(0.4f).Call(Tell("h")).Insert(0.2f, Tell("g")).WhenDone(Tell("i")))
        .Join(Tween(Tell("e")).Delay(-0.3f))
        .Prepend(Tell("a"))
        .Delay(0.2f)
        .WhenDone(Tell("j"));
    EXPECT_EQ(story, "") << "nothing inside the call";
    const std::pair<double, const char*> expected[] = {
        {0.18, ""},      {0.02, "abc"},    {0.5, "abcd"},      {0.2, "abcde"},
        {0.3, "abcdef"}, {0.2, "abcdefg"}, {0.2, "abcdefghij"}};
    for (const auto& [seconds, sofar] : expected) {
        Pass(seconds);
        EXPECT_EQ(story, sofar);
    }
}

TEST_F(Time, Repeats) {
    const auto play = [this](int times, Loop loop, double seconds) {
        box->place = {};
        story.clear();
        const Ref<Sequence> sequence = Animate()
            .Append(To<&Crate::place, &Vec2::x>(*box, 10, 1, ease::Linear))
            .Call(Tell("."))
            .Repeat(times, loop);
        Pass(seconds);
        if (sequence) sequence->Stop();
        return std::lround(box->place.x * 10);
    };
    EXPECT_EQ(play(endless, Loop::Restart, 2.5), 50);
    EXPECT_EQ(story, "..");
    EXPECT_EQ(play(endless, Loop::BackAndForth, 1.2), 80);
    EXPECT_EQ(play(endless, Loop::BackAndForth, 2.2), 20);
    EXPECT_EQ(play(endless, Loop::GoOn, 2.5), 250);
    EXPECT_EQ(play(3, Loop::Restart, 5), 100);
    EXPECT_EQ(story, "...");
    EXPECT_EQ(play(2, Loop::BackAndForth, 5), 0);

    // The parts of a sequence begin anew with it.
    Sequence& part = Animate().Call(Tell("a")).Wait(0.2f).Call(Tell("b")).Repeat(2);
    story.clear();
    Animate().Append(part).Repeat(2);
    Pass(1);
    EXPECT_EQ(story, "abababab");
}

TEST_F(Time, OneEaseLiesOverAWholeSequence) {
    Animate()
        .Append(To<&Crate::place, &Vec2::x>(*box, 10, 1, ease::Linear))
        .Append(To<&Crate::place, &Vec2::y>(*box, 10, 1, ease::Linear))
        .Eased(ease::InQuad);
    Pass(1);
    EXPECT_NEAR(box->place.x, 5, 0.01);
    Pass(1);
    EXPECT_EQ(box->place, (Vec2{10, 10}));
}

TEST_F(Time, CompletingMakesTheRemainingCallsInOrderAndOnce) {
    Ref<Sequence> sequence;
    const auto complete = [&] { sequence->Complete(); };
    sequence = Animate()
        .Append(To<&Crate::place>(*box, {10, 10}, 1))
        .Call(Tell("a"))
        .Append(Animate().Wait(0.1f).Call(complete).Call(Tell("b")).Wait(1).Call(Tell("c")))
        .Call([this] { box->place = {}; })
        .Call(complete)
        .Call(Tell("d"))
        .Repeat(2)
        .WhenDone(Tell("!"));
    Pass(1.2);
    EXPECT_EQ(story, "abcdabcd!") << "completed from inside one of its parts";
    EXPECT_EQ(box->place, Vec2()) << "what a call has set stays";
    EXPECT_FALSE(sequence);

    story.clear();
    sequence = Animate().Call(Tell("a")).Call([&] { sequence->Stop(); }).Call(Tell("b")).WhenDone(Tell("!"));
    Pass(0.1);
    EXPECT_EQ(story, "a") << "stopping makes no calls";

    sequence = Animate().Append(To<&Crate::count>(*box, 100, 1, ease::Linear)).Repeat(endless, Loop::BackAndForth);
    Pass(0.5);
    sequence->Complete();
    EXPECT_FALSE(sequence);
    EXPECT_EQ(box->count, 50) << "what never ends has no end to go to";
}

TEST_F(Time, ChangesSpeedAndPauses) {
    const Ref<Sequence> sequence = Animate().Append(To<&Crate::place, &Vec2::x>(*box, 100, 10, ease::Linear));
    Animate().Append(To<&Sequence::speed>(*sequence, 3, 1, ease::Linear));
    Pass(1);
    EXPECT_NEAR(box->place.x, 20, 0.5);
    sequence->paused = true;
    EXPECT_FALSE(sequence->IsPlaying());
    EXPECT_EQ(jobs.PlayingTweens(), 0);
    Pass(1);
    EXPECT_NEAR(box->place.x, 20, 0.5);
    sequence->paused = false;
    clock.scale = 0;
    Animate().Append(Animate().Append(To<&Crate::count>(*box, 5, 1))).InRealTime();
    EXPECT_EQ(jobs.PlayingTweens(), 2);
    Pass(1);
    EXPECT_NEAR(box->place.x, 20, 0.5);
    EXPECT_EQ(box->count, 5);
}

TEST_F(Time, JobsEndWithTheirOwners) {
    const int one = 0, other = 0, tag = 0;
    jobs.Animate(&one).Wait(0.5f).Call(Tell("a"));
    jobs.Animate(&one, EndsWhen::SwitchedOff).Wait(0.5f).Call(Tell("b"));
    jobs.Animate(&other).Wait(0.5f).Call(Tell("c")).Tagged(&tag);
    jobs.Animate(&other).Wait(0.5f).Call(Tell("d"));
    jobs.EndAllOf(&one, EndsWhen::SwitchedOff);
    jobs.CompleteTweens(&tag);
    EXPECT_EQ(story, "c");
    Pass(1);
    EXPECT_EQ(story, "cad");

    Animate().Append(jobs.Animate(&one).Wait(0.5f).Call(Tell("never"))).Call(Tell("e"));
    jobs.EndAllOf(&one);
    Pass(1);
    EXPECT_EQ(story, "cade") << "also as a part of another's sequence";
}

TEST_F(Time, RoutinesWait) {
    const auto waits = [](std::string& story, const bool& ready) -> Routine {
        story += "a";
        co_await Frames(2);
        story += "b";
        co_await Seconds(0.1f);
        story += "c";
        co_await RealSeconds(0.1f);
        story += "d";
        co_await Until([&ready] { return ready; });
        story += "e";
        co_await EndOfFrame();
        story += "f";
        co_await NextFrame();
        story += "never";
    };
    bool ready = false;
    clock.scale = 0.5f;
    const Ref<RoutineJob> routine = jobs.Start(this, waits(story, ready));
    const std::pair<double, const char*> expected[] = {{0, "a"},      {0.04, "ab"},  {0.18, "ab"},
                                                       {0.02, "abc"}, {0.1, "abcd"}, {1, "abcd"}};
    for (const auto& [seconds, sofar] : expected) {
        Pass(seconds);
        EXPECT_EQ(story, sofar);
    }
    ready = true;
    Pass(0.02);
    EXPECT_EQ(story, "abcdef");
    routine->Stop();
    EXPECT_FALSE(routine);
    Pass(0.1);
    EXPECT_EQ(story, "abcdef");
}

}  // namespace
}  // namespace Engine
