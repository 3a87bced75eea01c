#include "engine/sound/audio_source.h"
#include "engine/text/input_field.h"
#include "engine/window/window.h"
#include "testing/test_app.h"
#include "testing/test_screen.h"
#include "testing/virtual_display.h"

#include <SDL.h>
#include <gtest/gtest.h>

#include <csignal>

namespace Kelmo {
namespace {

SDL_Event Mouse(Uint32 type, Uint8 button, int x, int y) {
    return {.button = {.type = type, .button = button, .x = x, .y = y}};
}
SDL_Event Finger(Uint32 type, SDL_FingerID finger, float x, float y) {
    return {.tfinger = {.type = type, .fingerId = finger, .x = x, .y = y}};
}

TEST(Input, GivesEachPointerASmallNumberAndItsPlaceOnTheStage) {
    TestApp app;
    app.stage.screen = {.pixels = {200, 100}, .reference = {400, 200}};
    app.stage.pointers.multiTouch = true;
    Engine::Input input(app.stage);
    const struct {
        const char* what;
        SDL_Event event;
        std::string pointers;  // number, place, and * while it is down
    } cases[] = {
        {"the mouse, with two pixels to a point", Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 50, 25), "0* 0,0"},
        {"another button", Mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_RIGHT, 0, 0), "0* 0,0"},
        {"let go", Mouse(SDL_MOUSEBUTTONUP, SDL_BUTTON_LEFT, 100, 50), "0 200,-100"},
        {"a finger", Finger(SDL_FINGERDOWN, 77, 0, 0), "0* -200,100"},
        {"another one", Finger(SDL_FINGERDOWN, 33, 1, 0), "0* -200,100 1* 200,100"},
        {"the first is lifted", Finger(SDL_FINGERUP, 77, 0, 1), "0 -200,-100 1* 200,100"},
        {"a third takes its number", Finger(SDL_FINGERDOWN, 99, 0.5f, 0.5f), "0* 0,0 1* 200,100"},
    };
    for (const auto& [what, event, expected] : cases) {
        input.Handle(event, 2);
        app.Step();
        std::ostringstream pointers;
        for (const auto& pointer : app.stage.pointers.All()) {
            pointers << (pointer.id ? " " : "") << pointer.id << (pointer.isDown ? "* " : " ");
            pointers << pointer.position.x << ',' << pointer.position.y;
        }
        EXPECT_EQ(pointers.str(), expected) << what;
    }
}

TEST(Input, TurnsKeysIntoWhatTheyAreFor) {
    TestApp app;
    Engine::Input input(app.stage);
    const auto keys = [&](SDL_Keycode code, Uint16 modifiers) {
        input.Handle({.key = {.type = SDL_KEYDOWN, .keysym = {.sym = code, .mod = modifiers}}}, 1);
        app.Step();
        std::string names;
        for (const KeyPress& press : app.stage.keyboard.presses) {
            names += press.shift ? "+" : "";
            names += NameOf(press.key);
        }
        return names;
    };
    EXPECT_EQ(keys(SDLK_LEFT, KMOD_LSHIFT), "+Left");
    EXPECT_EQ(keys(SDLK_ESCAPE, 0), "Back");
    EXPECT_EQ(keys(SDLK_a, KMOD_LCTRL), "SelectAll");
    EXPECT_EQ(keys(SDLK_a, 0), "") << "letters come as text";
    SDL_Event typed{.text = {.type = SDL_TEXTINPUT}};
    std::strcpy(typed.text.text, "ż");
    input.Handle(typed, 1);
    app.Step();
    EXPECT_EQ(app.stage.keyboard.presses.at(0).text, "ż");

    for (const auto& [code, repeats] : {std::pair{SDLK_RETURN, false}, {SDLK_BACKSPACE, true}}) {
        input.Handle({.key = {.type = SDL_KEYDOWN, .repeat = 1, .keysym = {.sym = code}}}, 1);
        EXPECT_EQ(app.stage.keyboard.HasNews(), repeats);
        app.Step();
    }
    for (const bool isInTextField : {false, true}) {
        app.stage.keyboard.isWanted = isInTextField;
        input.Handle({.key = {.type = SDL_KEYDOWN, .repeat = 1}}, 1);
        input.Handle(typed, 1);
        EXPECT_EQ(app.stage.keyboard.HasNews(), isInTextField) << "a key that is held down";
    }
}

TEST(Window, ShowsTheFirstCompletePictureAndRunsUntilItIsClosed) {
    TestApp app;
    app.OpenText("test: anchors=fill\n    Picture sprite=things/apple");
    TestScreen();  // so that no real window opens
    Engine::Window window(app.stage, Surface("Test", {120, 60}));
    bool isShown = false;
    window.whenShown = [&] {
        isShown = true;
        EXPECT_FALSE(app.stage.workers.AreBusy());
        SDL_Event close{.type = SDL_QUIT};
        SDL_PushEvent(&close);
    };
    window.Run();
    EXPECT_TRUE(isShown);
    EXPECT_EQ(app.stage.screen.pixels, (Vec2{120, 60}));
}

TEST(Window, ClosesByItselfWhenItsTerminalIsClosed) {
    std::signal(SIGHUP, SIG_DFL);  // which nohup has ignored, and then the window stays
    TestApp app;
    TestScreen();
    Engine::Window window(app.stage, Surface("Test", {120, 60}));
    window.beforeFrame = [](float) { std::raise(SIGHUP); };
    window.Run();  // or this would be the end of the test
}

TEST(Window, IsSilentWhileItIsMinimised) {
    TestApp app;
    AudioSource& music = *app.OpenText("music:\n    AudioSource loops=true")->Get<AudioSource>();
    music.SetClip(Make<AudioClip>("music", Samples{{8000, 1, 8000}, std::vector<std::int16_t>(8000, 9000)}));
    TestScreen();
    Engine::Window window(app.stage, Surface("Test", {120, 60}));
    const SDL_Event changes[] = {{.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}},
                                 {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_RESTORED}},
                                 {.window = {.type = SDL_WINDOWEVENT, .event = SDL_WINDOWEVENT_MINIMIZED}},
                                 {.type = SDL_QUIT}};
    std::string heard;
    int frames = 0;
    window.beforeFrame = [&](float) {
        if (frames == 1) music.Play();
        if (frames++ % 20) return;
        const std::vector<float>& samples = app.stage.Shared<Speaker>().Heard();
        heard += std::ranges::any_of(samples, [](float sample) { return sample != 0; }) ? "music " : "silence ";
        SDL_Event change = changes[frames / 20];
        SDL_PushEvent(&change);
    };
    window.Run();
    EXPECT_EQ(heard, "silence silence music silence ");
}

TEST(Surface, FitsOnTheDesktop) {
    const Engine::VirtualDisplay desktop(400, 300);
    const Surface surface("Test", {540, 960});
    surface.Fit();
    EXPECT_EQ(surface.Pixels(), Vec2(168, 300));
    surface.Fill();
    EXPECT_EQ(surface.Pixels(), Vec2(400, 300));
}

TEST(Surface, IsOneOfX11WhereWaylandIsAskedForToo) {
    const Engine::VirtualDisplay desktop(400, 300);
    setenv("SDL_VIDEODRIVER", "wayland", 1);
    EXPECT_NE(Surface("Test", {100, 100}).X11Window(), 0u);
}

TEST(Surface, OpensWhereOldProgramsAreToldToDrawIndirectly) {
    const Engine::VirtualDisplay desktop(400, 300);
    setenv("LIBGL_ALWAYS_INDIRECT", "1", 1);
    EXPECT_NO_THROW(Surface("Test", {100, 100}));
}

TEST(Surface, GrowsInItsOwnColour) {
    const Engine::VirtualDisplay desktop(400, 300);
    const Surface surface("Test", {100, 100});
    surface.SetGround({0, 0, 255, 255});
    surface.Show();
    const std::string drawn = desktop.ColorAt(200, 150);  // the middle
    desktop.Resize(surface.X11Window(), 200, 200);
    EXPECT_EQ(desktop.ColorAt(300, 250), "0000ff");
    EXPECT_EQ(desktop.ColorAt(200, 150), drawn);
}

TEST(Window, KeepsItsPictureUntilThereIsAnotherOne) {
    const Engine::VirtualDisplay desktop(400, 300);
    TestApp app;
    const Ref<Node> scene = app.OpenText("first: anchors=fill\n    Picture color=FF0000");
    Engine::Window window(app.stage, Surface("Test", {300, 100}));
    std::string seen;
    int frames = 0;
    window.beforeFrame = [&](float) {
        if (++frames % 20) return;
        seen += desktop.ColorAt(200, 150) + " ";
        SDL_Event close{.type = SDL_QUIT};
        if (frames == 20) scene->DestroyNow();
        if (frames == 40) app.OpenText("second: anchors=fill\n    Picture color=0000FF");
        if (frames == 60) SDL_PushEvent(&close);
    };
    window.Run();
    EXPECT_EQ(seen, "ff0000 ff0000 0000ff ");
}

TEST(Window, IsNeverBlackWhileItGrows) {
    const Engine::VirtualDisplay desktop(400, 300);
    TestApp app;
    app.OpenText("all: anchors=fill\n    Picture color=FF0000");
    Surface surface("Test", {100, 100});
    surface.SetGround({0, 0, 255, 255});
    Engine::Window window(app.stage, std::move(surface));
    std::string seen;
    int frames = 0;
    window.beforeFrame = [&](float) {
        if (++frames > 20) seen += desktop.ColorAt(265, 150) + " ";  // beside where it was
        SDL_Event close{.type = SDL_QUIT};
        if (frames == 20) desktop.Resize(window.X11Window(), 200, 200);
        if (frames == 24) SDL_PushEvent(&close);
    };
    window.Run();
    EXPECT_EQ(seen.find("000000"), seen.npos) << seen;
}

TEST(Window, OutlivesBeingDraggedByItsCorner) {
    const Engine::VirtualDisplay desktop(400, 300);
    TestApp app;
    const Ref<Node> ball = app.OpenText("ball: size=40,40\n    Picture sprite=things/apple");
    Engine::Window window(app.stage, Surface("Test", {300, 100}));
    int frames = 0;
    window.beforeFrame = [&](float) {
        ball->position.x = static_cast<float>(++frames);
        const bool isWide = frames % 3 == 0;
        desktop.Resize(window.X11Window(), isWide ? 300 : 150, isWide ? 100 : 250);
        SDL_Event close{.type = SDL_QUIT};
        if (frames == 100) SDL_PushEvent(&close);
    };
    window.Run();
    EXPECT_GE(frames, 100);
}

TEST(Window, GivesWhatWasTypedBeforeATouchToTheFieldThatHadTheFocus) {
    TestApp app;
    const Ref<Node> name = app.OpenText(R"(
name: size=60,30 position=30,0
    InputField shown=typed
    typed: anchors=fill
        Text font=Baloo-Bold size=20)");
    name->Get<InputField>()->Focus();
    TestScreen();
    Engine::Window window(app.stage, Surface("Test", {120, 60}));
    SDL_Event typed{.text = {.type = SDL_TEXTINPUT}}, touch = Mouse(SDL_MOUSEBUTTONDOWN, SDL_BUTTON_LEFT, 5, 5);
    std::strcpy(typed.text.text, "a");
    for (SDL_Event* const event : {&typed, &touch}) SDL_PushEvent(event);
    window.beforeFrame = [&](float) {
        SDL_Event close{.type = SDL_QUIT};
        if (!name->Get<InputField>()->HasFocus()) SDL_PushEvent(&close);
    };
    window.Run();
    EXPECT_EQ(name->Get<InputField>()->Value(), "a");
}

}  // namespace
}  // namespace Kelmo
