#include "questions/choice/choice_question_model.h"
#include "questions/choice/game_question_models.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct ChoiceTest : testing::Test {
    ChoiceTest() {
        const auto cache = Make<TestCache>();
        app.graph.Provide<IImageDownloader>(cache, "Questions");
        app.graph.Provide<IAudioDownloader>(cache, "Questions");
    }

    Ref<ChoiceQuestionModel> Build(const std::string& type, const std::string& right, const std::string& sound = {}) {
        Json answers = Json::array();
        for (const char isRight : right) answers.push_back({{"answer", "a"}, {"is_correct", isRight == '1'}});
        answers[0]["answer"] = "first";
        answers.back()["audio_url"] = sound;
        return app.graph.Get<ChoiceQuestionModelBuilder>()->Build(Json{{"question_type", type}, {"answers", answers}});
    }
    static std::string States(const ChoiceQuestionModel& question) {
        std::string states;
        for (const auto& answer : question.answers) states += std::string(NameOf(answer->state)) + " ";
        return states;
    }

    TestApp app;
};

TEST_F(ChoiceTest, ASingleChoiceNeedsOnePickHoweverManyAreRight) {
    const auto question = Build("select", "110");
    EXPECT_EQ(question->choiceCount(), 1);
    question->UserAnswered(*question->answers[0]);
    EXPECT_TRUE(question->isAnsweredCorrect());
    EXPECT_EQ(question->AnsweredText(), "first");
    EXPECT_EQ(Build("select", "000")->choiceCount(), 1);

    const auto wrong = Build("select", "10");
    wrong->UserAnswered(*wrong->answers[1]);
    wrong->UpdateCorrected();
    EXPECT_EQ(wrong->AnsweredText(), "a") << "not the one that was right";
}

TEST_F(ChoiceTest, DancesNeedOnePickWhateverTheServerCallsThem) {
    DanceDJModel dance;
    dance.question_type = "select_text_answer";
    EXPECT_TRUE(app.graph.Get<ChoiceQuestionModelBuilder>()->Build(dance)->isSelect);
    CatapultQuestionModel catapult;
    catapult.question_type = "select_image_answer";
    EXPECT_FALSE(app.graph.Get<ChoiceQuestionModelBuilder>()->Build(catapult)->isSelect);
}

TEST_F(ChoiceTest, SeveralPicksCountTogetherAndWhatWasMissedIsShown) {
    const auto question = Build("multiselect", "11100");
    question->UserAnswered(*question->answers[0]);
    question->UserAnswered(*question->answers[4]);
    question->UserDeselected(*question->answers[0]);
    question->UserAnswered(*question->answers[1]);
    EXPECT_FALSE(question->DoesAllAnswered());
    question->UserAnswered(*question->answers[0]);
    EXPECT_TRUE(question->DoesAllAnswered());
    EXPECT_FALSE(question->isAnsweredCorrect());
    EXPECT_EQ(question->AnsweredText(), "");
    question->UpdateCorrected();
    EXPECT_EQ(States(*question), "correct correct corrected empty incorrect ");
}

TEST_F(ChoiceTest, EitherAllAnswersHaveASpeakerOrNone) {
    const auto spoken = Build("select", "10", "/hoi.ogg"), silent = Build("select", "10");
    for (const auto& answer : spoken->answers) EXPECT_TRUE(answer->model->speaker_visible);
    for (const auto& answer : silent->answers) EXPECT_FALSE(answer->model->speaker_visible);
}

}  // namespace
}  // namespace Kelmo::App::Mission
