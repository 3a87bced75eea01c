#include "core/signals/mission_signals.h"
#include "mission/question/mission_context.h"
#include "mission/session/quiz_session_manager.h"
#include "questions/tiles/answer_button.h"
#include "testing/ear.h"
#include "testing/question_app.h"
#include "ui/buttons/bevel_toggle.h"

#include <gtest/gtest.h>

#include <set>

namespace Kelmo {
namespace {

Json Question(const std::string& question, const std::vector<std::string>& answers, const std::string& right) {
    Json list = Json::array();
    for (const std::string& answer : answers) list.push_back({{"answer", answer}, {"is_correct", answer == right}});
    return {{"question_type", "select"}, {"display_type", "standard"}, {"layout_v2", true},
            {"can_display_question_text", true}, {"question", question}, {"answers", list}};
}

TEST(SelectQuestion, TellsWhetherThePickIsRight) {
    QuestionApp app;
    app.Show(Question("7 × 8", {"54", "56", "63", "48"}, "56"));
    app.Step(60);
    app.SavePicture("question-normal");
    app.TapText("54");
    app.Step(15);
    app.SavePicture("question-picked");
    app.TapText("56");
    app.Until([&] { return app.Sees("wrongMark"); }, 60);
    EXPECT_EQ(app.Reports(), "wrong \"54\"") << "it counts from here on";
    app.Step(60 * 2);
    app.SavePicture("question-wrong");
    EXPECT_TRUE(app.Sees("rightMark")) << "no meaning by colour alone";
    EXPECT_FALSE(app.MayGoOn());
    app.Step(30);
    EXPECT_TRUE(app.MayGoOn());

    app.Show(Question("7 × 8", {"54", "56", "63", "48"}, "56"));
    app.TapText("56");
    app.Until([&] { return app.Sees("rightMark"); }, 60);
    EXPECT_EQ(app.Reports(), "right \"56\"");
    app.Step(30);
    app.SavePicture("question-right");
    EXPECT_FALSE(app.MayGoOn());
    app.Step(35);
    EXPECT_TRUE(app.MayGoOn());
}

TEST(SelectQuestion, KeepsTheResultToItselfWhereNoneIsTold) {
    QuestionApp app;
    Json question = Question("7 × 8", {"54", "56"}, "56");
    question["no_feedback"] = true;
    app.graph.Get<App::Mission::QuizSessionManager>()->shownQuestion =
        Make<App::Mission::PlayItem>(app.bus, Make<App::Mission::MissionQuestionModel>(question));
    app.Show(question);
    app.TapText("54");
    app.Step(80);
    app.SavePicture("question-untold");
    EXPECT_FALSE(app.Sees("wrongMark"));
    app.Step(30);
    EXPECT_EQ(app.Reports(), "wrong \"54\"");
}

TEST(SelectQuestion, ReadsTheQuestionAndShowsItsPicture) {
    QuestionApp app;
    app.questionFiles->files = {"question.ogg"};
    Json question = Question("Hoe laat is het op deze klok?", {"3 uur", "4 uur", "12 uur", "half 4"}, "4 uur");
    question["audio_url"] = "question.ogg";
    question["image_url"] = "subjects/clock";
    app.Show(question);
    app.Step(10);
    EXPECT_TRUE(app.Find("question.audio_button")->Get<BevelToggle>()->IsOn()) << "the speaker is reading";
    app.Step(50);
    app.SavePicture("question-picture");

    const Ref<Node> picture = app.Find("question.image");
    EXPECT_EQ(picture->Get<Picture>()->sprite, app.questionFiles->GetImage("subjects/clock"));
    EXPECT_TRUE(app.CanTap(*picture));
}

// While somebody drags the window's corner.
TEST(SelectQuestion, AnswersStandBesideTheQuestionOnWideScreensOnly) {
    QuestionApp app({3072, 1920});
    Json question = Question("Hoe laat is het?", {"3 uur", "4 uur", "12 uur", "half 4"}, "4 uur");
    question["image_url"] = "subjects/clock";
    app.Show(question);
    for (const float width : {3072, 2080, 2560}) {
        app.stage.screen.pixels = app.stage.screen.reference = {width, 1920};
        app.Step(30);
        const Rect asked = app.Find("question")->Bounds();
        for (const Ref<Node>& button : app.Find("answers")->Children()) {
            const Rect answer = button->Bounds();
            EXPECT_TRUE(width > 2100 ? answer.min.x > asked.max.x : answer.max.y < asked.min.y) << width;
            EXPECT_GT(answer.Size().x, 400);
        }
    }
}

TEST(SelectQuestion, SentencesStandInTwoColumnsOnAnUprightTablet) {
    QuestionApp app(TestApp::tablet);
    const std::string cat = "een kat met een lange staart";
    app.Show(Question("Wie zit er op het hek?", {cat, cat + "!", cat + "?", "een vis"}, cat));
    app.Step(30);
    std::set<float> columns;
    for (const Ref<Node>& button : app.Find("answers")->Children()) columns.insert(button->Bounds().min.x);
    EXPECT_EQ(columns.size(), 2u);
}

TEST(SelectQuestion, MivoSitsBesideWhatThePictureShows) {
    QuestionApp app;
    for (const auto& [file, leavesRoom] : {std::pair{"things/apple", true}, {"dots/3", false}}) {
        Json question = Question("Wat zie je?", {"dit", "dat"}, "dit");
        question["image_url"] = file;
        app.Show(question);
        app.Step(60);
        const Ref<Picture> picture = app.Find("question.image")->Get<Picture>();
        const Ref<Picture> mivo = app.Find("mivo")->Get<Picture>();
        const Vec2 shape = picture->sprite->size;
        const Rect room = picture->node->Bounds();
        const float drawn = std::min(room.Size().x, room.Size().y * shape.x / shape.y);
        EXPECT_EQ(mivo->IsEnabled(), leavesRoom) << file;
        if (leavesRoom) EXPECT_GE(mivo->node->Bounds().min.x, room.Centre().x + drawn / 2 - 1) << file;
    }
}

TEST(SelectQuestion, ALightShowsWhichAnswerIsRead) {
    QuestionApp app;
    app.questionFiles->files = {"aap.ogg"};
    Json question = Question("Wie eet een banaan?", {"een aap", "een vis"}, "een aap");
    question["answers"][0]["audio_url"] = "aap.ogg";
    app.Show(question);
    app.Step(30);
    EXPECT_FALSE(app.Sees("answers.light"));
    app.Tap("answers.quiet_speaker");
    app.Step(5);
    EXPECT_TRUE(app.Sees("answers.light"));
    app.SavePicture("question-heard");
    app.Step(90);
    EXPECT_FALSE(app.Sees("answers.light"));
}

TEST(SelectQuestion, FitsEveryScreen) {
    const struct {
        const char* name;
        Vec2 canvas;
    } screens[] = {{"tablet", QuestionApp::tablet}, {"landscape", QuestionApp::phoneOnItsSide}, {"tall", {1080, 2400}}};
    for (const auto& [name, canvas] : screens) {
        QuestionApp app(canvas);
        app.Show(Question("Hoeveel poten hebben een spin en een mier samen?", {"12", "14", "16", "18"}, "14"));
        app.Step(60);
        app.SavePicture(std::string("question-") + name);
        app.TapText("14");
        app.Step(95);
        EXPECT_EQ(app.Reports(), "right \"14\"") << name;
    }
}

TEST(SelectQuestion, LongAnswersStayOnTheirTilesAndKeepTheQuestionInSight) {
    const std::string longest = "Omdat de arbeidsongeschiktheidsverzekering dat uitdrukkelijk zo voorschrijft";
    const std::vector<std::string> answers{"Daarom", longest, "Zomaar", "Dat weet niemand", "Dat is niet zo"};
    for (const Vec2 canvas : {QuestionApp::phone, QuestionApp::phoneOnItsSide}) {
        QuestionApp app(canvas);
        app.Show(Question("Waarom is dat zo?", answers, ""));
        app.Step(30);
        for (const auto& tile : app.Find("answers")->GetAllBelow<AnswerTile>()) {
            const Rect words = tile->Words()->node->Bounds();
            Rect face = tile->node->Bounds();
            face.max.y += 18 * tile->node->ToStage().Scale().y;  // it stands so high
            EXPECT_EQ(words.Overlap(face), words) << canvas.x;
        }
        EXPECT_GE(app.Find("card")->Bounds().min.y, app.Find("question_screens.view")->Bounds().min.y) << canvas.x;
    }
}

TEST(SelectQuestion, AnAnswerWithMoreLinesThanTheLongestCoversNoOther) {
    QuestionApp app(Vec2{2560, 1920});
    app.questionFiles->files = {"answer.ogg"};
    Json question = Question(
        "Wat hebben alle reptielen?",
        {"kieuwen om mee te ademen", "vleugels", "een huid met schubben", "een vacht van korte haren"}, "");
    for (Json& answer : question["answers"]) answer["audio_url"] = "answer.ogg";
    app.Show(question);
    app.Step(60);
    const auto tiles = app.Find("answers")->GetAllBelow<AnswerTile>();
    EXPECT_GT(tiles[0]->node->Bounds().min.y, tiles[2]->node->Bounds().max.y);
    app.SavePicture("question-lines");
}

TEST(SelectQuestion, FourAnswersOfTwoLinesFitBesideTheQuestion) {
    QuestionApp app(QuestionApp::phoneOnItsSide);
    app.Find("belowHeader")->SetOffsets({{}, {0, -50}});  // as below the higher header of a battle
    const std::string right = "een huid met schubben";
    app.Show(Question("Wat hebben alle reptielen?",
                      {"kieuwen om mee te ademen", "vleugels", right, "een vacht van korte haren"}, right));
    app.Step(60);
    const Rect view = app.Find("question_screens.view")->Bounds();
    const auto tiles = app.Find("answers")->GetAllBelow<AnswerButton>();
    for (const auto& tile : tiles) EXPECT_GE(tile->node->Bounds().min.y, view.min.y);

    const auto reports = Make<Ear>(*app.bus, MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk);
    app.TapText(right);
    app.Step(120);
    const Vec2 coins = reports->Last<Ref<App::Mission::AnswerActionParameters>>()->coinAnimStartPosition;
    EXPECT_TRUE(tiles[2]->node->Bounds().Contains(coins)) << "they fly from the answer that has earned them";
}

TEST(SelectQuestion, WithoutAnswersItIsOnlyRead) {
    QuestionApp app;
    app.Show(Question("Kijk goed naar de tekst.", {}, ""));
    app.Step(30);
    app.TapText("Next");
    app.Step(30);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(SelectQuestion, ALongQuestionBesideItsAnswersIsReadFromItsFirstWord) {
    QuestionApp app(QuestionApp::phoneOnItsSide);
    std::string question;
    for (int i = 0; i < 100; ++i) question += "nog een zin. ";
    app.Show(Question(question, {"ja", "nee"}, "ja"));
    app.Step(120);
    const float top = app.Find("question_screens.view")->Bounds().max.y;
    EXPECT_LT(app.Find("card")->Bounds().max.y, top);
    EXPECT_LT(app.Find("answer_button")->Bounds().max.y, top);
}

TEST(SelectQuestion, ALongQuestionGoesOnRightBelowItsSpeaker) {
    for (const Vec2 canvas : {QuestionApp::phone, QuestionApp::phoneOnItsSide, Vec2{2560, 1920}}) {
        QuestionApp app(canvas);
        app.questionFiles->files.insert("question.ogg");
        Json question = Question("In het bakje van de kabelbaan passen 7 mensen. Er staan 56 mensen te wachten. Hoe vaak "
                                 "moet het bakje dan omhoog, als ze allemaal mee willen?", {"7", "8", "9", "49"}, "8");
        question["audio_url"] = "question.ogg";
        app.Show(question);
        app.Step(60);
        const Rect begin = app.Find("card.text.question_card_text")->Bounds(), rest = app.Find("overflow")->Bounds();
        EXPECT_NEAR(begin.min.y, rest.max.y, 4) << canvas.x;
    }
}

TEST(SelectQuestion, LettersFillTheirTilesOnEveryScreen) {
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide, Vec2{3072, 1920}, Vec2{2560, 1920}})
        for (const std::vector<std::string>& letters :
             {std::vector<std::string>{"n", "b", "m"}, {"15", "12", "18", "20"}}) {
            QuestionApp app(window);
            Json answers = Json::array();
            for (const std::string& letter : letters) {
                app.questionFiles->files.insert(letter);
                answers.push_back({{"answer", letter}, {"audio_url", letter}, {"is_correct", answers.empty()}});
            }
            Json question = {
                {"question_type", "select"}, {"layout_v2", true}, {"question", "3 × 5 = …"}, {"answers", answers}};
            if (letters.size() == 3)
                question.update({{"question", "Met welke letter begint dit woord?"}, {"image_url", "things/moon"}});
            app.Show(question);
            app.Step(90);
            app.SavePicture(FormatText("letters-{0}-{1}-{2}", letters.size(), window.x, window.y));
            for (const Ref<Node>& tile : app.Find("answers")->Children()) {
                if (!tile->IsSwitchedOn()) continue;
                EXPECT_TRUE(app.CanTap(*tile)) << window.x;
                EXPECT_GT(tile->GetBelow<AnswerButtonText>()->node->Get<Text>()->Layout().size, 76) << window.x;
            }
        }
}

}  // namespace
}  // namespace Kelmo
