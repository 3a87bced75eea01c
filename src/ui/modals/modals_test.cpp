#include "core/audio/audio_signals.h"
#include "core/modelizer.h"
#include "core/signals/keyboard_signals.h"
#include "navigation/screen_router.h"
#include "navigation/screen_stack_signals.h"
#include "testing/online_app.h"
#include "testing/test_cache.h"
#include "ui/keyboard/keyboard.h"
#include "ui/modals/exit_quiz_modal.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// The box above a full screen, opened as features open it.
struct ModalTest : testing::Test {
    ModalTest() {
        app.assets.Add("screens", R"({"class": "ComponentRefMapper", "components": {"GenericModal": "generic_modal",
            "QuizExitModal": "exit_quiz_modal", "MissionTrainerNode": "generic_modal"}})");
        app.graph.Provide(app.OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
        router = app.Open("navigation")->Get<ScreenRouter>();
    }
    static Ref<ButtonModel> Button(const std::string& text, const std::string& skin = {}) {
        const auto button = Make<ButtonModel>();
        button->text = text;
        button->SetCommand(ScreenStackSignals::cmd_Back);
        button->skin_code = skin;
        return button;
    }
    static Ref<GenericModalModel> Model(std::vector<Ref<ButtonModel>> buttons) {
        const auto model = Make<GenericModalModel>();
        model->header = "Stop?";
        model->content = "Your coins stay yours.";
        model->buttons = std::move(buttons);
        return model;
    }
    Ref<GenericModal> Open(const Ref<GenericModalModel>& model) {
        app.bus->Publish(ScreenStackSignals::cmd_LoadScreen, model->AsRoute("test"));
        app.Step(40);
        return app.Find("generic_modal")->Get<GenericModal>();
    }
    std::string TextOf(const std::string& name) { return app.Find(name)->Get<Text>()->text; }
    std::string ButtonTexts() {
        std::string texts;
        for (const Ref<Node>& button : app.Find("buttons")->Children())
            if (button->IsActive()) texts += button->Get<KelmoButtonContent>()->Text()->text + " ";
        return texts;
    }

    OnlineApp app;
    Ref<ScreenRouter> router;
};

TEST_F(ModalTest, AnAvatarsCardTakesThePlaceOfThePicture) {
    const Ref<GenericModalModel> model = Model({Button("Ok")});
    model->avatarItemModel = Make<AvatarItemModel>();
    model->avatarItemModel->avatar_3d_name = "frog";
    model->image_url = model->avatarItemModel->image_url = "frog.png";
    app.graph.Provide<IImageDownloader>(Make<TestCache>(), "Default");
    const Ref<GenericModal> modal = Open(model);
    const Ref<Sprite> portrait = app.stage.Shared<Sprites>().Find("portraits/frog");
    app.Find("avatarCard.portrait")->Get<ContentImage>()->SetDefaultSprite(portrait);
    app.Step(20);
    app.SavePicture("modal-avatar");
    EXPECT_TRUE(app.Sees("avatarCard.text3D"));
    EXPECT_FALSE(app.Sees("header.picture"));
    model->avatarItemModel = nullptr;
    modal->ApplyModel(model, false);
    EXPECT_FALSE(app.Sees("avatarCard"));
    EXPECT_TRUE(app.Sees("header.picture"));
}

TEST_F(ModalTest, IsWholeAgainWhenAnotherScreenHasCoveredIt) {
    const Ref<GenericModalModel> model = Model({Button("Go on"), Button("Stop")});
    model->image_url = "kelmo.png";
    app.graph.Provide<IImageDownloader>(Make<TestCache>(), "Default");
    Node& box = *Open(model)->node;
    box.SetActive(false);
    app.Step();
    box.SetActive(true);
    EXPECT_EQ(ButtonTexts(), "Stop Go on ");
    EXPECT_FALSE(app.Find("header.picture")->Get<ContentImage>()->ShouldDownloadSprite("kelmo.png")) << "it has it";
}

TEST_F(ModalTest, TheFirstButtonIsGoldenAndOnTheRight) {
    const Ref<GenericModal> modal = Open(Model({Button("Go on"), Button("Stop")}));
    EXPECT_EQ(TextOf("title"), "Stop?");
    EXPECT_EQ(ButtonTexts(), "Stop Go on ");
    EXPECT_EQ(modal->GetButton<KelmoButtonContent>(0)->Text()->text, "Stop");
    EXPECT_EQ(modal->GetButton<KelmoButtonContent>(1), nullptr);

    modal->ApplyModel(Model({Button("Stop", "cta_secondary"), Button("Retry", "cta_orange")}), false);
    EXPECT_EQ(ButtonTexts(), "Stop Retry ") << "unless the sender says which one is";
    modal->ApplyModel(Model({Button("Go on"), Button("Later"), Button("Stop")}), false);
    EXPECT_EQ(ButtonTexts(), "Later Stop Go on ");
    modal->ApplyModel(Model({Button("Ok")}), false);
    EXPECT_EQ(ButtonTexts(), "Ok ");
    EXPECT_EQ(modal->GetButton<KelmoButtonContent>(0), nullptr);
    modal->ApplyModel(Model({}), false);
    EXPECT_FALSE(modal->node->Find("buttons")->IsActive());
}

TEST_F(ModalTest, ALongTitleKeepsClearOfTheWords) {
    const Ref<GenericModalModel> model = Model({Button("Ok")});
    model->header = "Möchtest du deine Einladung an imani.stern wirklich zurücknehmen?";
    const Ref<Text> title = Open(model)->node->Find("title")->Get<Text>();
    const std::vector<TextLine>& lines = title->Layout().lines;
    EXPECT_GT(lines.size(), 2u);
    EXPECT_LE(lines.front().top - lines.back().bottom, title->node->rect.Size().y);
}

TEST_F(ModalTest, ShowsWhatThereIs) {
    const Ref<GenericModalModel> model = Model({Button("Ok")});
    model->content = "";
    const Ref<GenericModal> modal = Open(model);
    const auto shown = [&](const char* part) { return modal->node->Find(part)->IsActive(); };
    EXPECT_FALSE(shown("words") || shown("room") || shown("coins") || shown("progress") || shown("picture"));

    model->header = std::nullopt;
    model->imageEnum = ImagesEnum::QResting;
    modal->ApplyModel(model, true);
    modal->SetProgress(0.5f);
    EXPECT_EQ(TextOf("title"), "Stop?") << "the last one stays";
    EXPECT_TRUE(shown("room") && shown("progress") && !shown("sign"));
    model->imageEnum = ImagesEnum::Message;
    modal->ApplyModel(model, false);
    EXPECT_TRUE(shown("sign")) << "a plain icon gets a plate";
    for (const auto& [coins, text] : {std::pair(25, "12"), {1, "0"}, {-3, "-1"}}) {
        model->coins = coins;
        modal->ApplyModel(model, false);
        EXPECT_EQ(TextOf("coin_amount"), text) << "half of " << coins;
    }
    EXPECT_FALSE(shown("header") || shown("sign"));
    EXPECT_TRUE(shown("coinsFigure"));
}

TEST_F(ModalTest, ClosesByItsCrossAndBesideIt) {
    for (const char* way : {"close", "frame", "buttons"}) {
        Open(Model({Button("Ok")}));
        if (std::string_view(way) == "frame") {
            app.stage.pointers.Press(0, app.finger = {0, 900});
            app.Release();
        } else {
            app.Tap(way);
        }
        app.Step(30);
        EXPECT_EQ(router->CurrentRoute(), nullptr) << way;
    }
}

TEST_F(ModalTest, StaysUntilItsButtonIsTappedWhenItMust) {
    const Ref<GenericModalModel> model = Model({Button("Ok")});
    model->enableBackButton = false;
    Open(model);
    app.stage.pointers.Press(0, app.finger = {0, 900});
    app.Release();
    app.Step(30);
    EXPECT_NE(router->CurrentRoute(), nullptr);
    EXPECT_THROW(app.Tap("close"), std::runtime_error);
    app.Tap("buttons");
    app.Step(30);
    EXPECT_EQ(router->CurrentRoute(), nullptr);
}

TEST_F(ModalTest, AKeyboardThatComesUpAfterItDoesNotCoverItsButtons) {
    Open(Model({Button("Ok")}));
    app.Open("keyboard")->Get<Keyboard>()->CreateKeyboard(true);
    app.bus->Publish(KeyboardSignals::cmd_Show);
    app.Step(60);
    ASSERT_TRUE(app.Sees("keyboard"));
    app.Tap("buttons.modal_button");
    app.Step(60);
    EXPECT_FALSE(app.Sees("generic_modal"));
}

TEST_F(ModalTest, ItsIconJumpsOnceAndLandsInItsPlace) {
    const Ref<GenericModalModel> model = Model({Button("Ok")});
    model->sprite = app.stage.Shared<Sprites>().Get("kelmo/hello");
    const Ref<GenericModal> modal = Open(model);
    app.Step(20);
    const Ref<Node> header = app.Find("header");
    const float place = header->position.y;
    modal->ApplyModel(model, false);
    app.Step(10);
    modal->ApplyModel(model, false);
    app.Step(21);
    EXPECT_NEAR(header->position.y, place + 70, 1);
    app.Step(30);
    EXPECT_EQ(header->position.y, place);
}

// ---- leaving a mission ----

class Ears : public Object {
    DESCRIBED
public:
    void OnClip(const Ref<AudioClip>& clip) { heard += clip->name + " "; }
    void OnStop() { heard += "stop "; }
    std::string Take() { return std::exchange(heard, {}); }

private:
    std::string heard;
};
DESCRIBE(Ears, on<&T::OnClip>(AudioSignals::cmd_Clip_Play), on<&T::OnStop>(AudioSignals::cmd_Clip_Stop))

struct ExitQuizModalTest : ModalTest {
    ExitQuizModalTest() {
        app.graph.Provide<IAudioDownloader>(cache, "Questions");
        app.bus->Register(*ears);
        model = app.graph.Get<ExitQuizModalModel>();
    }
    void Fill() {
        const Json reply = Json::parse(R"({"header": "Stop?", "content": "Your coins stay yours.",
            "header_audio_url": "question", "buttons": [
            {"text": "Go on", "action_type": "continue_quiz", "audio_url": "go on", "skin_code": "cta_orange"},
            {"text": "Stop", "action_type": "exit_quiz", "audio_url": "stop", "skin_code": "cta_secondary"}]})");
        app.graph.Get<IModelizer>()->Modelize(*model, reply);
        static_cast<IDataModel&>(*model).OnModelized(reply);
        cache->Arrive();
    }
    void Show(const std::string& type, const Ref<Object>& content) {
        const auto route = Make<Route>(type);
        route->model = content;
        app.bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
        app.Step(3);
    }
    std::string Top() { return router->CurrentRoute() ? router->CurrentRoute()->route->href_type : ""; }

    const Ref<TestCache> cache = Make<TestCache>();
    const Ref<Ears> ears = Make<Ears>();
    Ref<ExitQuizModalModel> model;
};

TEST_F(ExitQuizModalTest, ReadsItselfAloud) {
    Fill();
    Show("QuizExitModal", model);
    EXPECT_EQ(ears->Take(), "stop question ");
    app.Step(120);
    EXPECT_EQ(ears->Take(), "go on stop ");
    app.Step(60);
    app.Tap("modal_speaker");
    app.Step(30);
    EXPECT_EQ(ears->Take(), "stop question ");
    app.Tap("buttons.modal_button");
    app.Step(30);
    EXPECT_TRUE(ears->Take().ends_with("stop ")) << "it falls silent with the box";
    EXPECT_EQ(Top(), "");
}

TEST_F(ExitQuizModalTest, IsSilentAsLongAsAClipIsMissing) {
    Fill();
    (*model->buttons)[1]->AudioClip = nullptr;
    Show("QuizExitModal", model);
    app.Step(120);
    EXPECT_EQ(ears->Take(), "stop ");
}

TEST_F(ExitQuizModalTest, LeadsOutOfTheMission) {
    Fill();
    Show("GenericModal", Model({Button("the mission")}));
    Show("QuizExitModal", model);
    app.Tap("exit_quiz_modal.modal_quiet_button");
    app.Step(30);
    EXPECT_EQ(Top(), "");

    Show("MissionTrainerNode", nullptr);
    Show("GenericModal", Model({Button("a list")}));
    Show("QuizPlayer", nullptr);
    Show("QuizExitModal", model);
    app.Tap("exit_quiz_modal.modal_quiet_button");
    app.Step(30);
    EXPECT_EQ(Top(), "MissionTrainerNode") << "where the child has come from";
}

}  // namespace
}  // namespace Kelmo
