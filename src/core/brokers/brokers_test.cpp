#include "core/brokers/bus_brokers.h"
#include "engine/animation/animation.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class Radio : public Object {
    DESCRIBED
public:
    void OnIn() { story += "in "; }
    void OnClosed() { story += "closed "; }
    void OnSound(const std::string& name) { story += name + " "; }
    std::string TakeStory() { return std::exchange(story, {}); }

private:
    std::string story;
};
DESCRIBE(Radio, on<&T::OnIn>("anim://in"), on<&T::OnClosed>("cmd://closed"), on<&T::OnSound>("cmd://audio-sfx/play"))

class Brokers : public testing::Test {
protected:
    Brokers() {
        app.bus->Register(*radio);
        app.stage.Shared<Animations>().Add("door", R"(
open:
    StateTransitionBroker enterCommand=anim://in
    go shut when=Shut
shut:
    StateTransitionBroker enterCommand=anim://in exitCommand=
    call SendCommand "anim://in"
    call PlaySoundFX "sfx://door"
)");
    }

    TestApp app;
    Ref<Radio> radio = Make<Radio>();
};

TEST_F(Brokers, PublishWhatAnimationsSay) {
    const Ref<Node> node =
        app.OpenText("door:\n    Animator animation=door\n    ZeroQBroker commandMaps=anim://in:cmd://closed");
    EXPECT_EQ(radio->TakeStory(), "closed ");
    node->Get<Animator>()->SetTrigger("Shut");
    app.Step(2);
    EXPECT_EQ(radio->TakeStory(), "closed in sfx://door ");
}

TEST_F(Brokers, RefuseATableThatSaysTwoThings) {
    app.OpenText("door:\n    ZeroQBroker commandMaps=anim://in:cmd://a,anim://in:cmd://b");
    EXPECT_EQ(app.TakeErrors(), "anim://in stands for two commands\n");
}

TEST_F(Brokers, NeedNoTable) {
    const Ref<Node> node = app.OpenText("door:\n    Animator animation=door");
    EXPECT_EQ(radio->TakeStory(), "in ");
}

}  // namespace
}  // namespace Kelmo
