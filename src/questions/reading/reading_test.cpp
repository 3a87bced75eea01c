#include "core/signals/mission_signals.h"
#include "questions/reading/reading_comprehension_question_screen.h"
#include "testing/eye.h"
#include "testing/question_app.h"
#include "ui/keyboard/keyboard.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

// Every line ends where a line break says so.
const Json passage = {
    {"type", "QuestionTextSnippet"}, {"font_size", 14}, {"numbering_style", "line"},
    {"intro", "Lees de tekst."}, {"title", "De koning\nvan de zee"}, {"outro", "Einde"},
    {"snippet", "<p>één\n<ref to=\"a\">twee</ref>\ndrie</p><p>  </p><figure><img src=\"animals/octopus\"/>"
                "<figcaption>Een octopus</figcaption></figure><h2>Kop</h2><p>\nvier\nvijf</p>dropped"},
    {"indices", {{{"ref_index", "a"}, {"paragraph", 0}, {"start_index", 4}, {"end_index", 8}},
                 {{"ref_index", "b"}, {"paragraph", 0}, {"start_index", 9}, {"end_index", 13}},
                 {{"ref_index", "b"}, {"paragraph", 2}, {"start_index", 16}, {"end_index", 25}},
                 {{"ref_index", "lost"}, {"paragraph", 7}}}}};

class ReadingTest : public testing::Test {
protected:
    void Show(const std::string& type, const Json& changes = Json::object()) {
        Json snippet = passage;
        snippet.update(changes);
        const std::string href = "/snippets/" + std::to_string(++passages);
        Json reply = {{"_pre_fetched_data_", Json::array({{{"href", href}, {"data", snippet}}})}};
        app.data->ProcessPreFetchedData(reply);
        Json answers = {{{"answer", "drie"}, {"is_correct", true}}, {{"answer", "vier"}, {"is_correct", true}}};
        if (type != "openreading") answers.push_back({{"answer", "<ref to=\"a\" data-content=\"twee\"></ref>"}});
        app.Show({{"question_type", type}, {"question", "Wat betekent <ref to=\"a\" data-content=\"twee\"></ref>?"},
                  {"get_text_snippet", {{"href", href}}}, {"answers", answers}});
        app.Step(60);
    }

    std::string Numbers() {
        std::string numbers;
        for (const Ref<ReaderTextSnippet>& part : app.Find("reader")->GetAllBelow<ReaderTextSnippet>())
            numbers += part->node->Find("index")->Get<Text>()->text + "|";
        std::ranges::replace(numbers, '\n', ' ');
        return numbers;
    }

    std::string Dissect(const std::string& text) {
        return app.stage.Root().GetBelow<ReadingComprehensionQuestionScreen>()->DissectReferences(text);
    }

    QuestionApp app;
    int passages = 0;
};

TEST_F(ReadingTest, LinesOrParagraphsAreNumbered) {
    const std::tuple<Json, const char*, const char*> cases[] = {
        {Json::object(), "||1 2 3|4|5 6||", "<i>q (Line 3 - 6)</i>"},
        {{{"start_from_head", true}}, "|1 2|3 4 5|6|7 8||", "<i>q (Line 5 - 8)</i>"},
        {{{"numbering_style", "paragraph"}, {"font_size", 99}}, "||1|2|3||", "<i>q (Paragraph 1 - 3)</i>"},
    };
    for (const auto& [changes, numbers, reference] : cases) {
        Show("selectreading", changes);
        EXPECT_EQ(Numbers(), numbers);
        EXPECT_EQ(Dissect(R"(<ref to="b" data-content="q"></ref>)"), reference);
    }
}

TEST_F(ReadingTest, APassageFillsItsPaperAndNumberedLinesAreTheSameInEveryWindow) {
    std::string words;
    for (int i = 0; i < 60; ++i) words += "kelmo leest ";
    for (const char* numbered : {"line", "paragraph"}) {
        Show("selectreading", {{"numbering_style", numbered}, {"intro", ""}, {"title", ""},
                               {"snippet", "<p>" + words + "</p>"}, {"indices", Json::array()}});
        const Ref<Node> text = app.Find("reader_text.content");
        const std::size_t onPhone = text->Get<Text>()->LineCount();
        app.stage.screen.pixels = TestApp::tablet;
        app.Step(2);
        EXPECT_GT(text->Bounds().Size().x, app.Find("paper")->Bounds().Size().x * 0.8f) << numbered;
        EXPECT_EQ(text->Get<Text>()->LineCount() == onPhone, numbered == std::string("line"));
        app.stage.screen.pixels = TestApp::phone;
    }
}

TEST_F(ReadingTest, APassageStandsRightAboveTheCardAlsoWhenItGoesOnBelowItsPaper) {
    constexpr float card = 500, title = 56;
    app.stage.screen.pixels = app.stage.screen.reference = TestApp::phoneOnItsSide;
    const std::string picture = R"(<figure><img src="animals/octopus"/></figure>)";
    Show("selectreading", {{"snippet", "<p>één\ntwee\ndrie\nvier</p>" + picture}, {"indices", Json::array()}});
    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{0, card});
    app.Step(60);
    app.SavePicture("reading-above-card");
    EXPECT_NEAR(app.Find("paper")->Bounds().min.y, app.stage.Root().Bounds().min.y + card + title, 20);
    EXPECT_EQ(Eye(app.stage).Complaints(), "");
}

TEST_F(ReadingTest, ReferencesBecomeQuotationsHoweverTheyAreWritten) {
    Show("selectreading");
    const std::pair<const char*, const char*> cases[] = {
        {R"(<ref to="a" data-content="q">x </ref>, <ref to="a" data-content="q">y </ref>)",
         "x <i>q (Line 2)</i>, y <i>q (Line 2)</i>"},
        {R"(<ref to="lost" data-content="q"></ref>)", "<i>q</i>"},
        {R"(a <ref to="a" data-content="q">b)", "a b"},
        {"a <ref to", "a <ref to"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(Dissect(text), expected);
}

TEST_F(ReadingTest, AnswersArePickedOrTyped) {
    Show("multiselectreading");
    app.SavePicture("reading-choice");
    EXPECT_EQ(app.Find("reader")->Get<CanvasGroup>()->alpha, 1);
    app.TapText("drie");
    app.TapText("<i>twee (Line 2)</i>");
    app.Step(30);
    EXPECT_EQ(app.Reports(), "wrong \"\"");

    Show("openreading", {{"snippet", "<figure><img></figure><p>Zonder plaatje</p>"}});
    EXPECT_EQ(app.Find("reader")->Get<CanvasGroup>()->alpha, 1);
    app.Step(90);
    const auto heightOfPassage = [&] { return app.Find("paper")->Bounds().Size().y; };
    const float whole = heightOfPassage();
    EXPECT_FALSE(app.Sees("keyboard_screen.CheckKey")) << "there is something to read first";
    app.Tap("openAnswerPanel.field");
    app.Step(60);
    const float aboveFoot = app.Find("openAnswerPanel.frame")->Bounds().min.y - app.stage.Root().Bounds().min.y;
    EXPECT_GE(aboveFoot, Keyboard::HeightOn(app.stage));
    const float aboveKeyboard = heightOfPassage();
    app.Tap("paper");
    app.Step(60);
    EXPECT_FALSE(app.Sees("keyboard_screen.CheckKey"));
    EXPECT_EQ(heightOfPassage(), whole) << "to look something up";
    EXPECT_GT(whole, aboveKeyboard * 1.5f);
    app.Tap("openAnswerPanel.field");
    app.Step(60);
    EXPECT_TRUE(app.CanTap("keyboard_screen.CheckKey"));
    EXPECT_EQ(heightOfPassage(), aboveKeyboard);
    app.Type("Vier");
    app.Type(Key::Enter);
    app.Step(30);
    EXPECT_EQ(app.Reports(), "right \"Vier\"");
}

// Whichever screen leaves then must not take it away from the one that has come.
TEST_F(ReadingTest, TheKeyboardIsThereForEachTypedQuestion) {
    const auto showOpen = [&] {
        app.Show({{"question_type", "open"}, {"display_type", "standard"}, {"question", "3 × 7"},
                  {"answers", {{{"answer", "21"}, {"is_correct", true}}}}});
    };
    for (int round = 0; round < 2; ++round) {
        showOpen();
        app.Step(120);
        EXPECT_TRUE(app.CanTap("keyboard_screen.CheckKey")) << "open " << round;
        Show("openreading");
        app.Step(90);
        app.Tap("openAnswerPanel.field");
        app.Step(60);
        EXPECT_TRUE(app.CanTap("keyboard_screen.CheckKey")) << "reading " << round;
    }
}

}  // namespace
}  // namespace Kelmo
