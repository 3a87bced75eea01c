#include "questions/blanks/blanks_question_manager.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

Json Question(const std::string& exercise, const std::vector<std::string>& extraWords = {}) {
    Json answers = Json::array();
    for (const std::string& word : extraWords) answers.push_back({{"answer", word}});
    return {{"question_type", "fillintheblanks"}, {"display_type", "standard"}, {"exercise", exercise},
            {"question", "Sleep de woorden naar de goede plek"}, {"answers", answers}};
}

// Chips can be dragged by their words, gaps are "gap-0" and so on.
void Show(QuestionApp& app, const Json& question) {
    app.Show(question);
    app.Step(90);
    for (const Ref<DragItem>& chip : app.Find("pool")->GetAllBelow<DragItem>())
        chip->node->name = chip->Model()->model->text;
    for (int gaps = 0; const Ref<DropItem>& item : app.Find("sentence")->GetAllBelow<DropItem>())
        if (item->Model()->drop_target) item->node->name = FormatText("gap-{0}", gaps++);
}

std::string In(QuestionApp& app, const std::string& gap) {
    const Ref<DragItem> chip = app.Find(gap)->Get<DropItem>()->Draggable();
    return chip ? chip->node->name : "";
}

TEST(BlanksTest, AnExerciseBecomesWordsAndGaps) {
    const std::pair<const char*, const char*> cases[] = {
        {"The [cat] sat on the [mat].", "The| [cat]| sat| on| the| [mat]|.|"},
        {"[[dog] hon[d]en", "[dog]| hon|[d]|en|"},
        {"a [] b] [c", "a| []| b]| [c|"},
        {"<u>one</u>\n[two] [ ]", "one|%NEWLINE|[two]| [ ]|"},
    };
    QuestionApp app;
    for (const auto& [exercise, expected] : cases) {
        const auto data = app.graph.Get<IModelizer>()->Modelize<FillInBlanksModel>(Question(exercise, {"", "x"}));
        const auto model = app.graph.Get<FillInBlanksQuestionModelBuilder>()->Build(data);
        model->Init();
        std::string items;
        for (const Ref<DropItemModel>& item : model->possible_droppables)
            items += FormatText(item->drop_target ? "{0}[{1}]|" : "{0}{1}|", item->followsSpace ? " " : "",
                                item->model->text);
        EXPECT_EQ(items, expected);
        EXPECT_EQ(model->draggables.size(), model->choiceCount + 1) << "an empty answer makes no chip";
    }
}

TEST(BlanksTest, WordsCanBeMovedAboutUntilTheyAreChecked) {
    QuestionApp app;
    Show(app, Question("Der [Marienkäfer] krabbelt über die [Blütenblätter] und sucht einen [Hut].", {"Fahrrad"}));
    app.Drag("Marienkäfer", "gap-1");
    EXPECT_GT(app.Find("gap-1")->rect.Size().x, 300);
    app.Drag("Blütenblätter", "gap-0");
    app.Drag("Fahrrad", "gap-2");
    app.Drag("Fahrrad", "question");
    EXPECT_EQ(app.Find("gap-2")->rect.Size().x, 150) << "the sentence closes up";
    app.Drag("Marienkäfer", "Blütenblätter");
    app.Tap("check");
    app.Step(200);
    EXPECT_EQ(app.Reports(), "") << "a gap is empty";
    app.Press("Hut");
    app.Slide("gap-2");
    app.SavePicture("blanks-held");
    app.Release();
    app.Step(30);
    app.Tap("check");
    app.Step(120);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(BlanksTest, AShortSentenceAndItsWordsAreLarger) {
    const std::string half = " kijkt naar de zon en fluit een lied voor de boom", lines = half + half + half + half;
    const struct {
        Vec2 canvas;
        std::string exercise;
        float scale;
    } cases[] = {{TestApp::tablet, "[Ja] of nee", 1.72f},
                 {TestApp::tablet, "De [vogel]" + half, 1.28f},
                 {TestApp::tablet, "De [vogel]" + lines, 1},
                 {TestApp::phone, "[Ja] of nee", 1.28f},
                 {TestApp::phone, "De [vogel]" + half + half, 1}};
    for (const auto& [canvas, exercise, scale] : cases) {
        QuestionApp app(canvas);
        Show(app, Question(exercise, {"hut"}));
        const auto widthOf = [&](const char* name) { return app.Find(name)->Bounds().Size().x; };
        EXPECT_EQ(app.Find("sentence")->scale.x, scale) << exercise;
        const float chip = widthOf("hut");
        for (const char* place : {"gap-0", "question"}) {
            app.Drag("hut", place);
            app.Step(30);
            EXPECT_NEAR(widthOf("hut"), chip, 1) << place;
        }
    }
}

TEST(BlanksTest, OnAPhoneOnItsSideTheButtonStaysInSight) {
    for (const char* exercise : {"Die [Kinder] spielen im [Garten].", "[Where] is my key? It is [under] the bed.",
                                 "Der [Bäcker] steht schon in der [Nacht] auf."}) {
        QuestionApp app(TestApp::phoneOnItsSide);
        Show(app, Question(exercise, {"kinder", "garten"}));
        const auto isInSight = [&] { return app.Find("check")->Bounds().min.y >= app.stage.Root().Bounds().min.y; };
        EXPECT_TRUE(isInSight()) << exercise;
        app.Drag("kinder", "gap-0");
        app.Drag("garten", "gap-1");
        app.Step(30);
        EXPECT_TRUE(isInSight()) << exercise << " with its gaps filled";
    }
}

TEST(BlanksTest, WrongWordsAreCorrectedAndTheNextQuestionStartsClean) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::tablet}) {
        QuestionApp app(canvas);
        Json question = Question("De [vogel] kijkt naar de [zon] en fluit voor de [boom].", {"schoen", "fiets"});
        question["image_url"] = "things/bird";
        Show(app, question);
        for (const auto& [word, gap] : {std::pair{"vogel", "gap-0"}, {"boom", "gap-1"}, {"fiets", "gap-2"}})
            app.Drag(word, gap);
        app.Tap("check");
        app.Step(45);
        app.SavePicture(FormatText("blanks-wrong-{0}", canvas.x));
        EXPECT_EQ(app.Reports(), "wrong \"\"");
        EXPECT_FALSE(app.MayGoOn());
        app.Step(100);
        EXPECT_TRUE(app.MayGoOn());
        EXPECT_EQ(In(app, "gap-0") + " " + In(app, "gap-1") + " " + In(app, "gap-2"), "vogel zon boom");
        EXPECT_EQ(app.Find("fiets")->Parent()->name, "word_slot");

        Show(app, Question("[Ja] of nee"));
        EXPECT_EQ(app.stage.Root().GetAllBelow<DragItem>(false).size(), 1);
        app.Drag("Ja", "gap-0");
        app.Tap("check");
        app.Step(120);
        EXPECT_EQ(app.Reports(), "right \"\"");
    }
}

TEST(BlanksTest, TheFirstTimeIsExplainedOnce) {
    QuestionApp app;
    app.LogIn();
    const Ref<OnboardingManager> onboarding = app.graph.Get<OnboardingManager>();
    onboarding->needs_onboarding = {"fillintheblanks"};
    onboarding->onboarding_done = Make<ApiAction>("/v3/onboarding");
    Json question = Question("[Ja] of nee");
    question["onboarding_type"] = "fillintheblanks";
    Show(app, question);
    app.SavePicture("blanks-first-time");
    EXPECT_FALSE(app.CanTap("Ja"));
    app.Tap("start");
    app.Step(30);
    EXPECT_TRUE(app.CanTap("Ja"));
    Show(app, question);
    EXPECT_FALSE(app.Sees("onboarding"));
}

}  // namespace
}  // namespace Kelmo
