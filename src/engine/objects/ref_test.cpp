#include "engine/objects/describe.h"
#include "engine/objects/event.h"

#include <gtest/gtest.h>

namespace Engine {
namespace {

// Two of these that know each other keep each other alive.
class Partner : public Object {
    DESCRIBED
public:
    Ref<Partner> other;
    int points = 0;
};
DESCRIBE(Partner, inject<&T::other>())

TEST(Ref, ReadsAsNullOnceTheTargetIsDestroyed) {
    const int alive = RefTarget::alive;
    Ref<Partner> one = Make<Partner>();
    const Ref<Partner> same = one;
    const Weak<Partner> weak = one;
    one->other = Make<Partner>();
    one->other->other = one;
    one->points = 7;
    one->ReleaseFields();
    one.Destroy();
    EXPECT_EQ(same, nullptr);
    EXPECT_EQ(weak.Lock(), nullptr);
    EXPECT_THROW(same->points = 1, std::logic_error);
    EXPECT_EQ(same.Remains()->points, 7);
    EXPECT_EQ(RefTarget::alive, alive + 1) << "the memory stays while somebody refers to it";
}

// Tells of itself before it is there, and while it goes.
class Gossip : public Object {
    DESCRIBED
public:
    explicit Gossip(Ref<Gossip>& known, bool fails = false) : known(known) {
        known = *this;
        if (fails) throw std::logic_error("not today");
    }
    ~Gossip() override { known = *this; }

    Ref<Gossip>& known;
};
DESCRIBE(Gossip)

TEST(Ref, ToWhatHasNeverBeenWholeOrIsGoingReadsAsNull) {
    const int alive = RefTarget::alive;
    Ref<Gossip> known;
    EXPECT_THROW(Make<Gossip>(known, true), std::logic_error);
    EXPECT_EQ(known, nullptr);

    Make<Gossip>(known);
    const Weak<Gossip> weak = std::exchange(known, nullptr);  // its destructor puts it back
    EXPECT_EQ(weak.Get(), nullptr);
    EXPECT_EQ(known, nullptr);
    known = nullptr;
    EXPECT_EQ(RefTarget::alive, alive);
}

TEST(Event, CallsThoseWhoListenedWhenItBegan) {
    std::string story;
    Event<int> scored;
    Ref<Partner> gone = Make<Partner>();
    const Ref<Partner> one = Make<Partner>(), two = Make<Partner>();
    scored.Add(*gone, [&](int) { story += "gone "; });
    scored.Add(*one, [&](int points) {
        story += "one:" + std::to_string(points) + " ";
        scored.Remove(*two);
        scored.Add(*one, [&](int) { story += "late "; });
    });
    scored.Add(*two, [&](int) { story += "two "; });
    gone = nullptr;
    scored(7);
    EXPECT_EQ(std::exchange(story, ""), "one:7 two ");
    scored(8);
    EXPECT_EQ(story, "one:8 late ");
}

}  // namespace
}  // namespace Engine
