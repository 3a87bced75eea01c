#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "mission/question/question_lite.h"
#include "mission/screens/default_question_screen.h"
#include "mission/screens/question_screens_workflow.h"
#include "mission/screens/question_slots.h"
#include "navigation/screen_router.h"
#include "net/data/data_spec.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

class RhymeModel : public QuestionLite {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("dictation_story"); }
};
DESCRIBE(RhymeModel, extends<QuestionLite>(), tells<&T::ProvideSpec>())

class RhymeScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<RhymeModel>& model) {
        rhyme = model->question;
        context = channel->CurrentContext;
    }
    std::string InWords() const override { return rhyme; }

    Ref<MissionContextChannel> channel;
    Ref<MissionContext> context;
    std::string rhyme;
};
DESCRIBE(RhymeScreen, applies<&T::ApplyModel>(), property<&T::channel>())

class AnswerListener : public Object {
    DESCRIBED
public:
    void Answer(const Ref<AnswerActionParameters>& answer) {
        heard += answer->question_id + (answer->is_correct ? "+ " : "- ");
    }
    std::string heard;
};
DESCRIBE(AnswerListener, on<&T::Answer>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk))

struct QuestionScreensTest : testing::Test {
    QuestionScreensTest() {
        app.templates.Add("rhyme", "rhyme: anchors=fill\n    RhymeScreen channel=mission_context_channel");
        app.assets.Add("screens", R"({"class": "ComponentRefMapper", "components": {"dictation_story": "rhyme"}})");
        app.graph.Provide(app.OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
        app.Open("navigation");
        app.Open("question_screens");
        app.bus->Register(*listener);
    }

    void Show(const char* id, const char* question_type, const char* display_type) {
        const Json question = {{"id", id}, {"question_type", question_type}, {"display_type", display_type},
                               {"question", "Moon?"}, {"answers", {{{"answer", "Spoon"}, {"is_correct", true}}}}};
        const auto context = Make<MissionContext>(app.bus, id, "");
        app.bus->Publish(MissionSignals::SHOW_QUESTION, IMissionScreenModel{question, context});
        app.bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
        app.Step(5);
    }

    OnlineApp app;
    const Ref<AnswerListener> listener = Make<AnswerListener>();
};

TEST_F(QuestionScreensTest, AQuestionOfAnyTypeCanBeAnswered) {
    Show("42", "hopscotch", "standard");
    EXPECT_EQ(app.Find("question")->Get<Text>()->text, "Id 42:\nType: hopscotch\n\nMoon?");
    app.Tap("incorrectAnswerButton");
    app.Until([&] { return !listener->heard.empty(); }, 60);
    EXPECT_THROW(app.Tap("correctAnswerButton"), std::runtime_error) << "it has been answered";
    Show("43", "hopscotch", "runner");
    app.Tap("correctAnswerButton");
    app.Step(60);
    Show("44", "multiselect", "minigame_01");  // a slot without a screen
    app.Tap("correctAnswerButton");
    app.Step(60);
    EXPECT_EQ(listener->heard, "42- 43+ 44+ ");
}

TEST_F(QuestionScreensTest, TypesWithARouteHaveAScreenOfTheirOwn) {
    Show("1", "hopscotch", "standard");
    Show("2", "dictation", "story");
    EXPECT_THROW(app.Find("default_question_screen"), std::runtime_error);
    const Ref<RhymeScreen> screen = app.Find("rhyme")->Get<RhymeScreen>();
    EXPECT_EQ(screen->rhyme, "Moon?");
    EXPECT_EQ(screen->context->id, "2");
    Show("3", "hopscotch", "standard");
    EXPECT_THROW(app.Find("rhyme"), std::runtime_error);
    app.Tap("correctAnswerButton");
    app.Step(60);
    EXPECT_EQ(listener->heard, "3+ ");
}

TEST(QuestionScreens, WhatTheServerWantsShownInAnUnknownWayIsShownAsUsual) {
    QuestionApp app;
    const struct {
        const char *type, *display, *screen;
    } cases[] = {{"dictation", "upside_down", "dictation_screen"},
                 {"highlight", "", "highlight_question_screen"},
                 {"speech", "story", "story_question_screen"}};
    for (const auto& [type, display, screen] : cases) {
        app.Show({{"question_type", type}, {"display_type", display}, {"question", "Wat hoor je?"},
                  {"exercise", "De [kat|yellow] slaapt"}, {"answers", {{{"answer", "vis"}, {"is_correct", true}}}}});
        EXPECT_TRUE(app.Sees(screen)) << type;
    }
}

TEST(QuestionScreens, ASecondTapIsNotForTheQuestionThatHasComeUpThere) {
    QuestionApp app;
    const auto ask = [&] {
        const Json answers = {{{"answer", "gras"}, {"is_correct", true}}, {{"answer", "vis"}}};
        app.Show(
            {{"question_type", "select"}, {"layout_v2", true}, {"question", "Wat eet een koe?"}, {"answers", answers}});
        app.Step(25);
        return app.Find("answers.answer_button")->Bounds().Centre();
    };
    const auto tap = [&](Vec2 place) {
        app.stage.pointers.Press(0, place);
        app.Step(2);
        app.stage.pointers.Release(0, place);
        app.Step(22);
    };
    const Vec2 answer = ask();
    for (const Ref<Node>& above : {app.Find("panels"), Ref<Node>(app.stage.Root())}) {  // a fact, and a message box
        Node& cover = above->AddChild("cover");
        cover.size = TestApp::phone;
        cover.Add<Graphic>();
        app.Step();
        tap(answer);
        cover.Destroy();
        ask();
        tap(answer);
        app.Step(120);
        EXPECT_EQ(app.Reports(), "") << above->name;
        tap(answer);
        app.Until([&] { return app.Reports() == "right \"gras\""; }, 120);  // by now the question has been seen
    }
}

TEST(QuestionSlots, EachTypeHasItsSlot) {
    const struct {
        const char *question_type, *display_type;
        bool isLayoutV2;
        const char* slot;
    } cases[] = {
        {"puzzle", "calculator", false, "calculatorQuestionScreen"},
        {"select", "catapult_cans", true, "catapultScreen"},
        {"select_image_answer", "minigame_01", false, "danceDJQTScreen"},
        {"open", "no_feedback", false, "openNoFeedbackScreen"},
        {"select_image_answer", "no_feedback", false, "basicImageAnswerQuestionScreen"},
        {"multiselect", "", false, "basicTextAnswerQuestionScreen"},
        {"multiselect", "", true, "SelectQTScreen"},
        {"memory", "connect_dots", false, "connectTheDotsScreen"},
        {"matching", "standard", false, "memoryScreen"},
        {"speech", "standard", false, "speechToTextScreen"},
        {"fillintheblanks", "", false, "defaultQuestionScreen"},
        {"hopscotch", "", false, "defaultQuestionScreen"},
    };
    for (const auto& [question_type, display_type, isLayoutV2, slot] : cases)
        EXPECT_EQ(SlotOf(FromApiQType(question_type), display_type, isLayoutV2), slot) << question_type;
}

}  // namespace
}  // namespace Kelmo::App::Mission
