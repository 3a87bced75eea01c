#include "questions/highlight/highlight_question_manager.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

#include <set>

namespace Kelmo {
namespace {

using namespace App::Mission;

class HighlightTest : public testing::Test {
protected:
    void Show(const std::string& exercise) {
        app.Show({{"question_type", "highlight"}, {"display_type", "standard"}, {"exercise", exercise},
                  {"question", "Kleur dieren oranje en planten geel"}});
        app.Step(60);
    }

    void Tap(std::initializer_list<const char*> wordsOrPens) {
        for (const char* name : wordsOrPens) {
            app.Sees(std::string("PensBuilder.") + name) ? app.Tap(name) : app.TapText(name);
            app.Step(20);
        }
    }

    std::string Marked() {
        std::string marked;
        for (const Ref<HighlightAnswerItem>& item : app.Find("lines")->GetAllBelow<HighlightAnswerItem>())
            if (item->node->Find("stroke")->Get<Picture>()->color.a > 0) marked += item->Model()->model->text + "|";
        return marked;
    }

    QuestionApp app;
};

TEST_F(HighlightTest, AnExerciseBecomesGroupsOfWords) {
    const std::pair<const char*, const char*> cases[] = {
        {"The [cat|yellow] sleeps", "0The/1 /2cat:yellow/3 /4sleeps/"},
        {"[big dog|pink].", "0big:pink/0 :pink/0dog:pink/1./"},
        {"[[cat|pink|x]b]\n[]", "0cat:pink/1b]/2%NEWLINE/3[]/"},
        {"", ""},
    };
    for (const auto& [exercise, expected] : cases) {
        const auto model = Make<HighlightQuestionModel>();
        model->exercise = exercise;
        app.graph.Get<HighlightQuestionModelBuilder>()->Build(model);
        std::string items;
        for (const Ref<HighlightAnswerModel>& item : model->answers)
            items += FormatText(item->is_correct ? "{0}{1}:{2}/" : "{0}{1}/", item->colorGroupId, item->model->text,
                                item->color);
        EXPECT_EQ(items, expected);
    }
}

TEST_F(HighlightTest, WordsOfAGroupAreMarkedTogether) {
    Show("Onder de [oude appelboom|yellow] slaapt een [kat|orange]. Ze droomt van een dikke [muis|pink].");
    EXPECT_FALSE(app.Sees("CheckButton"));
    Tap({"oude"});
    EXPECT_EQ(Marked(), "oude| |appelboom|");
    Tap({"appelboom"});
    EXPECT_EQ(Marked(), "");
    EXPECT_FALSE(app.Sees("CheckButton"));
    Tap({"oude", "kat", "pink", "muis", "yellow", "oude"});
    app.SavePicture("highlight");
    app.Tap("CheckButton");
    app.Step(30);
    EXPECT_EQ(app.Reports(), "right \"\"");

    Show("Nog [een|pink] keer");
    EXPECT_FALSE(app.Sees("CheckButton"));
    EXPECT_EQ(app.Find("PensBuilder")->Children().size(), 1);
}

TEST_F(HighlightTest, AFullStopIsNoMistake) {
    Show("Daar loopt een [kat|orange].");
    Tap({".", "kat"});
    EXPECT_EQ(Marked(), "kat|");
    app.Tap("CheckButton");
    app.Step(30);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST_F(HighlightTest, TheTextIsThereAsSoonAsItsPaper) {
    std::set<float> heights;
    app.stage.draw = [&](Stage&) {
        if (app.Sees("AnswerContainer")) heights.insert(app.Find("AnswerContainer")->rect.Size().y);
    };
    Show("Onder de [oude appelboom|yellow] slaapt een [kat|orange]. Ze droomt van een dikke [muis|pink].");
    app.stage.draw = nullptr;
    EXPECT_EQ(heights.size(), 1);
}

TEST_F(HighlightTest, MistakesAreShownOneAfterTheOther) {
    Show("De [rode kat|pink] ziet een [muis|pink] en een [slak|pink]");
    Tap({"ziet", "slak"});
    app.Tap("CheckButton");
    app.Step(30);
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    app.Step(80);
    EXPECT_EQ(Marked(), "rode| |kat|ziet|slak|");
    app.Step(132);
    EXPECT_EQ(Marked(), "rode| |kat|slak|");
    EXPECT_FALSE(app.MayGoOn());
    app.Step(60);
    EXPECT_TRUE(app.MayGoOn()) << "as soon as the last one is under way";
    app.Step(70);
    EXPECT_EQ(Marked(), "rode| |kat|muis|slak|");
}

TEST_F(HighlightTest, BrokenMarkupCanBePassed) {
    for (const char* exercise : {"nothing to mark", "a [word] without a pen", "a [green|green] pen", "[open|pink"}) {
        Show(exercise);
        app.Tap("broken_question_screen.next");
        app.Step(30);
        EXPECT_EQ(app.Reports(), "right \"\"") << exercise;
    }
}

}  // namespace
}  // namespace Kelmo
