#include "account/users/extra_features.h"
#include "core/signals/mission_signals.h"
#include "engine/text/input_field.h"
#include "engine/text/text.h"
#include "testing/ear.h"
#include "testing/question_app.h"
#include "testing/typing.h"
#include "ui/buttons/contracts.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

Json DictationOf(const std::string& word, const std::vector<std::string>& sounds = {}) {
    return {{"question_type", "dictation"}, {"display_type", "standard"}, {"answers", {{{"answer", word}}}},
            {"phonemes", sounds}, {"can_display_on_screen_keyboard", !sounds.empty()}, {"dictavo_provider", "rid"}};
}

class Dictation : public testing::Test {
protected:
    void Show(const Json& question) {
        app.Show(question);
        app.Step(45);
    }
    void Tap(std::initializer_list<std::string> names) {
        for (const std::string& name : names) {
            app.Tap(name);
            app.Step(40);
        }
    }
    std::string TextOf(const std::string& name) { return app.Find(name)->Get<Text>()->text; }
    bool IsAwake(const std::string& sound) { return app.Find("board." + sound)->GetBelow<IButton>()->Interactable(); }

    QuestionApp app{{1080, 2400}};
};

TEST_F(Dictation, WrongLettersAreRefusedUntilTheRightOneIsHinted) {
    const auto answers = Make<Ear>(*app.bus, MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk);
    Show(DictationOf("zeeën"));
    TypeOnKeyboard(app, "szee");
    Tap({"BackspaceKey", "CheckKey"});
    EXPECT_EQ(TextOf("answerText"), "zee");
    EXPECT_EQ(TextOf("suggestionText"), "");
    TypeOnKeyboard(app, "e");
    EXPECT_EQ(TextOf("suggestionText"), "<alpha=#00>zee<alpha=#FF>ë");
    EXPECT_EQ(app.Reports(), "");
    app.SavePicture("dictation-hint");

    Tap({"toggle"});
    EXPECT_EQ(TextOf("answerText") + TextOf("suggestionText"), "");
    TypeOnKeyboard(app, "zeeënn");
    Tap({"CheckKey"});
    EXPECT_EQ(app.Reports(), "right \"zeeën\"");
    EXPECT_TRUE(answers->Last<Ref<App::Mission::AnswerActionParameters>>()->had_mistakes) << "and is told the reason";
}

TEST_F(Dictation, WhoeverHasCapsLockOnWritesSmallLettersToo) {
    Show(DictationOf("Hund"));
    TypeOnKeyboard(app, "h");
    EXPECT_EQ(TextOf("answerText"), "") << "a noun needs its capital";
    TypeOnKeyboard(app, "HUND");
    EXPECT_EQ(TextOf("answerText"), "Hund");
}

TEST_F(Dictation, TheKeyboardOfTheSystemAddsOneLetterAtATime) {
    app.graph.Get<ExtraFeatures>()->feature_custom_keyboard = "False";
    Show(DictationOf("zo'n"));
    app.Type("zo");
    app.Type(Key::Backspace);
    EXPECT_EQ(TextOf("answerText"), "z");
    for (const char* letter : {"o", "’", "n"}) app.Type(letter);
    app.Type(Key::Enter);
    EXPECT_EQ(app.Reports(), "right \"zo'n\"");
    EXPECT_FALSE(app.Find("field")->GetBelow<InputField>()->HasFocus()) << "keys are for what follows";
}

TEST_F(Dictation, TheBoardTakesSoundsHintsAKeyAndStaysChosen) {
    Show(DictationOf("bloem", {"b", "l", "oe", "m"}));
    Tap({"toggle", "board.b", "board.l"});
    app.SavePicture("dictation-board");
    Tap({"board.o", "board.oo"});
    app.Step(30);
    EXPECT_TRUE(IsAwake("oe") && !IsAwake("o"));
    app.SavePicture("dictation-board-hint");
    Tap({"board.oe", "board.m", "check"});
    EXPECT_EQ(app.Reports(), "right \"bloem\"");

    Show(DictationOf("kat"));
    EXPECT_TRUE(app.CanTap("keyboard.k"));
    Show(DictationOf("vis", {"v", "i", "s"}));
    EXPECT_TRUE(app.CanTap("board.v"));
    EXPECT_EQ(TextOf("answerText"), "");
}

TEST_F(Dictation, WhoeverTypesWhileTheBoardIsShownHasChosenTheKeyboard) {
    app.stage.screen.pixels = app.stage.screen.reference = TestApp::phoneOnItsSide;  // its middle is above the board
    for (const char* isOwn : {"True", "False"}) {
        app.graph.Get<ExtraFeatures>()->feature_custom_keyboard = isOwn;
        Show(DictationOf("aap", {"aa", "p"}));
        Tap({"toggle", "board.aa"});
        app.Type("p");
        EXPECT_EQ(TextOf("answerText"), "aa") << "this word was begun with sounds";
        Tap({"toggle"});
        for (const char* letter : {"a", "a", "p"}) app.Type(letter);
        EXPECT_EQ(TextOf("answerText"), "aap");

        Show(DictationOf("oor", {"oo", "r"}));
        EXPECT_FALSE(app.CanTap("board.oo")) << "the choice holds for the next word";
    }
}

TEST_F(Dictation, EachProviderBeginsItsBoardWithOtherSounds) {
    for (const std::string provider : {"rid", "zidk"}) {
        Json question = DictationOf("bloem", {"b", "l", "oe", "m"});
        question["dictavo_provider"] = provider;
        Show(question);
        if (provider == "rid") Tap({"toggle"});  // the other word begins with the board
        const bool beginsWithVowels = app.Find("board.a")->Bounds().min.y > app.Find("board.b")->Bounds().min.y;
        EXPECT_EQ(beginsWithVowels, provider == "rid");
    }
}

TEST(DictationOnATablet, ABoardThatNobodySeesMakesNoRoomForAnExplanation) {
    QuestionApp app({1920, 2560});
    app.Show(DictationOf("vis", {"v", "i", "s"}));
    TypeOnKeyboard(app, "vis");
    app.Tap("CheckKey");
    app.Step(60);
    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{0, 700});
    app.Step(40);
    EXPECT_EQ(app.Find("asked")->scale.x, 1);
}

TEST_F(Dictation, AnAnswerWithoutFeedbackIsHandedInAsTyped) {
    for (const std::string typed : {"90", "80"}) {
        Show({{"question_type", "open"}, {"display_type", "no_feedback"}, {"answers", {{{"answer", "90"}}}},
              {"question", "Hoeveel minuten is anderhalf uur?"}});
        Tap({"CheckKey"});
        TypeOnKeyboard(app, typed);
        app.SavePicture("question-no-feedback");
        Tap({"CheckKey"});
        EXPECT_EQ(app.Reports(), typed == "90" ? "right \"90\"" : "wrong \"80\"");
    }
}

TEST(OpenWithoutFeedback, ALongQuestionLeavesRoomForTheFieldAboveTheKeyboard) {
    for (const Vec2 window : {TestApp::phone, TestApp::phoneOnItsSide}) {
        QuestionApp app(window);
        app.Show({{"question_type", "open"}, {"display_type", "no_feedback"}, {"answers", {{{"answer", "90"}}}},
                  {"question", "De film begint om kwart over zeven en duurt anderhalf uur, maar halverwege is er een "
                               "pauze van tien minuten. Hoeveel minuten zit je in de zaal?"}});
        app.Step(60);
        EXPECT_GE(app.Find("field")->Bounds().min.y, app.Find("keyboard.keys")->Bounds().max.y) << window.x;
    }
}

TEST(OpenWithoutFeedback, WhatIsToBeCountedIsShownAboveTheFieldOrBesideIt) {
    for (const Vec2 window : {Vec2{1080, 1920}, {2560, 1440}, {1920, 3072}, {3072, 1920}}) {
        QuestionApp app(window);
        app.Show({{"question_type", "open"}, {"display_type", "no_feedback"}, {"answers", {{{"answer", "4"}}}},
                  {"question", "Tel de stippen en typ het getal."}, {"image_url", "dots/4"}});
        app.Step(60);
        const Rect picture = app.Find("picture")->Bounds(), field = app.Find("field")->Bounds();
        EXPECT_EQ(app.Find("shown")->Get<Picture>()->sprite, app.questionFiles->GetImage("dots/4"));
        EXPECT_GE(picture.Size().y, window.y / 12) << window.x;
        EXPECT_TRUE(picture.min.y >= field.max.y || picture.max.x <= field.min.x) << window.x;
        EXPECT_GE(field.min.y, app.Find("keyboard.keys")->Bounds().max.y) << window.x;
    }
}

}  // namespace
}  // namespace Kelmo
