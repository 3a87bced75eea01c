#include "account/users/extra_features.h"
#include "core/signals/mission_signals.h"
#include "questions/answers/choice_answer.h"
#include "questions/open/open_question_model.h"
#include "testing/question_app.h"
#include "testing/typing.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

Json BasicQuestion(const std::string& question_type, const std::string& question, Json answers) {
    return {{"question_type", question_type}, {"display_type", "standard"}, {"can_display_question_text", true},
            {"question", question}, {"answers", std::move(answers)}};
}

Json Answer(const char* text, bool is_correct) { return {{"answer", text}, {"is_correct", is_correct}}; }

TEST(BasicQuestions, SeveralAnswersAreReportedTogether) {
    QuestionApp app;
    app.Show(BasicQuestion(
        "multiselect", "Welke euromunten bestaan echt?",
        {Answer("20 cent", true), Answer("50 cent", true), Answer("25 cent", false), Answer("3 cent", false)}));
    app.Step(80);
    app.SavePicture("question-multiselect");
    EXPECT_TRUE(app.Sees("pickMark"));
    app.TapText("20 cent");
    EXPECT_TRUE(app.Sees("pickMark.plug"));
    EXPECT_EQ(app.Reports(), "");
    app.TapText("20 cent");
    EXPECT_FALSE(app.Sees("pickMark.plug"));
    app.TapText("50 cent");
    app.Step(20);
    app.TapText("3 cent");
    app.Step(80);
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    app.SavePicture("question-multiselect-wrong");
}

TEST(BasicQuestions, TypedAnswersCountWhateverTheirCase) {
    QuestionApp app;
    app.Show(BasicQuestion("open", "Wat is de hoofdstad van Nederland?",
                           {Answer("Amsterdam", true), Answer("A'dam", true)}));
    app.Step(60);
    app.SavePicture("question-open");
    app.Type(" a’dam");
    app.Tap("CheckKey");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "right \" a’dam\"");
    app.SavePicture("question-open-right");

    Json best = Answer("Amsterdam", true);
    best["is_preferred"] = true;
    app.Show(BasicQuestion("open", "Wat is de hoofdstad van Nederland?", {Answer("A'dam", true), best}));
    app.Step(60);
    app.Type("Den Haag");
    app.Tap("CheckKey");
    app.Step(60);
    EXPECT_EQ(app.Find("preferred")->Get<Text>()->text, "Amsterdam");
}

TEST(BasicQuestions, TheKeyboardCoversNeitherQuestionNorFieldAndStartsCleanEachTime) {
    for (const Vec2 window : {Vec2{1080, 1920}, {2560, 1440}, {1920, 3072}, {3072, 1920}}) {
        QuestionApp app(window);
        Json question = BasicQuestion("open", "Schrijf op wat je ziet", Json::array({Answer("kat", true)}));
        question["image_url"] = "things/cat";
        for (const std::string typed : {"half", "poes", "kat"}) {
            app.Show(question);
            app.Step(120);
            TypeOnKeyboard(app, typed);
            for (const char* seen : {"picture", "field"})
                EXPECT_GE(app.Find(seen)->Bounds().min.y, app.Find("keyboard.keys")->Bounds().max.y) << seen;
            EXPECT_TRUE(app.CanTap("field") && app.CanTap("question.text"));
            EXPECT_GE(app.Find("shown")->Bounds().Size().y, window.y / 6) << "large enough to read a clock";
            if (typed == "half") continue;
            app.SavePicture(FormatText("question-typing-{0}x{1}", window.x, window.y));
            app.Tap("CheckKey");
            app.Step(60);
            EXPECT_EQ(app.Reports(), (typed == "kat" ? "right \"" : "wrong \"") + typed + "\"");
            EXPECT_FALSE(app.Sees("keyboard.keys"));
        }
    }
}

// Beside the card stands Kelmo, and on it, what was right has room below what was written.
TEST(BasicQuestions, OnAWideTabletTheCardStaysSmallWhenTheKeysHaveGone) {
    for (const Vec2 window : {Vec2{3072, 1920}, {4480, 1920}}) {
        QuestionApp app(window);
        app.Show(BasicQuestion("open", "Welk dier heeft duizend poten in zijn naam?",
                               Json::array({Answer("duizendpoot", true)})));
        app.Step(60);
        const float typing = app.Find("content.frame")->Bounds().Size().y;
        TypeOnKeyboard(app, "olifant");
        app.Tap("CheckKey");
        app.Step(60);
        const Rect card = app.Find("content.frame")->Bounds(), field = app.Find("line")->Bounds();
        EXPECT_LT(card.Size().y, typing * 1.3f);
        EXPECT_GT(app.Find("question.text")->Bounds().min.y, field.max.y);
        EXPECT_GT(field.min.y, app.Find("solution")->Bounds().max.y);
        EXPECT_NEAR(app.Find("mascot")->Bounds().min.y, card.min.y, 1);
    }
}

TEST(BasicQuestions, TheCardGlidesAsTheKeysLeaveAndItsPictureDoesNotStretch) {
    for (const Vec2 window : {Vec2{1080, 1920}, {3072, 1920}}) {
        QuestionApp app(window);
        Json question = BasicQuestion("open", "Hoe laat is het?", Json::array({Answer("5", true)}));
        question["image_url"] = "things/clock-at-three";
        app.Show(question);
        app.Step(60);
        const auto card = [&] { return app.Find("content.frame")->Bounds(); };
        const float typing = card().Size().y, start = card().max.y;
        TypeOnKeyboard(app, "3");
        app.Tap("CheckKey");
        float longestStep = 0;
        for (float last = card().max.y, i = 0; i < 60; ++i) {
            app.Step(1);
            longestStep = std::max(longestStep, std::abs(card().max.y - std::exchange(last, card().max.y)));
        }
        EXPECT_GT(start - card().max.y, 200) << "it has moved";
        EXPECT_LT(longestStep, 120);
        EXPECT_LT(card().Size().y, typing * 1.3f);
        EXPECT_TRUE(app.Sees("kelmo"));
    }
}

// Upright, the field stands below the card of the question; on its side, on it.
TEST(BasicQuestions, WhoTurnsTheDeviceGoesOnTyping) {
    QuestionApp app;
    Json question = BasicQuestion("open", "Welk dier heeft duizend poten?", Json::array({Answer("duizendpoot", true)}));
    question["image_url"] = "things/cat";
    app.Show(question);
    const auto turn = [&](Vec2 canvas) {
        app.stage.screen.pixels = app.stage.screen.reference = canvas;
        app.Step(30);
    };
    const auto isOnCard = [&] { return app.Find("content.frame")->Bounds().Overlaps(app.Find("field")->Bounds()); };
    for (const char* part : {"duizend", "poot"}) {
        EXPECT_FALSE(isOnCard());
        turn(TestApp::phoneOnItsSide);
        EXPECT_TRUE(isOnCard());
        TypeOnKeyboard(app, part);
        turn(TestApp::phone);
    }
    app.Tap("CheckKey");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "right \"duizendpoot\"");
}

TEST(BasicQuestions, NumbersAreTypedOnANumberPad) {
    QuestionApp app;
    for (const auto& [answer, hasLetters] : {std::pair{"7", false}, {"1/2", true}, {"zeven", true}, {"3,5", false}}) {
        app.Show(BasicQuestion("open", "3 + 4", Json::array({Answer(answer, true)})));
        app.Step(60);
        EXPECT_EQ(app.Sees("keyboard.q"), hasLetters) << answer;
        app.SavePicture("question-number");
    }
}

TEST(BasicQuestions, AnAmountMayHaveItsCentsButATimeNeedsItsMinutes) {
    const Json amount = {Answer("27", true), Answer("27 zł", true)};
    const Json time = {Answer("15:00", true), Answer("15.00", true)};
    const std::tuple<Json, const char*, bool> cases[] = {{amount, "27,00 zł", true}, {amount, "27,-", true},
                                                         {amount, "27,05", false},   {amount, "27.000", false},
                                                         {time, "15", false}};
    for (const auto& [answers, typed, isRight] : cases) {
        const auto question = Make<App::Mission::OpenQuestionModelBuilder>()->Build(Json{{"answers", answers}});
        EXPECT_EQ(question->UserAnswered(typed), isRight) << typed;
    }
}

TEST(BasicQuestions, AKeyTouchedInPassingIsNoAnswer) {
    for (const char* display : {"standard", "no_feedback"}) {
        for (const auto& [touched, answer] : {std::pair(" ", "zeven"), {",", "7"}}) {
            QuestionApp app;
            Json question = BasicQuestion("open", "3 + 4", Json::array({Answer(answer, true)}));
            question["display_type"] = display;
            app.Show(question);
            app.Step(60);
            app.Type(touched);
            app.Type(Key::Enter);
            app.Step(30);
            EXPECT_EQ(app.Reports(), "") << display << touched;
            app.Type(Key::Backspace);
            app.Type(answer);
            app.Type(Key::Enter);
            app.Step(30);
            EXPECT_EQ(app.Reports(), FormatText("right \"{0}\"", answer)) << display << touched;
        }
    }
}

TEST(BasicQuestions, WithTheKeyboardOfTheSystemAButtonHandsTheAnswerIn) {
    QuestionApp app;
    app.graph.Get<ExtraFeatures>()->feature_custom_keyboard = "False";
    app.Show(BasicQuestion("open", "3 + 4", Json::array({Answer("7", true)})));
    app.Step(60);
    app.Type("7");
    app.Tap("check");
    app.Step(60);
    EXPECT_EQ(app.Reports(), "right \"7\"");
    EXPECT_FALSE(app.Sees("keyboard.keys"));
}

TEST(BasicQuestions, PicturesCanBeAnswers) {
    QuestionApp app;
    Json answers = {Answer("taart", true), Answer("auto", false), Answer("sleutel", false)};
    for (int i = 0; const char* picture : {"things/cake", "things/car", "things/key"})
        answers[i++]["image_url"] = picture;
    app.Show(BasicQuestion("select_image_answer", "Wat koop je bij de bakker?", answers));
    app.Step(80);
    app.SavePicture("question-images");
    app.Tap("image_choice_answer");
    app.Step(60);
    EXPECT_EQ(app.Reports().substr(0, 5), "right");
    app.SavePicture("question-images-right");
}

// Whatever the window, whoever asks, and however much there is to read.
TEST(BasicQuestions, StandAboveTheReasonForAMistakeAlsoInATurnedWindow) {
    constexpr float card = 700;
    QuestionApp app({1920, 3072});
    Json answers = Json::array();
    for (const char* thing : {"things/cat", "things/fish", "things/cake"}) answers.push_back({{"image_url", thing}});
    app.Show(BasicQuestion("select_image_answer", "Wat kun je eten?", answers));
    app.Step(60);
    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{0, card});
    for (const Vec2 window : {Vec2{3072, 1920}, {1920, 3072}}) {
        app.stage.screen.pixels = app.stage.screen.reference = window;
        app.Step(60);
        for (const Ref<App::Mission::ChoiceAnswer>& answer : app.stage.Root().GetAllBelow<App::Mission::ChoiceAnswer>())
            EXPECT_GE(answer->node->Bounds().min.y, app.stage.Root().Bounds().min.y + card) << window.x;
    }
}

TEST(BasicQuestions, AllAnswersAreInSight) {
    const std::vector<std::string> sentences = {"De vogel heeft een nest.", "De slak heeft een huisje.",
                                                "De slak zingt.", "De vogel heeft een huisje.", "De slak slaapt."};
    const std::vector<std::string> pictures = {"things/boat", "things/bike", "things/key",
                                               "things/cat",  "things/car",  "things/cake"};
    for (const Vec2 window : {Vec2{1080, 1920}, {1080, 2400}, {3200, 1440}, {1920, 3072}, {3072, 1920}}) {
        QuestionApp app(window);
        for (const bool isPicture : {false, true}) {
            Json answers = Json::array();
            for (const std::string& shown : isPicture ? pictures : sentences) {
                answers.push_back(Answer(shown.c_str(), answers.size() < 2));
                answers.back()["audio_url"] = "answer.ogg";
                if (isPicture) answers.back()["image_url"] = shown;
            }
            app.Show(BasicQuestion(isPicture ? "multiselect_image_answer" : "multiselect",
                                   "De slak en de vogel wonen in de tuin. Wat klopt?", answers));
            app.Step(90);
            const Rect view = app.Find("question_screens.view")->Bounds();
            const auto shown = app.Find("choice")->GetAllBelow<App::Mission::ChoiceAnswer>();
            EXPECT_EQ(shown.size(), answers.size());
            for (const auto& answer : shown) {
                const Rect place = answer->node->Bounds();
                EXPECT_EQ(place.Overlap(view), place) << window.x << (isPicture ? " picture" : " sentence");
            }
            EXPECT_TRUE(app.Sees("mascot.kelmo")) << window.x << "x" << window.y;
        }
    }
}

TEST(BasicQuestions, AnswersStandInPairsWhereAColumnWouldBeTooHigh) {
    const Json animals = {Answer("Ezel", true), Answer("Haan", true),  Answer("Wolf", false),
                          Answer("Poes", true), Answer("Gans", false), Answer("Hond", true)};
    for (const Vec2 window : {Vec2{2560, 1440}, {1920, 2159}}) {
        QuestionApp app(window);
        for (const int count : {6, 3}) {
            app.Show(BasicQuestion("multiselect", "Welke dieren horen bij de Bremer stadsmuzikanten?",
                                   Json(animals.begin(), animals.begin() + count)));
            const Rect atFirst = app.Find("question.text")->Bounds();
            app.Step(90);
            std::vector<Rect> parts = {app.Find("question.text")->Bounds()};
            EXPECT_EQ(parts[0], atFirst) << "nothing moves before the child's eyes";
            for (const auto& answer : app.Find("choice")->GetAllBelow<App::Mission::ChoiceAnswer>())
                parts.push_back(answer->node->Bounds());
            const Rect view = app.Find("question_screens.view")->Bounds();
            for (const Rect& part : parts) EXPECT_EQ(part.Overlap(view), part) << window.x << ": " << count;
            EXPECT_EQ(parts.at(1).min.y == parts.at(2).min.y, count == 6) << "two in a row";
        }
    }
}

TEST(BasicQuestions, AnswersHaveTheSameLettersAlsoInAnotherWindowAndUnderAFinger) {
    QuestionApp app({3072, 1920});
    const std::vector answers = {Answer("De vogel heeft een nest, en de slak heeft een huisje.", true),
                                 Answer("De slak zingt.", false), Answer("De vogel zingt.", true)};
    app.Show(BasicQuestion("multiselectreading", "Wat klopt?", answers));
    app.TakeErrors();  // there is no passage
    const auto sizes = [&] {
        std::set<float> found;
        for (const auto& words : app.Find("choice")->GetAllBelow<AnswerButtonText>()) found.insert(words->GetFontSize());
        return found;
    };
    for (const Vec2 window : {Vec2{3072, 1920}, {2560, 1440}, {1080, 1920}, {3072, 1920}}) {
        app.stage.screen.pixels = app.stage.screen.reference = window;
        app.Step(60);
        const std::set<float> atRest = sizes();
        EXPECT_EQ(atRest.size(), 1u) << window.x;
        app.Press("reading_answer.content");  // the longest one: picked, and in the next window no longer
        app.Step(20);
        EXPECT_EQ(sizes(), atRest) << window.x;
        app.Release();
    }
}

}  // namespace
}  // namespace Kelmo
