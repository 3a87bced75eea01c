#include "core/smart_logger.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class User : public Object {
    DESCRIBED
};
DESCRIBE(User)

class Child : public User {
    DESCRIBED
};
DESCRIBE(Child, extends<User>())

class Listener : public Object {
    DESCRIBED
public:
    explicit Listener(std::string name) : name(std::move(name)) {}

    void OnCall() { Do("called"); }
    void OnUser(const Ref<User>& user) {
        Do(user ? user->Class().name.ends_with("Child") ? "child" : "user" : "nobody");
    }
    void OnPoints(int points) { Do(std::to_string(points)); }
    void OnVolume(float volume) { Do(std::to_string(volume).substr(0, 3)); }

    std::function<void()> then;  // once

    static std::string TakeStory() { return std::exchange(story, {}); }

private:
    void Do(const std::string& what) {
        story += " " + name + ":" + what;
        if (const auto now = std::exchange(then, nullptr)) now();
    }

    static inline std::string story;
    std::string name;
};
DESCRIBE(Listener,
    on<&T::OnUser>("model://current/user"),
    on<&T::OnCall>("cmd://call", "cmd://call/again"),
    on<&T::OnPoints>("cmd://points"),
    on<&T::OnVolume>("cmd://volume"))

// Hears nothing: the handlers are its base class's.
class Heir : public Listener {
    DESCRIBED
    using Listener::Listener;
};
DESCRIBE(Heir, extends<Listener>())

class BusTest : public testing::Test {
protected:
    BusTest() {
        Listener::TakeStory();
        for (const Ref<Listener>& listener : {a, b, c}) bus.Register(*listener);
    }

    std::string StoryOf(const std::string& command, const Payload& payload = {}) {
        bus.Publish(command, payload);
        return Listener::TakeStory();
    }

    TestApp app;
    Bus& bus = *app.bus;
    Ref<Listener> a = Make<Listener>("a"), b = Make<Listener>("b"), c = Make<Listener>("c");
};

TEST_F(BusTest, CallsHandlersInTheOrderOfRegistration) {
    bus.Register(*a);
    bus.Register(*Make<Heir>("heir"));
    EXPECT_EQ(StoryOf("cmd://call", 5), " a:called b:called c:called");
    bus.UnRegister(*a);
    EXPECT_EQ(StoryOf("cmd://call/again"), " b:called c:called");
    b->then = [&] { bus.Publish("cmd://call"); };
    EXPECT_EQ(StoryOf("cmd://call"), " b:called b:called c:called c:called");
}

TEST_F(BusTest, WalksTheListAsItIsAtEachStep) {
    a->then = [&] { bus.UnRegister(*a); };
    EXPECT_EQ(StoryOf("cmd://call"), " a:called c:called") << "b moves to the place that has just been served";
    EXPECT_EQ(StoryOf("cmd://call"), " b:called c:called");
    b->then = [&] { bus.Register(*a); };
    EXPECT_EQ(StoryOf("cmd://call"), " b:called c:called a:called");
    b->then = [&] { c = nullptr; };
    EXPECT_EQ(StoryOf("cmd://call"), " b:called a:called");
}

TEST_F(BusTest, KeepsModelsForThoseWhoComeLater) {
    bus.Publish("model://current/user", Make<Child>());
    Listener::TakeStory();
    bus.UnRegister(*a);
    bus.Register(*a);
    EXPECT_EQ(Listener::TakeStory(), " a:child");
    bus.Publish("model://current/user");
    Listener::TakeStory();
    bus.UnRegister(*a);
    a->then = [&] { bus.UnRegister(*a); };
    bus.Register(*a);
    EXPECT_EQ(Listener::TakeStory(), " a:nobody");
    EXPECT_EQ(StoryOf("cmd://call"), " b:called c:called") << "a has left while it was being registered";
}

TEST_F(BusTest, FitsPayloadsToHandlers) {
    bus.UnRegister(*b);
    bus.UnRegister(*c);
    EXPECT_EQ(StoryOf("cmd://points"), " a:0");
    EXPECT_EQ(StoryOf("cmd://points", std::size_t{7}), " a:7");
    EXPECT_EQ(StoryOf("cmd://volume", 1), " a:1.0");
    EXPECT_EQ(StoryOf("cmd://volume", 0.5), " a:0.5");
    try {
        bus.Publish("cmd://points", "many");
        FAIL();
    } catch (const std::invalid_argument& error) {
        EXPECT_STREQ(error.what(), "Kelmo.(anonymous namespace).Listener.OnPoints: "
                                   "payload is std.basic_string<char>, not int");
    }
}

TEST_F(BusTest, DelaysUntilTheEndOfTheFrame) {
    const Ref<Listener> d = Make<Listener>("d");
    bus.DelayedPublish("cmd://points", 3);
    bus.DelayedPublish("cmd://points", 4);
    bus.DelayedRegister(*d);
    EXPECT_EQ(Listener::TakeStory(), "");
    app.Step();
    EXPECT_EQ(Listener::TakeStory(), " a:3 b:3 c:3 a:4 b:4 c:4");
    EXPECT_EQ(StoryOf("cmd://call"), " a:called b:called c:called d:called");
}

// Its last payload knows the bus; the end of the test tells whether both can go.
class Account : public Object {
    DESCRIBED
public:
    explicit Account(const Ref<Bus>& bus) : bus(bus) {}
    const Ref<Bus> bus;
};
DESCRIBE(Account)

TEST_F(BusTest, LetsGoOfItsPayloadsWithTheGraph) { bus.Publish("model://account", Make<Account>(app.bus)); }

TEST_F(BusTest, LogsNoSecrets) {
    bus.Publish("model://fcm-token", "key-to-an-account");
    bus.Publish("cmd://keyboard/CharacterKey", "p");
    bus.Publish("cmd://nobody", Make<User>());
    EXPECT_EQ(SmartLogger::GetLogger<Bus>().GetLastMessages(),
              "Debug: Publish: model://fcm-token (secret)\n"
              "Debug: Publish: cmd://keyboard/CharacterKey (secret)\n"
              "Info: No active subscriber(s) for command 'cmd://keyboard/CharacterKey'\n"
              "Debug: Publish: cmd://nobody Kelmo.(anonymous namespace).User\n"
              "Info: No active subscriber(s) for command 'cmd://nobody'\n");
}

}  // namespace
}  // namespace Kelmo
