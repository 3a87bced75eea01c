#include "questions/flashcards/flashcards_screen.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct CardsApp : QuestionApp {
    using QuestionApp::QuestionApp;

    void Deal(Json cards) {
        Show({{"question_type", "extrememultiselect"}, {"display_type", "flashcards"},
              {"question", "Lees in één flits: woorden met sch."}, {"answers", cards}});
    }

    float SecondsInSight() {
        Until([this] { return Sees("flashCard.face"); }, 60);
        int frames = 0;
        for (; Sees("flashCard.face"); ++frames) Step();
        return static_cast<float>(frames) / 60;
    }

    bool Offers(const char* button) { return Find(button)->Get<BevelButton>()->Interactable(); }
    std::string Left() { return Find("cardAmountText")->Get<Text>()->text; }
};

TEST(Flashcards, EachCardCanBeSeenAndHeardThreeMoreTimes) {
    CardsApp app;
    app.questionFiles->files.insert("schaap.ogg");
    app.Deal({{{"answer", "schaap"}, {"audio_url", "schaap.ogg"}}, {{"answer", "vijf"}, {"image_url", "dots/5"}}});
    EXPECT_EQ(app.Left(), "2");
    EXPECT_FALSE(app.Offers("answerButton"));
    EXPECT_NEAR(app.SecondsInSight(), 2, 0.15);
    for (const char* button : {"revealButton", "playAnswerButton"}) {
        for (int i = 0; i < 3; ++i) {
            app.Tap(button);
            EXPECT_NEAR(app.SecondsInSight(), 1, 0.15);
        }
        EXPECT_FALSE(app.Offers(button));
    }

    app.Tap("answerButton");
    app.Step(30);
    EXPECT_TRUE(app.Sees("face.image") && !app.Sees("face.text"));
    app.SecondsInSight();
    EXPECT_EQ(app.Left(), "1");
    EXPECT_TRUE(app.Offers("revealButton"));
    EXPECT_EQ(app.Reports(), "");
    app.Tap("answerButton");
    app.Step(30);
    EXPECT_EQ(app.Reports(), "right \"\"");
    for (const char* button : {"revealButton", "playAnswerButton", "answerButton"}) EXPECT_FALSE(app.Offers(button));

    app.Deal(Json::array());
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(Flashcards, TheChosenSpeedHoldsForLaterQuestions) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::phoneOnItsSide, Vec2{3072, 1920}}) {
        CardsApp app(canvas);
        app.Deal({{{"answer", "schaap"}}});
        app.Step(30);
        app.SavePicture(FormatText("flashcards-{0}", canvas.x));
        app.Tap("speedButton");
        app.Step(30);
        app.SavePicture(FormatText("flashcards-speed-{0}", canvas.x));
        app.Drag("slider.handle", "slow");
        app.TapText("Done");
        app.Step(90);
        EXPECT_FALSE(app.Sees("speed_setting_modal"));
        app.SavePicture(FormatText("flashcards-hidden-{0}", canvas.x));

        app.Deal({{{"answer", "schip"}}});
        EXPECT_NEAR(app.SecondsInSight(), 5, 0.15);
    }
}

}  // namespace
}  // namespace Kelmo
