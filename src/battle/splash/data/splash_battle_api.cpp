#include "battle/splash/data/splash_battle_api.h"

#include "mission/question/preprocess.h"

namespace Kelmo::App::SplashBattle {

DESCRIBE(SplashBattleAPI,
    singleton(),
    inject<&T::modelizer, &T::dataManager, &T::state, &T::list, &T::progress>(),
    inject<&T::playlist>(playlistName))

void SplashBattleAPI::StartMission(const BattleItemModel& item, ApiSuccess onSuccess, ApiError onError) {
    const auto request = Make<POSTRequest>(item.start);
    request->onSuccess = Guarded(*this, [this, onSuccess](Json& reply) {
        if (reply.contains("questions")) OnQuestionsReceived(reply);
        if (onSuccess) onSuccess(reply);
    });
    request->onError = std::move(onError);
    dataManager->POST(request);
}

void SplashBattleAPI::OnQuestionsReceived(Json& reply) {
    Mission::Preprocess::PreprocessQuestions(reply);
    answerAction = ValueAt<Ref<ApiAction>>(reply, "answer_question");
    modelizer->Modelize(*state, reply);
    modelizer->Modelize(*progress, reply);
    playlist->Init(reply, state->your_answer_stats->AnsweredCount(), false);
    state->expires_at = Now() + std::chrono::seconds(ValueAt<int>(reply, "expires_in"));
    initialQuestions = std::max(SplashBattleState::MAX_QUESTIONS, playlist->NumberOfQuestions());
}

void SplashBattleAPI::ShowQuestion() { progress->ShowQuestion(playlist->currentItem()->missionQuestionModel->data); }

// ---- answers ----

void SplashBattleAPI::AnswerQuestion(SplashBattleAnswerActionParameters& answer,
                                     std::function<void(const AnswerOutcome&)> callback) {
    answer.question_index = std::to_string(playlist->QuestionIndex());
    playlist->AnswerQuestion(answer.is_correct, false);
    progress->Answered(answer);

    const auto request = currentAnswerRequest = Make<POSTRequest>(answerAction);
    answer.UpdateDictionaryWithParams(request->postParameters);
    const auto goOn = [this, sent = Weak<POSTRequest>(request), callback](const Json& reply, bool isLate) {
        if (!currentAnswerRequest || !sent.Refers(*currentAnswerRequest)) return;
        currentAnswerRequest = nullptr;
        callback(isLate || !reply.contains("battle") ? OnLateReply() : OnReply(reply));
    };
    dataManager->POST(request, Guarded(*this, goOn));
}

void SplashBattleAPI::Reset() { currentAnswerRequest = nullptr; }

AnswerOutcome SplashBattleAPI::OnReply(Json reply) {
    if (reply.contains("questions")) Mission::Preprocess::PreprocessQuestions(reply);
    playlist->AnswerResponseReceived(reply);
    modelizer->Modelize(*answerResponseModel, reply);
    state->am_i_winner = answerResponseModel->progress->am_i_winner;
    state->reason = answerResponseModel->progress->reason;

    AnswerOutcome outcome{.ended = answerResponseModel->progress->session_ended,
                          .newBattle = list->GetModel(reply["battle"])};
    if (outcome.ended && reply.contains("completed_battle")) {
        outcome.completedBattle = list->ProcessCompletedModel(reply["completed_battle"]);
        list->RemoveOnly(outcome.completedBattle->id);
    }
    list->Announce();
    return outcome;
}

AnswerOutcome SplashBattleAPI::OnLateReply() {
    playlist->AnswerResponseReceived(Json::object());
    const SplashBattleAnswerStats &own = *state->your_answer_stats, &other = *state->opponent_answer_stats;
    const int answered = own.AnsweredCount(), left = initialQuestions - answered;

    if (other.AnsweredCount() == 0) {
        const bool ended = answerResponseModel->progress->session_ended = left == 0;
        if (ended) list->SetStatus(*state->battle, Status::Waiting);
        return {.ended = ended, .newBattle = state->battle};
    }
    if (answered * 100 / initialQuestions < 50) return {};

    const auto standing = [](const auto& side) { return std::pair(side.session_points, -side.TimeInMs()); };
    state->am_i_winner = standing(own) >= standing(other);  // of equal points, the quicker answers win
    const auto isRight = [](const Ref<QuizResultModel>& result) { return result->is_correct; };
    const auto otherRight = std::ranges::count_if(other.quiz_results | std::views::take(answered), isRight);
    if (left > 0 && std::abs(own.correct_count - otherRight) <= left) return {};
    list->SetStatus(*state->battle, Status::Completed);
    return {.ended = true, .completedBattle = state->battle};
}

}  // namespace Kelmo::App::SplashBattle
