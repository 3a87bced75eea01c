#include "questions/memory/memory_question_manager.h"
#include "core/audio/audio_signals.h"
#include "questions/memory/memory_question_signals.h"
#include "testing/ear.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

class MemoryTest : public testing::Test {
protected:
    explicit MemoryTest(Vec2 window = TestApp::phone) : app(window) {}

    // The cards can then be tapped as "cat" for the picture and "cat-word" for the word.
    void Show(std::vector<std::string> things, const std::string& display_type = "memory") {
        Json pairs = Json::array();
        for (const std::string& thing : things) {
            app.questionFiles->files.insert("things/" + thing);
            pairs.push_back({{"pair_id", pairs.size()},
                             {"first_media", {{"image_url", "things/" + thing}}},
                             {"second_media", {{"text", thing}}}});
        }
        app.Show({{"question_type", "memory"}, {"display_type", display_type}, {"question", question},
                  {"show_time", 1}, {"correct_show_time", 1}, {"matching_pairs", pairs}});
        for (const Ref<MemoryItem>& card : app.Find("cards")->GetAllBelow<MemoryItem>()) {
            const std::string& thing = things[card->Model()->pair_id];
            card->Face()->node->name = thing + (card->Model()->pairOrder == 0 ? "" : "-word");
            card->node->Find("image")->Get<Picture>()->sprite = app.stage.Shared<Sprites>().Find("things/" + thing);
        }
    }

    void Pick(const std::string& first, const std::string& second) {
        app.Tap(first);
        app.Tap(second);
        app.Step(45);
    }

    bool IsFaceDown(const std::string& card) { return app.Sees(card + ".memory_card_back"); }

    QuestionApp app;
    std::string question = "Wat hoort bij elkaar?";
};

struct MemoryOnItsSideTest : MemoryTest {
    MemoryOnItsSideTest() : MemoryTest({2560, 1440}) {}
};

struct MemoryInAVeryWideWindowTest : MemoryTest {
    MemoryInAVeryWideWindowTest() : MemoryTest({4480, 1920}) {}
};

TEST_F(MemoryTest, FoundPairsAreCollectedUntilNoneIsLeft) {
    Show({"cat", "dog", "fish"});
    app.Step(105);
    EXPECT_FALSE(IsFaceDown("cat"));
    EXPECT_THROW(app.Tap("cat"), std::runtime_error) << "they are still being dealt";
    app.SavePicture("memory-dealt");
    app.Step(75);
    EXPECT_TRUE(IsFaceDown("cat"));

    const auto sounds = Make<Ear>(*app.bus, AudioSignals::cmd_Sfx_Play);
    Pick("cat", "dog-word");
    EXPECT_EQ(sounds->Last<std::string>(), MemoryQuestionSignals::sfx_Incorrect_Flip);
    EXPECT_FALSE(IsFaceDown("cat"));
    app.Step(120);
    EXPECT_TRUE(IsFaceDown("cat")) << "they do not belong together";

    Pick("cat", "cat-word");
    EXPECT_EQ(sounds->Last<std::string>(), MemoryQuestionSignals::sfx_Correct_Flip);
    app.SavePicture("memory-found");
    app.Step(90);
    EXPECT_EQ(app.Find("count")->Get<Text>()->text, "1");
    Pick("dog", "dog-word");
    app.SavePicture("memory-playing");
    Pick("fish-word", "fish");
    EXPECT_EQ(app.Reports(), "right \"\"") << "though the pair is still on its way";
    app.Step(120);
    app.SavePicture("memory-collected");
    EXPECT_FALSE(app.MayGoOn());
    app.Step(90);
    EXPECT_TRUE(app.MayGoOn());
}

TEST_F(MemoryTest, LookingAtTheCollectionLosesNothing) {
    Show({"cat", "dog", "fish"}, "standard");
    app.Step(120);
    Pick("cat", "cat-word");
    app.Step(90);
    Pick("dog", "dog-word");  // are on their way
    app.Tap("fish");          // waits for a second one
    app.Step(10);
    app.Tap("found");
    app.Step(30);
    EXPECT_EQ(app.Find("collection")->Children().size(), 4);
    EXPECT_EQ(app.Find("count")->Get<Text>()->text, "2");
    app.Tap("found");
    app.Step(30);
    app.Tap("fish");
    app.Step(30);
    EXPECT_TRUE(app.Sees("fish")) << "no card is a pair by itself";
    app.Tap("fish-word");
    app.Step(60 * 5);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST_F(MemoryTest, WordsKeepTheirTeachersColoursInTheCollection) {
    const Json cream = {{"text", "cat"}, {"background_color", "0xFFF1C9FF"}, {"foreground_color", "0x2B2B40FF"}};
    app.Show({{"question_type", "memory"}, {"display_type", "standard"}, {"question", question},
              {"matching_pairs", {{{"pair_id", 1}, {"first_media", cream}, {"second_media", cream}}}}});
    const Ref<Picture> field = app.Find("cards")->GetBelow<CardFace>()->node->Find("field")->Get<Picture>();
    const Color own = field->color;
    app.Step(120);
    app.bus->Publish(MemoryQuestionSignals::cmd_Show_Collected_Cards);
    app.Step(10);
    app.bus->Publish(MemoryQuestionSignals::cmd_Show_Collected_Cards);
    app.Step(10);
    EXPECT_EQ(field->color, own);
}

TEST_F(MemoryTest, AShakeThatIsCutShortLeavesNoCardAskew) {
    Show({"cat", "dog", "fish"}, "standard");
    app.Step(120);
    Pick("cat", "cat-word");
    app.Step(90);
    app.Tap("dog");
    app.Tap("fish");
    const Node& body = *app.Find("dog")->Parent();
    app.Until([&] { return std::abs(body.rotation.z) > 1; }, 60);
    for (int taps = 0; taps < 2; ++taps) {
        app.bus->Publish(MemoryQuestionSignals::cmd_Show_Collected_Cards);
        app.Step(120);
    }
    EXPECT_NEAR(body.rotation.z, 0, 0.01);
}

TEST_F(MemoryTest, ManyCardsFitTheScreen) {
    Show({"cat", "dog", "fish", "bike", "car", "umbrella"});
    app.Step(105);
    app.SavePicture("memory-many");

    std::vector<Rect> places;
    for (const Ref<MemoryItem>& card : app.Find("cards")->GetAllBelow<MemoryItem>()) {
        const Rect place = card->node->Bounds();
        EXPECT_EQ(place.Overlap(app.stage.Root().Bounds()), place) << card->Face()->node->name;
        for (const Rect& other : places) EXPECT_FALSE(place.Overlaps(other)) << card->Face()->node->name;
        places.push_back(place);
    }
    EXPECT_EQ(places.size(), 12u);
}

TEST_F(MemoryOnItsSideTest, EightCardsAreInSightBelowALongQuestion) {
    question = "Zoek de woorden en de plaatjes die allemaal iets met elkaar te maken hebben.";
    Show({"cat", "dog", "fish", "bike"});
    app.Step(105);
    const Rect view = app.Find("game")->Bounds();
    for (const Ref<MemoryItem>& card : app.Find("cards")->GetAllBelow<MemoryItem>())
        EXPECT_GE(card->node->Bounds().min.y, view.min.y) << card->Face()->node->name;
}

TEST_F(MemoryInAVeryWideWindowTest, AllCardsAreInSight) {
    Show({"cat", "dog", "fish"});
    app.Step(105);
    const Rect view = app.Find("game")->Bounds();
    for (const Ref<MemoryItem>& card : app.Find("cards")->GetAllBelow<MemoryItem>()) {
        const Rect place = card->node->Bounds();
        EXPECT_EQ(place.Overlap(view), place) << card->Face()->node->name;
    }
}

TEST_F(MemoryTest, EightCardsAreLargestInTwoColumns) {
    Show({"cat", "dog", "fish", "bike"});
    std::set<float> columns;
    for (const Ref<MemoryItem>& card : app.Find("cards")->GetAllBelow<MemoryItem>())
        columns.insert(std::round(card->node->Bounds().min.x));
    EXPECT_EQ(columns.size(), 2u);
}

}  // namespace
}  // namespace Kelmo
