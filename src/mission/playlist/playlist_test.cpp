/*
 * Checks the order of the questions and the fetching of their files without any screen. Two test
 * caches take the place of memory and disk; they write down each file they are asked for, and
 * files arrive or fail only when a test says so. That makes each step of fetching ahead visible in
 * the text that Asked returns. The last tests look at the list of files in a question and at the
 * score for fast answers.
 */
#include "mission/playlist/mission_playlist.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct PlaylistTest : testing::Test {
    PlaylistTest() {
        // The caches are provided before the playlist is fetched from the graph, so that it is
        // built with them.
        app.graph.Provide<IImageDownloader>(memory, "Questions");
        app.graph.Provide<IAudioDownloader>(memory, "Questions");
        app.graph.Provide<IFallbackImageDownloader>(disk, "_QuestionsL2");
        app.graph.Provide<IFallbackAudioDownloader>(disk, "_QuestionsL2");
        memory->whenAsked = [this](const std::string& url) { asked += url + " "; };
        disk->whenAsked = [this](const std::string& url) { asked += url + "* "; };
        playlist = app.graph.Get<MissionPlaylist>("MissionPlaylist");
        // Off by default, and then nothing beyond the next question would be fetched.
        playlist->PrefetchingEnabled = true;
    }

    // Each letter is a question with a sound of its name, and all have the same picture.
    static Json Reply(const std::string& letters) {
        Json questions = Json::array();
        for (const char letter : letters) {
            const std::string id(1, letter);
            questions.push_back({{"id", id}, {"audio_url", id}, {"image_url", "picture"}});
        }
        return {{"questions", questions}};
    }

    // Walks through the list and leaves it at the last question, so a test has to check
    // QuestionIndex before calling this.
    std::string Letters() const {
        std::string letters;
        for (int i = 0; i < playlist->NumberOfQuestions(); ++i) {
            playlist->GoToQuestion(i);
            letters += playlist->currentItem()->missionQuestionModel->question_id;
        }
        return letters;
    }

    // Empties the text as well, so each check sees only what was asked for since the one before.
    std::string Asked() { return std::exchange(asked, {}); }

    TestApp app;
    const Ref<TestCache> memory = Make<TestCache>(), disk = Make<TestCache>();
    Ref<MissionPlaylist> playlist;
    std::string asked;  // of the caches; those of the disk have a star
};

TEST_F(PlaylistTest, WrongAnswersComeAgainUnlessTheyLeadOn) {
    playlist->Init(Reply("abc"), nullptr);
    playlist->AnswerQuestion(false, false);
    playlist->AnswerResponseReceived(Json::object());
    playlist->AnswerQuestion(true, false);
    playlist->AnswerResponseReceived(Json::object());
    // Wrong, but without feedback, which counts as done: c does not come again, while the missed a
    // does.
    playlist->AnswerQuestion(false, true);
    EXPECT_EQ(playlist->QuestionIndex(), 2);
    EXPECT_EQ(Letters(), "abca");

    const auto calculator = Make<GoalBasedCalculator>();
    calculator->incorrect_score = 1;
    playlist->Init(Reply("abc"), calculator);
    playlist->AnswerQuestion(false, false);
    EXPECT_EQ(Letters(), "abc");
}

TEST_F(PlaylistTest, AnswersChangePlacesEachTimeWhereTheyMay) {
    const Json answers = {"1", "2", "3", "4", "5", "6", "7", "8"};
    const Json mixed = {{"id", "a"}, {"answers", answers}, {"shuffle_answers", true}};
    playlist->Init({{"questions", {mixed, {{"id", "b"}, {"answers", answers}}}}}, nullptr);
    // Holds the orders seen so far, beginning with the server's. An insertion succeeds only for a
    // new order, which is expected of a and not of b.
    std::set<Json> orders = {answers};
    for (int times = 1; times <= 2; ++times) {
        for (const bool mayMix : {true, false}) {
            const Json& shown = playlist->currentItem()->missionQuestionModel->data["answers"];
            EXPECT_EQ(orders.insert(shown).second, mayMix) << shown;
            EXPECT_TRUE(std::ranges::is_permutation(shown, answers));
            // Both questions are missed each time, so they come back in turn: a, b, a, b. Eight
            // answers have 40320 orders, so chance will hardly repeat one.
            playlist->AnswerQuestion(false, false);
            playlist->MoveNext();
        }
    }
}

TEST_F(PlaylistTest, AMissedQuestionComesBackWithItsRightAnswerElsewhere) {
    // The two wrong answers are equal, so two orders differ only if the right one has moved.
    const Json answers = {{{"is_correct", false}}, {{"is_correct", true}}, {{"is_correct", false}}};
    playlist->Init({{"questions", {{{"id", "a"}, {"answers", answers}, {"shuffle_answers", true}}}}}, nullptr);
    Json before;
    // With three answers, chance alone would leave the right one in place once in three times;
    // twenty rounds would hardly miss that.
    for (int times = 1; times <= 20; ++times) {
        const Json shown = playlist->currentItem()->missionQuestionModel->data["answers"];
        EXPECT_NE(std::exchange(before, shown), shown);
        playlist->AnswerQuestion(false, false);
        playlist->MoveNext();
    }
}

TEST_F(PlaylistTest, TheServerMayChangeWhatIsToCome) {
    playlist->Init(Reply("abc"), nullptr);
    // The first question has been asked and stays. x and y replace b and c, z is added, and the
    // list moves on to x.
    playlist->AnswerResponseReceived(Reply("xyz"));
    EXPECT_EQ(playlist->QuestionIndex(), 1);
    EXPECT_EQ(Letters(), "axyz");
    playlist->GoToQuestion(-4);
    EXPECT_EQ(playlist->QuestionIndex(), 0);
    playlist->GoToQuestion(10);
    EXPECT_TRUE(playlist->IsEnd());
    EXPECT_EQ(playlist->currentItem(), nullptr);
}

TEST_F(PlaylistTest, FetchesFilesAheadAndLetsGoOfThemWhenNobodyNeedsThem) {
    app.bus->Publish("model://web-socket/welcome", Json::parse(R"({"init": {"prefetch_question_count": 2}})"));
    playlist->PrepareQuestions(Reply("abcdefg"), 0);
    EXPECT_EQ(Asked(), "picture a ");
    memory->Arrive();
    // The picture is shared and already in memory, so only the sound of b is missing.
    EXPECT_EQ(Asked(), "b ");
    memory->Arrive();
    // The disk is a cache of its own and is asked for the picture again.
    EXPECT_EQ(Asked(), "picture* c* ");
    disk->Arrive();
    EXPECT_EQ(Asked(), "d* ") << "one question after the other";
    // A file that cannot be had does not stop the row: e is next.
    disk->Fail();
    EXPECT_EQ(Asked(), "e* ");
    disk->Arrive();
    // With a count of 2, c, d and e are the ones beyond the next question.
    EXPECT_EQ(Asked(), "") << "that is far enough";

    playlist->AnswerQuestion(true, false);
    playlist->AnswerResponseReceived(Json::object());
    // The empty reply moved the list on without fetching, so this call does it. It lets go of a,
    // but b still needs the picture.
    playlist->PrefetchQuestions();
    EXPECT_FALSE(memory->files.contains("a"));
    EXPECT_TRUE(memory->files.contains("picture"));
    memory->Arrive();
    // One step further, c belongs in memory, and f is the one question that has newly come within
    // reach of the disk.
    EXPECT_EQ(Asked(), "c f* ");
    playlist->Flush();
    EXPECT_TRUE(memory->files.empty());
}

TEST_F(PlaylistTest, AQuestionIsReadyAlsoWhenItsFilesCannotBeHad) {
    playlist->Init(Reply("a"), nullptr);
    bool isReady = false;
    // Init has already asked for the same files; this second request is there to see when the
    // question counts as ready.
    playlist->PrepareCurrent([&] { isReady = true; });
    EXPECT_FALSE(isReady);
    memory->Fail();
    EXPECT_TRUE(isReady);
}

TEST_F(PlaylistTest, NoQuestionWaitsForWhatIsHeardAfterItsAnswer) {
    const Json question = {{"id", "a"}, {"did_you_know", "3 × 5 is 5 + 5 + 5."}, {"did_you_know_audio_url", "why"}};
    playlist->Init({{"questions", {question}}}, nullptr);
    bool isReady = false;
    playlist->PrepareCurrent([&] { isReady = true; });
    // Nothing has arrived yet. The sound of the fact is asked for, but the question does not wait
    // for it.
    EXPECT_TRUE(isReady);
    EXPECT_TRUE(Asked().starts_with("why "));
}

TEST(QuestionFiles, AreThoseOfAllItsParts) {
    const QuestionFiles files(Json::parse(R"({
        "text_image_url": "t.png", "did_you_know_audio_url": "fact.mp3", "audio_url": null,
        "answers": [{"image_url": "a.png", "audio_url": "a.mp3", "violated_spelling_rule": {"audio_url": "rule.mp3"}},
                    {"image_url": "none", "background_color": "0x000000FF", "foreground_color": "0xFFFFFFFF"}],
        "question_medias": [{"image_url": "m.png", "background_color": ""}],
        "matching_pairs": [{"first_media": {"audio_url": "1.mp3"}, "second_media": {"image_url": "2.png"}}, 5]})"));
    // The picture "none" with its colours is no file to fetch, while m.png with an empty colour
    // is. The 5 among the pairs is passed over.
    EXPECT_EQ(files.images, (std::vector<std::string>{"t.png", "a.png", "m.png", "2.png"}));
    EXPECT_EQ(files.sounds, (std::vector<std::string>{"a.mp3", "rule.mp3", "1.mp3"}));
    EXPECT_EQ(files.soundsAfterAnswer, std::vector<std::string>{"fact.mp3"});
}

TEST(TimeBasedCalculator, FastAnswersAreWorthMore) {
    TimeBasedCalculator calculator;
    calculator.min_score = 10;
    calculator.max_score = 20;
    // The score falls evenly from 20 to 10 within the limit: 450 of 1000 gives 15.5, rounded to
    // 16. Beyond the limit it stays at 10, and a limit of 0 gives the full 20.
    const struct {
        bool isCorrect;
        int time, limit, score;
    } cases[] = {{true, 0, 1000, 20}, {true, 1000, 1000, 10}, {true, 5000, 1000, 10}, {true, 450, 1000, 16},
                 {true, 500, 0, 20},  {false, 0, 1000, 0}};
    for (const auto& [isCorrect, time, limit, score] : cases)
        EXPECT_EQ(calculator.Calc(isCorrect, time, limit), score) << time;
}

}  // namespace
}  // namespace Kelmo::App::Mission
