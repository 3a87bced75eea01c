// What follows an answer: it is counted, signed and sent.
#include "core/signals/mission_signals.h"
#include "mission/question/preprocess.h"
#include "mission/session/quiz_session_manager.h"

namespace Kelmo::App::Mission {

void QuizSessionManager::AnswerQuestion(const Ref<AnswerActionParameters>& answer, std::function<void()> onAnswer) {
    const MissionQuestionModel& question = *shownQuestion->missionQuestionModel;
    answer->question_id = question.question_id;
    answer->answer_type = shownQuestion->context->answerType;
    answer->answer_time_in_ms = int((RunningTime() - questionStartTime).count());
    playlist->AnswerQuestion(answer->is_correct, answer->is_no_feedback);
    CalculateProgress(*answer);
    Post(*answer, [this, onAnswer, answered = shownQuestion](const Json& reply, bool offline) {
        if (shownQuestion != answered) return;  // the child has left
        if (!offline && reply.empty()) {
            logger.Error("QuizSessionManager empty JsonData response.");
            return bus->Publish(MissionSignals::cmd_mission_aborted);
        }
        OnAnswerAPIResponse(reply);
        onAnswer();
    });
}

// ---- Counting

void QuizSessionManager::CalculateProgress(AnswerActionParameters& answer) {
    const bool isRight = answer.IsCorrectOrNoFeedback();
    ++(answer.is_correct ? session->correct_count : session->incorrect_count);
    session->coins_sqp += coins_calculator->Calc(answer.IsPaid());
    session->points += points_calculator->Calc(answer.IsPaid());
    const int goal = std::max(progress_calculator->total_score, 1);
    session->percent_completed_ratio += float(progress_calculator->Calc(isRight)) / goal;
    CountGems();
    if (session->percent_completed_ratio > 0.99f) Complete(answer);
    answer.post_hash = localeConfiguration->ComputeHash(game_session_id + std::to_string(answer.answer_time_in_ms) +
                                                        std::to_string(answer.is_completed));
    progressState->bonusses = bonusses;
    CurrentQuiz->UpdateProgress(*session);
    bus->Publish(MissionSignals::cmd_mission_progress_updated, progressState);
}

void QuizSessionManager::CountGems() {
    Ref<WeeklyGemStateModel>& gem = session->weeklyGemState;
    if (!gem && weekly_gem_calculator) {
        gem = Make<WeeklyGemStateModel>();
        gem->current_gem_progress = weekly_gem_calculator->current_gem_progress;
        gem->total_gem_progress = weekly_gem_calculator->total_gem_progress;
        gem->gemIndex = weekly_gem_calculator->index;
        gem->days_left_to_earn_new_gems = weekly_gem_calculator->days_left_to_earn_new_gems;
    }
    if (gem) ++gem->progressDelta;
}

void QuizSessionManager::Complete(AnswerActionParameters& answer) {
    session->percent_completed_ratio = 1;
    session->ended = true;
    session->points = points_calculator->total_score;
    answer.is_completed = 1;
    const auto addBonus = [this](const char* type, int coins) {
        if (coins > 0) bonusses.push_back(Make<BonusModel>(type, coins));
    };
    addBonus("first_try_quiz_completion",
             progressState->quiz_reward_coins + session->coins_sqp * available_bonusses->completion_multiplier);
    addBonus("one_time_bonus_from_quiz_designer", available_bonusses->one_time_bonus);
}

// ---- Sending

void QuizSessionManager::Post(const AnswerActionParameters& answer, IDataManager::OnAnswer onAnswer) {
    const auto request = Make<POSTRequest>(answer_question);
    answer.UpdateDictionaryWithParams(request->postParameters);
    request->background = true;
    if (suggested_mission) return dataManager->POST(request, std::move(onAnswer));
    request->onSuccess = [onAnswer](const Json& reply) { onAnswer(reply, false); };
    request->onAbort = [this, answered = shownQuestion] {
        if (shownQuestion == answered) bus->Publish(MissionSignals::cmd_mission_aborted);
    };
    dataManager->POST(request);
}

void QuizSessionManager::OnAnswerAPIResponse(Json reply) {
    Preprocess::PreprocessQuestions(reply);
    playlist->AnswerResponseReceived(reply);
    if (playlist->IsEnd() && !session->ended) logger.Warning("Session {0} has run out of questions", game_session_id);
    for (const char* countedHere : {"session", "bonusses"}) reply.erase(countedHere);
    TakeOver(reply);
    FindSuggestedQuiz();
}

void QuizSessionManager::FindSuggestedQuiz() {
    constexpr std::string_view quizTypes[] = {"NextLevelQuiz", "PlayTipQuiz", "dictavo-starter-test"};
    if (!suggested_mission || std::ranges::find(quizTypes, suggested_mission->type) == std::end(quizTypes)) return;
    suggested_mission->model = session->ended ? CacheOnly_GET<QuizModel>(suggested_mission) : nullptr;
}

}  // namespace Kelmo::App::Mission
