#include "cardmission/rules/counting_sessions.h"
#include "cardmission/rules/quiz_card_session_model.h"
#include "core/signals/card_mission_signals.h"

namespace Kelmo::App::CardMission {

using namespace CardMissionSignals;

DESCRIBE(BaseCardSession)
DESCRIBE(OneShotHeaderModel, json<&T::correct, &T::coins_when_correct, &T::skin_code, &T::WillEnd>())
DESCRIBE(CorrectQuestionsSession)
DESCRIBE(StreakQuestionsSession)
DESCRIBE(PlayQuestionsSession)
DESCRIBE(OnboardingCardSession, json<&T::end_steps>())
DESCRIBE(OneshotQuestionsSession)

int CountingSession::CoinsFor(bool counts) const {
    const Ref<CoinConfigModel>& coins = model->coins_config;
    if (!coins) return 0;
    return counts ? coins->coins_when_correct : coins->coins_when_incorrect;
}

void CountingSession::SessionEnded() { bus->Publish(cmd_card_mission_quiz_card_play_end); }

// ---- Right answers

void CorrectQuestionsSession::Begin(const char* icon) {
    progressModel->header_icon_type = icon;
    progressModel->skin_code = model->currentCardModel->skin_code;
    progressModel->max_count = model->total_questions;
    bus->Publish(cmd_card_mission_discrete_progress_init, progressModel);
}

void CorrectQuestionsSession::Show(int count, int coins) {
    progressModel->current_count = count;
    progressModel->coins += coins;
    bus->Publish(cmd_card_mission_discrete_progress_update, progressModel);
}

void CorrectQuestionsSession::AnswerQuestion(AnswerActionParameters& answer) {
    const bool counts = answer.IsCorrectOrNoFeedback();
    Show(progressModel->current_count + counts, CoinsFor(counts));
}

void StreakQuestionsSession::AnswerQuestion(AnswerActionParameters& answer) {
    Show(answer.is_correct ? progressModel->current_count + 1 : 0, CoinsFor(answer.is_correct));
}

// ---- Any answers

void PlayQuestionsSession::QuizStarted(const Json&) {
    current = 0;
    questionsCount = model->total_questions;
}

void PlayQuestionsSession::AnswerQuestion(AnswerActionParameters& answer) {
    progressModel->coins += CoinsFor(answer.IsCorrectOrNoFeedback());
    progressModel->progress = float(++current) / std::max(questionsCount, 1);
    bus->Publish(cmd_card_mission_continuous_progress_update, progressModel);
}

void OnboardingCardSession::OnAPIResponse(const Json& reply) {
    if (model->HasEnded()) modelizer->Modelize(*this, reply);
}

void OnboardingCardSession::SessionEnded() { bus->Publish(cmd_card_mission_onboarding_quiz_play_end, end_steps); }

// ---- No wrong one

void OneshotQuestionsSession::QuizStarted(const Json&) {
    progressModel->skin_code = model->currentCardModel->skin_code;
    if (model->coins_calculator) progressModel->coins_when_correct = model->coins_calculator->coins_pile_when_correct;
    bus->Publish(cmd_card_mission_oneshot_progress_init, progressModel);
}

void OneshotQuestionsSession::AnswerQuestion(AnswerActionParameters& answer) {
    progressModel->correct += answer.is_correct;
    progressModel->WillEnd = !answer.is_correct;
    bus->Publish(cmd_card_mission_oneshot_progress_update, progressModel);
}

}  // namespace Kelmo::App::CardMission
