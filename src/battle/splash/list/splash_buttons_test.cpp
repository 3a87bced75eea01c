#include "battle/splash/ending/battle_end_screen.h"
#include "battle/splash/list/battle_confirm_popup.h"
#include "core/audio/audio_signals.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"
#include "ui/buttons/button_for.h"

#include <gtest/gtest.h>

namespace Kelmo::App::SplashBattle {
namespace {

class ButtonWatcher : public Object {
    DESCRIBED
public:
    std::string heard;

private:
    void Choose(const std::string& avatar) { heard += avatar + " "; }
    void Continue() { heard += "continue"; }
    void Play(const std::string& sound) { heard += sound; }
};
DESCRIBE(ButtonWatcher,
    on<&T::Choose>("cmd://choose"), on<&T::Continue>("cmd://battle/continue"), on<&T::Play>(AudioSignals::cmd_Sfx_Play))

struct SplashButtons : testing::Test {
    SplashButtons() { app.bus->Register(*watcher); }

    TestApp app;
    const Ref<ButtonWatcher> watcher = Make<ButtonWatcher>();
};

TEST_F(SplashButtons, AnAvatarShowsThatItIsChosenAndSaysWhatItsModelSays) {
    const auto avatar = app.OpenText("choice:\n    AvatarButton\n    border:\n    avatar:\n        Picture")
                            ->Get<AvatarButton>();
    for (const bool isSelected : {false, true}) {
        avatar->SetSelected(isSelected);
        EXPECT_EQ(app.Sees("border"), isSelected);
    }
    avatar->WhenClicked();
    EXPECT_EQ(watcher->heard, "");

    const Ref<ButtonModel> choose = ButtonFor("Frog", Command<std::string>("cmd://choose"), "frog");
    for (const std::string sound : {"", "sfx://croak"}) {
        choose->audioFX_clipName = sound;
        avatar->ApplyModel({.button = choose});
        avatar->WhenClicked();
        EXPECT_EQ(std::exchange(watcher->heard, {}), "frog " + (sound.empty() ? "sfx://button/forward" : sound));
    }
}

TEST_F(SplashButtons, EachStatusHasAnIconOfItsOwn) {
    const auto statusSet = app.assets.Get<BattleItemStatusSet>("battle_item_statuses");
    const ImageSet& images = *app.assets.Get<ImageSet>("image_set");
    std::set<std::string> icons;
    for (const Ref<BattleItemStatus>& status : statusSet->statuses)
        icons.insert(images[statusSet->NameToSprite(status->name)]);
    EXPECT_EQ(icons.size(), 6u);
    EXPECT_EQ(statusSet->NameToSprite("lost"), ImagesEnum::Challenge);
}

TEST_F(SplashButtons, AWinnerWithoutABalloonCanGoOn) {
    app.graph.Provide<IImageDownloader>(Make<TestCache>(), "AvatarCache");
    const auto ending = app.Open("battle_end_screen")->Get<BattleEndScreen>();
    ending->ApplyModel({.username = "Sem", .is_home_winner = true});
    EXPECT_FALSE(app.Sees("nextModal"));
    ending->EnableThrowing();
    EXPECT_TRUE(app.Sees("nextModal"));
}

TEST_F(SplashButtons, ALoserCanGoOnAfterAnotherScreenHasCoveredTheBalloonsOrTheButtons) {
    app.graph.Provide<IImageDownloader>(Make<TestCache>(), "AvatarCache");
    const Ref<Node> screen = app.Open("battle_end_screen");
    screen->Get<BattleEndScreen>()->ApplyModel({.username = "Bliep", .balloon_amount = 3});
    screen->Get<BattleEndScreen>()->EnableThrowing();
    app.Step(30);
    for (const char* covered : {"balloons", "buttons"}) {
        screen->SetActive(false);
        app.Step();
        screen->SetActive(true);
        app.Step(250);
        EXPECT_TRUE(app.CanTap("nextButton")) << covered;
        EXPECT_EQ(app.Find("title")->scale.x, 1) << covered;
    }
}

TEST_F(SplashButtons, ThePauseCanBeEnded) {
    app.OpenText("pause:\n    SplashBattleMiddleScreen\n    continueButton: kelmo_button size=600,132");
    app.Step();
    app.Tap("continueButton");
    app.Step(30);
    EXPECT_NE(watcher->heard.find("continue"), std::string::npos);
}

}  // namespace
}  // namespace Kelmo::App::SplashBattle
