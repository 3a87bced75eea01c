// Another screen may cover a question at any moment: one that an author sends, a page for parents, a link from outside.
// It must not end what is below it, at whatever moment it comes.
#include "app/welcome/welcome_model.h"
#include "minigames/catapult/game/test_shooter.h"
#include "minigames/dancedj/game/test_dj.h"
#include "engine/video/video_player.h"
#include "questions/bubbles/bubble.h"
#include "questions/dots/dots_answer.h"
#include "questions/drag/drag_item.h"
#include "questions/drag/drop_item.h"
#include "questions/mathgrid/grid_view.h"
#include "questions/memory/memory_item.h"
#include "questions/speech/speech_signals.h"
#include "questions/speech/speech_test.h"
#include "testing/typing.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

// ---- Questions

using Play = std::function<void(QuestionApp&)>;

struct CoveredQuestion {
    Json question;
    Play begin;   // up to the worst moment
    Play finish;  // after which the question is to report
};

Json Ask(const char* type, const char* display, const std::vector<Json>& answers, Json more = Json::object()) {
    more.update({{"question_type", type}, {"display_type", display}, {"question", "Wat hoort hier?"},
                 {"can_display_question_text", true}, {"layout_v2", std::string_view(type) == "select"},
                 {"answers", answers}});
    return more;
}

Json Right(const char* text) { return {{"answer", text}, {"is_correct", true}}; }
Json Wrong(const char* text) { return {{"answer", text}}; }

Play Tap(const char* text) {
    return [text](QuestionApp& app) {
        app.Step(60);
        app.TapText(text);
    };
}

Play Write(const char* digits) {
    return [digits](QuestionApp& app) {
        app.Step(60);
        TypeOnKeyboard(app, digits);
    };
}

void Check(QuestionApp& app) { app.Tap("CheckKey"); }
void Wait(QuestionApp&) {}

void WaitForChips(QuestionApp& app) { app.Step(60); }

void HoldFirst(QuestionApp& app) {
    app.Step(60);
    app.stage.Root().GetBelow<DragItem>()->node->name = "chip";
    app.Press("chip");
    app.Slide("question");
    const Ref<Node> questions = app.Find("question_screens");
    questions->SetActive(false);
    app.Release();
    questions->SetActive(true);
}

void DragFirst(QuestionApp& app) {
    app.Step(60);
    for (const Ref<DropItem>& gap : app.stage.Root().GetAllBelow<DropItem>())
        if (gap->Model()->drop_target) gap->node->name = "gap";
    app.stage.Root().GetBelow<DragItem>()->node->name = "chip";
    app.Drag("chip", "gap");
}

void JoinDots(QuestionApp& app) {
    for (const Ref<ConnectTheDotsAnswer>& half : app.stage.Root().GetAllBelow<ConnectTheDotsAnswer>())
        half->node->name = FormatText("{0}{1}", half->IsLeft() ? "a" : "b", half->Model().pair_id);
    for (const char* half : {"a0", "b0", "a1", "b1"}) app.Tap(half);
}

// Step by step, as its cells open.
void FillSum(QuestionApp& app) {
    app.Step(150);
    const Ref<GridView> paper = app.Find("grid")->Get<GridView>();
    for (std::size_t step = 0; step < paper->InputCells().size(); ++step)
        for (const Ref<Cell>& cell : paper->InputCells()) {
            if (cell->ActiveModel().locked || cell->IsFilled()) continue;
            app.Tap(*cell->node);
            app.Tap("key_" + cell->ActiveModel().value);
            app.Step(5);
        }
}

void TurnCards(QuestionApp& app) {
    app.Step(180);
    for (const Ref<MemoryItem>& card : app.Find("cards")->GetAllBelow<MemoryItem>()) app.Tap(*card->Face()->node);
    app.Step(10);
}

void PopRightBubble(QuestionApp& app) {
    Ref<Bubble> found;
    app.Until([&] {
        for (const Ref<Bubble>& bubble : app.stage.Root().GetAllBelow<Bubble>())
            if (bubble->Model()->is_correct && app.CanTap(*bubble->node)) found = bubble;
        return bool(found);
    }, 2000);
    app.Tap(*found->node);
}

void HearWord(QuestionApp& app) {
    app.Until([&] { return app.CanTap("record"); }, 300);
    const Json verdict{{"all_responses", {{{"transcript", "kat"}, {"confidence", 1}}}}, {"is_correct", true}};
    app.bus->Publish(SpeechToTextSignals::cmd_Result, ToText(verdict));
}

TEST(Cover, EachTypeOfQuestionGoesOnWhereItWas) {
    const Json pairs = {{"matching_pairs",
                         {{{"pair_id", 0}, {"first_media", {{"text", "koe"}}}, {"second_media", {{"text", "melk"}}}},
                          {{"pair_id", 1}, {"first_media", {{"text", "kip"}}}, {"second_media", {{"text", "ei"}}}}}}};
    const std::map<std::string, CoveredQuestion> cases = {
        {"one answer, while it is judged", {Ask("select", "standard", {Right("56"), Wrong("54")}), Tap("54"), Wait}},
        {"several answers",
         {Ask("multiselect", "standard", {Right("12"), Right("14"), Wrong("15")}), Tap("12"), Tap("14")}},
        {"a typed answer", {Ask("open", "standard", {Right("40")}), Write("4"),
                            [](QuestionApp& app) { Write("0")(app), Check(app); }}},
        {"a typed answer without feedback", {Ask("open", "no_feedback", {Right("40")}), Write("4"),
                                             [](QuestionApp& app) { Write("0")(app), Check(app); }}},
        {"a card that is shown for a moment",
         {Ask("extrememultiselect", "flashcards", {Right("vijf")}), Wait,
          [](QuestionApp& app) {
              app.Until([&] { return app.Find("answerButton")->Get<IButton>()->Interactable(); }, 200);
              app.Tap("answerButton");
          }}},
        {"dots, while they are checked", {Ask("memory", "connect_dots", {}, pairs), JoinDots, Wait}},
        {"a guided sum, before it opens",
         {Ask("mathgrid", "standard", {}, {{"math_operation", "+"}, {"numbers", {11, 22}}, {"guided", true}}), Wait,
          FillSum}},
        {"cards, while they are corrected",
         {Ask("draganddrop", "standard", {Wrong("1"), Wrong("2")},
              {{"question_medias", {{{"text", "2"}, {"can_display", false}}}}}), DragFirst, Wait}},
        {"cards that nobody has touched",
         {Ask("draganddrop", "standard", {Wrong("1"), Wrong("2")},
              {{"question_medias", {{{"text", "2"}, {"can_display", false}}}}}), WaitForChips, DragFirst}},
        {"a card that was held",
         {Ask("draganddrop", "standard", {Wrong("1"), Wrong("2")},
              {{"question_medias", {{{"text", "2"}, {"can_display", false}}}}}), HoldFirst, DragFirst}},
        {"a word, while it is spoken",
         {Ask("speech", "standard", {Right("kat")}, {{"question_medias", {{{"text", "kat"}}}}}),
          [](QuestionApp& app) { BeginRecording(app, {{16000, 1, 0}, {}}, 0.5f); }, HearWord}},
        {"a film", {Ask("videoshow", "standard", {},
                        {{"video_url", "file://" SOURCE_FOLDER "/src/engine/video/red-then-blue.mp4"}}),
                    [](QuestionApp& app) {
                        app.Until([&] {
                            return app.Sees("frames") && app.Find("frames")->Get<VideoPlayer>()->IsPlaying();
                        }, 600);
                    },
                    [](QuestionApp& app) { EXPECT_EQ(app.Find("frames")->Get<Picture>()->color.a, 1); }}},
        {"a word in a gap, while it is checked",
         {Ask("fillintheblanks", "standard", {Wrong("nee")}, {{"exercise", "[Ja] is het"}}),
          [](QuestionApp& app) { DragFirst(app), app.Step(30), app.Tap("check"), app.Step(20); }, Wait}},
        {"words for a gap that nobody has touched",
         {Ask("fillintheblanks", "standard", {Wrong("nee")}, {{"exercise", "[Ja] is het"}}), WaitForChips,
          [](QuestionApp& app) { DragFirst(app), app.Step(30), app.Tap("check"); }}},
        {"marked words, while they are corrected",
         {Ask("highlight", "standard", {}, {{"exercise", "De [kat|yellow] slaapt"}}),
          [](QuestionApp& app) { Tap("slaapt")(app), app.Step(10), app.Tap("CheckButton"), app.Step(30); }, Wait}},
        {"a pair of cards, which is dealt anew",
         {Ask("memory", "memory", {},
              {{"show_time", 1}, {"matching_pairs", Json::array({pairs["matching_pairs"][0]})}}),
          TurnCards, TurnCards}},
        {"a colouring page", {Ask("coloringpicture", "standard", {}, {{"image_url", "colouring/whale"}}), Wait,
                              [](QuestionApp& app) { app.Tap("NextButton"); }}},
        {"bubbles, while they rise",
         {Ask("extrememultiselect", "bubble_popper", {{{"answer", "6"}, {"is_correct", true}, {"frequency", 1}}}),
          [](QuestionApp& app) { app.Step(30), app.Tap("continue"), app.Step(200); }, PopRightBubble}},
        {"a dictation", {Ask("dictation", "standard", {Right("vis")}), Write("vi"),
                         [](QuestionApp& app) { Write("s")(app), app.Step(40), Check(app); }}},
        {"the calculator", {Ask("open", "calculator", {Right("40")}), [](QuestionApp& app) { app.Type("4"); },
                            [](QuestionApp& app) { app.Type("0"), app.Type(Key::Enter); }}},
        {"a passage", {Ask("selectreading", "standard", {Right("vier"), Wrong("drie")},
                           {{"get_text_snippet", {{"href", "/passage"}}}}), Wait, Tap("drie")}},
        {"a story, while it is read", {Ask("select", "story", {}, {{"image_url", "stories/seed-3"}}),
                                       [](QuestionApp& app) { app.Step(30); },
                                       [](QuestionApp& app) { app.Tap("next"); }}},
    };
    for (const auto& [moment, covered] : cases) {
        SCOPED_TRACE(moment);
        QuestionApp app;
        app.graph.Get<Preferences>()->Set("connect_the_dots_onboarding", std::string("done"));
        const Json text = {{"type", "QuestionTextSnippet"}, {"snippet", "<p>Een, twee.</p>"}};
        Json passage = {{"_pre_fetched_data_", Json::array({{{"href", "/passage"}, {"data", text}}})}};
        app.data->ProcessPreFetchedData(passage);
        app.Show(covered.question);
        app.Step(20);
        covered.begin(app);
        const Ref<Node> questions = app.Find("question_screens");
        questions->SetActive(false);
        app.Step(200);
        EXPECT_FALSE(app.MayGoOn()) << "nobody would hear it";
        questions->SetActive(true);
        app.Step(30);
        covered.finish(app);
        for (int frame = 0; frame < 400 && !app.MayGoOn(); ++frame) app.Step();
        EXPECT_TRUE(app.MayGoOn());
        EXPECT_NE(app.Reports(), "");
    }
}

// ---- Games

void CoverMission(GamesApp& app) {
    const Ref<Node> mission = app.Find("mission_workflow");
    mission->SetActive(false);
    app.Pass(1);
    mission->SetActive(true);
    app.Pass(2);
}

TEST(Cover, EachGameIsThereAgainOrLeadsOn) {
    Catapult::CatapultApp app;
    const auto cover = [&] { CoverMission(app); };
    app.Play("english/english-funfair/1");
    app.Tap("onboarding.start");
    app.Pass(1);
    cover();
    EXPECT_FALSE(app.Targets().empty());
    app.Shoot(true);
    EXPECT_FALSE(app.Question());

    const auto welcome = Make<WelcomeModel>();
    welcome->android_latest_build = 99999;
    app.bus->Publish(WelcomeModel::model_current, welcome);
    app.Pass(2);
    EXPECT_FALSE(app.Sees("update_app_screen")) << "that can wait";
    app.Leave();
    app.TapWhenThere("ButtonSkip");
    app.Pass(1);

    app.Play("spelling/spellingkermis/3");
    app.Pass(2);
    cover();
    EXPECT_TRUE(App::DanceDJ::SleeveOf(app, true).node->IsActive());
    app.Leave();

    for (const char* level : {"sums/tafels/2", "sums/breuken/2"}) {  // a run and a climb out of the chest
        app.PlayToTheChest(level);
        app.TapWhenThere("did_you_know.ctaButton");
        app.Pass(4);
        cover();
        app.Until([&] { return app.Sees("mission_end_screen"); }, 600);
        app.bus->Publish(MissionSignals::cmd_navigation_screenstack_close);
        app.Pass(1);
    }
}

TEST(Cover, AGameStillComesOutOfAPresentThatWasOpening) {
    GamesApp app(true);
    app.Turn();
    app.Play("sums/tafels/2");
    while (app.KnowTheAnswer()) {}
    app.TapWhenThere("did_you_know.ctaButton");
    app.Pass(1);
    CoverMission(app);
    app.TapWhenThere("did_you_know.ctaButton");
    app.Until([&] { return !app.Stack().Cameras().empty(); }, 300);
}

}  // namespace
}  // namespace Kelmo
