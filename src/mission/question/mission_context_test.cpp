/*
 * Checks what a context reports to the bus, what its answer writes into the form, how long a
 * solution has to stay in sight, and after which answers a fact is shown. Where order and number
 * of reports matter, a player on a test bus records them. The other tests set the fields by hand
 * and compare the result, mostly from tables of cases.
 */
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "mission/question/did_you_know_model.h"
#include "mission/question/mission_context.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

// Both commands add to one string, so a comparison shows their order and would also reveal a
// second report.
class Player : public Object {
    DESCRIBED
public:
    void Freeze() { heard += "freeze "; }
    void Answer(const Ref<AnswerActionParameters>& answer) { heard += answer->ToString(); }
    std::string heard;
};
DESCRIBE(Player,
    on<&T::Freeze>(GameSignals::cmd_freeze_gun_freeze),
    on<&T::Answer>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk))

TEST(MissionContext, OnlyTheFirstReportCounts) {
    TestApp app;
    const auto player = Make<Player>();
    app.bus->Register(*player);
    MissionContext context(app.bus, "q1", "select");
    context.SetIsCorrect("56");
    // A report sends the freeze first and then the answer. The second one, with the opposite
    // result, must leave no trace in the string.
    context.AnswerAndNext(false);
    context.AnswerAndNext(true);
    EXPECT_EQ(player->heard,
              "freeze [AnswerActionParams] question id: q1, answer type: select, is correct: False, answer text: 56");
    // A context made from a bus alone has a null answerAction, so this must do nothing. The
    // literal goes to the string overload, because the other takes exactly a bool.
    MissionContext(app.bus).SetIsCorrect("an end screen has nothing to answer");
}

TEST(AnswerActionParameters, FillsTheForm) {
    AnswerActionParameters answer;
    answer.question_id = "q1";
    answer.answer_time_in_ms = 1500;
    // Each call fills a new map from the same answer, so changes made between the calls show and
    // old keys cannot linger.
    const auto form = [&] {
        TextMap form;
        answer.UpdateDictionaryWithParams(form);
        return ToText(form);
    };
    // An empty answer_type and a zero is_completed are sent all the same, while empty extras and
    // an empty post_hash are left out.
    EXPECT_EQ(form(), R"({"answer_time_in_ms":"1500","question_id":"q1","answer_type":"","is_correct":"False",)"
                      R"("is_completed":"0"})");

    // The server is told of a right answer, and what it really was beside it, unless the screen has its own number.
    answer.is_no_feedback = true;
    // is_correct is still false here, hence the "0" beside the "True".
    EXPECT_EQ(form(), R"({"answer_time_in_ms":"1500","question_id":"q1","answer_type":"","is_correct":"True",)"
                      R"("extra_int_value1":"0","is_completed":"0"})");
    answer.extra_int_value1 = "7";
    answer.post_hash = "abc";
    EXPECT_EQ(form(), R"({"answer_time_in_ms":"1500","question_id":"q1","answer_type":"","is_correct":"True",)"
                      R"("extra_int_value1":"7","is_completed":"0","post_hash":"abc"})");
}

TEST(AnswerActionParameters, LeavesTimeToSeeWhatWasRight) {
    // A wrong answer gets solutionIn, or 0 if that is unset, plus the 1.5 of timeForSolution, but
    // not less than 0: -1 leaves 0.5, and -2 leaves 0. A right answer gets time only when
    // solutionIn is set, and an untold one gets none.
    const struct {
        bool isRight, isUntold;
        std::optional<float> solutionIn;
        float seconds;
    } cases[] = {{true, false, {}, 0},   {false, false, {}, 1.5f}, {false, false, 1, 2.5f}, {false, false, -1, 0.5f},
                 {false, false, -2, 0},  {true, false, 0, 1.5f},   {false, true, 1, 0}};
    for (const auto& [isRight, isUntold, solutionIn, seconds] : cases) {
        AnswerActionParameters answer;
        answer.is_correct = isRight;
        answer.is_no_feedback = isUntold;
        answer.solutionIn = solutionIn;
        // A 9 in the message means that solutionIn was unset.
        EXPECT_EQ(answer.TimeToSeeSolution(), seconds) << isRight << isUntold << solutionIn.value_or(9);
    }
    // The answer starts as a wrong one, so its time counts: 1 second until the solution stands
    // there and 3 for reading make 4.
    MissionContext context(nullptr, "q1", "");
    context.ShowsSolutionIn(1, MissionContext::byReading);
    EXPECT_EQ(context.answerAction->TimeToSeeSolution(), 4);
}

TEST(DidYouKnowModel, KnowsWhomTheFactIsFor) {
    TestApp app;
    const Ref<DidYouKnowModel> model = app.graph.Get<DidYouKnowModel>();
    const struct {
        const char* question;
        bool afterRight, afterWrong;
    } cases[] = {
        {R"({"did_you_know_show_status": "ALWAYS"})", true, true},
        {R"({"did_you_know_show_status": "correct"})", true, false},
        {R"({"did_you_know_show_status": "INCORRECT"})", false, true},
        {R"({"did_you_know_show_status": "on Sundays"})", true, true},
        {R"({})", true, true},
    };
    // One model takes all the rows, so each question has to replace the status before it: the
    // third row would fail if "correct" stayed.
    for (const auto& [question, afterRight, afterWrong] : cases) {
        model->SetJsonQuestion(Json::parse(question));
        model->isCorrectAnswer = true;
        EXPECT_EQ(model->ShowDyk(), afterRight) << question;
        model->isCorrectAnswer = false;
        EXPECT_EQ(model->ShowDyk(), afterWrong) << question;
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
