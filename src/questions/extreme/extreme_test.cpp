#include "questions/extreme/extreme_model.h"
#include "testing/question_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

TEST(ExtremeMultiSelect, WrongAnswersThinOutAsRightOnesAreFound) {
    QuestionApp app;
    const Json wrong{{"frequency", 3}};
    const auto game = app.graph.Get<ExtremeMultiSelectQuestionModelBuilder>()->Build(
        Json{{"min_time", 2}, {"answers", {{{"frequency", 2}, {"is_correct", true}}, wrong, wrong, wrong}}});
    EXPECT_EQ(game->max_bubbles, 3);
    EXPECT_EQ(std::pair(game->bubbles[0]->min_time, game->bubbles[0]->max_time), std::pair(2.0f, 7.0f));

    game->bubbles[1]->active_bubbles = 1;
    game->bubbles[0]->frequency = 1;
    game->UserAnswered(game->bubbles[0]);
    EXPECT_EQ(game->bubbles[1]->frequency, 2) << "the one on the screen, and one more";
    EXPECT_EQ(game->GetSumFrequencyAnswersOfType(false), 4);
    EXPECT_FALSE(game->IsQuestionAnsweredCorrectly);

    game->UserAnswered(Make<BubbleModel>());
    EXPECT_EQ(game->Lives, 3) << "that was none of its bubbles";
    game->bubbles[0]->frequency = 0;
    game->UserAnswered(game->bubbles[0]);
    EXPECT_TRUE(game->IsQuestionAnsweredCorrectly);
}

}  // namespace
}  // namespace Kelmo::App::Mission
