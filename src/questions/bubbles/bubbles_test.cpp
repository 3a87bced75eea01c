#include "questions/bubbles/bubble_popper_screen.h"
#include "testing/eye.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

struct BathApp : QuestionApp {
    using QuestionApp::QuestionApp;

    void Ask(Json answers, Json question = Json::object()) {
        question.update({{"question_type", "extrememultiselect"}, {"display_type", "bubble_popper"},
                         {"question", "Prik alle getallen uit de tafel van 6."}, {"answers", answers}});
        Show(question);
    }

    void Play() {
        Tap("continue");
        Until([this] { return !Sees("startScreen"); }, 60);
    }

    std::vector<Ref<Bubble>> Bubbles() { return stage.Root().GetAllBelow<Bubble>(); }

    void Pop(bool right) {
        Ref<Bubble> found;
        const auto look = [&] {
            for (const Ref<Bubble>& one : Bubbles())
                if (one->Model()->is_correct == right && one->node->position.y > 0 && CanTap(*one->node)) found = one;
            return bool(found);
        };
        Until(look, 6000);
        Tap(*found->node);
    }

    std::string Left() { return Find("amount")->Get<Text>()->text; }
    long Ducks() {
        return std::ranges::count_if(stage.Root().GetAllBelow<BubblePopperLiveManager>(),
                                     &BubblePopperLiveManager::IsAlive);
    }
};

Json TableOfSix() {
    return {{{"answer", "24"}, {"is_correct", true}, {"frequency", 2}},
            {{"image_url", "animals/whale"}, {"is_correct", true}, {"frequency", 1}},
            {{"answer", "Schiermonnik"}, {"frequency", 9}},
            {{"answer", "never"}, {"frequency", 0}}};
}

TEST(BubblePopper, EachRightAnswerIsPoppedAsOftenAsItIsThere) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::phoneOnItsSide, Vec2{3072, 1920}}) {
        BathApp app(canvas);
        app.Ask(TableOfSix());
        app.Step(60);
        EXPECT_TRUE(app.Bubbles().empty());
        app.SavePicture(FormatText("bubbles-start-{0}", canvas.x));
        app.Play();
        app.Pop(false);
        app.Pop(true);
        app.Step(6);
        app.SavePicture(FormatText("bubbles-{0}", canvas.x));
        EXPECT_EQ(app.Left(), "2");
        EXPECT_EQ(app.Ducks(), 2);
        app.Pop(true);
        EXPECT_EQ(app.Reports(), "");
        app.Pop(true);
        EXPECT_EQ(app.Reports(), "right \"\"");
    }
}

TEST(BubblePopper, TheThirdMistakeEndsItAndTheNextQuestionBeginsAfresh) {
    BathApp app;
    app.Ask({{{"answer", "6"}, {"is_correct", true}, {"frequency", 1}}, {{"answer", "7"}, {"frequency", 3}}});
    app.Play();
    for (int i = 0; i < 3; ++i) app.Pop(false);
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    EXPECT_EQ(app.Ducks(), 0);
    const auto isShownAsRight = [](const Ref<Bubble>& one) { return one->Model()->is_correct && one->IsAnswered(); };
    EXPECT_TRUE(std::ranges::any_of(app.Bubbles(), isShownAsRight));
    app.Step(90);
    EXPECT_EQ(Eye(app.stage).Complaints(), "");

    app.Ask(TableOfSix());
    EXPECT_EQ(app.Ducks(), 3);
    EXPECT_TRUE(app.Bubbles().empty());

    app.Ask(Json::array());
    EXPECT_EQ(app.Reports(), "right \"\"") << "there is nothing to wait for";
}

TEST(BubblePopper, BubblesThatGetAwayComeAgainInOtherColumns) {
    BathApp app;
    app.Ask(TableOfSix(), {{"max_bubbles", 2}});
    app.Play();
    std::vector<Ref<Bubble>> seen;
    std::vector<std::string> words;
    while (seen.size() < 8) {
        app.Step(5);
        ASSERT_LE(app.Bubbles().size(), 2u);
        for (const Ref<Bubble>& bubble : app.Bubbles()) {
            EXPECT_LE(std::abs(bubble->node->position.x) + bubble->node->size.x / 2, 540) << "all of it is in sight";
            if (std::ranges::count(seen, bubble)) continue;
            seen.push_back(bubble);
            words.push_back(bubble->Model()->model->text);
        }
    }
    EXPECT_EQ(std::ranges::count(words, "never"), 0);
    EXPECT_EQ(app.Left(), "3");
}

TEST(BubblePopper, ANewPlayerIsShownHowFirst) {
    BathApp app;
    app.graph.Get<OnboardingManager>()->needs_onboarding = {"bubble_popper"};
    app.Ask(TableOfSix(), {{"onboarding_type", "bubble_popper"}});
    app.Step(70);
    app.SavePicture("bubbles-first-time");
    EXPECT_FALSE(app.CanTap("continue"));
    app.TapText("Start Popping");
    app.Step(30);
    EXPECT_TRUE(app.CanTap("continue"));
}

}  // namespace
}  // namespace Kelmo
