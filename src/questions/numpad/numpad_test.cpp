#include "core/audio/audio_signals.h"
#include "questions/numpad/numpad.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class NumpadListener : public Object, public IMathGridChecker {
    DESCRIBED
public:
    void ProcessInput(const std::string& key) override { heard += key; }
    void Backspace() override { heard += "<"; }
    void CheckTheAnswer(bool calledFromWeb) override { heard += calledFromWeb ? "web" : "?"; }
    void OnSound() { heard += "*"; }

    std::string heard;
};
DESCRIBE(NumpadListener, on<&T::OnSound>(AudioSignals::cmd_Sfx_AudioEvent_Play))

class Numpad : public testing::Test {
protected:
    Numpad() {
        app.graph.Provide<IAudioDownloader>(Make<TestCache>(), "Questions");
        app.bus->Register(*listener);
        pad = app.Open("numpad")->Get<NumpadManager>();
    }

    TestApp app;
    const Ref<NumpadListener> listener = Make<NumpadListener>();
    Ref<NumpadManager> pad;
};

TEST_F(Numpad, KeysActAsTheFingerComesDown) {
    app.Tap("key_1");
    pad->mathGridChecker = listener;
    for (const char* key : {"key_7", "key_0", "key_backspace"}) app.Tap(key);
    app.Press("key_check");
    EXPECT_EQ(listener->heard, "70<?");
}

TEST_F(Numpad, LivesPopInAndOnlyALostOnePopsOut) {
    app.bus->Publish(NumpadManager::cmd_Set_Numpad_Audio, std::string("question.ogg"));
    app.bus->Publish(NumpadManager::cmd_Numpad_Initialize);
    app.bus->Publish(NumpadManager::cmd_Numpad_Animate_Lives);
    app.Step(30);
    EXPECT_EQ(listener->heard, "**");
    app.Step(45);
    EXPECT_EQ(listener->heard, "***");

    const auto popped = [&](int lives) {
        app.bus->Publish(NumpadManager::cmd_Numpad_Set_Lives, lives);
        app.Step(5);
        std::string found;
        for (const char* life : {"life_1", "life_2", "life_3"}) found += app.Find(life)->scale.x > 1 ? "!" : ".";
        app.Step(20);
        return found;
    };
    EXPECT_EQ(popped(2), "..!");
    EXPECT_EQ(popped(2), "...");
    app.SavePicture("numpad");

    app.bus->Publish(NumpadManager::cmd_Set_Numpad_Audio, std::string());
    app.bus->Publish(NumpadManager::cmd_Numpad_Initialize);
    EXPECT_EQ(popped(0), "...");
    EXPECT_FALSE(app.Sees("speaker"));
}

}  // namespace
}  // namespace Kelmo
