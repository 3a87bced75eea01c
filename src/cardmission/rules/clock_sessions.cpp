#include "cardmission/rules/clock_sessions.h"
#include "cardmission/rules/quiz_card_session_model.h"
#include "core/signals/card_mission_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::CardMission {

using namespace CardMissionSignals;

DESCRIBE(BossBattleHeaderModel, json<&T::avatar_url, &T::boss>())
DESCRIBE(BossBattleSession,
    inject<&T::progressModel, &T::dataManager>(),
    json<&T::end_card, &T::questionsCount, &T::current>())
DESCRIBE(TimedQuestionSession,
    inject<&T::progressModel, &T::dataManager, &T::routines>(),
    json<&T::end_card, &T::questionsCount, &T::current>())

static void FillFromSession(IModelizer& modelizer, DecayingProgress& progress, const Json& reply) {
    const Json session = ValueAt<Json>(reply, "session");
    if (session.is_object()) modelizer.Modelize(progress, session);
}

// ---- Against a boss

void BossBattleSession::OnStartSessionResponse(const Json& reply) {
    progressModel->Reset();
    FillFromSession(*modelizer, *progressModel, reply);
}

void BossBattleSession::QuizStarted(const Json& reply) {
    hasLost = false;
    modelizer->Modelize(*this, reply);
    const auto header = Make<BossBattleHeaderModel>();
    if (model->currentUser) header->avatar_url = model->currentUser->avatar_url;
    header->boss = model->currentCardModel->boss;
    bus->DelayedPublish(cmd_card_mission_boss_card_started, header);
    progressModel->Tick.Remove(*this);
    progressModel->Tick.Add(*this, [this] { OnTick(); });
}

void BossBattleSession::AnswerQuestion(AnswerActionParameters& answer) {
    progressModel->QuestionAnswered(answer.is_correct);
    if (progressModel->IsEnded()) {
        hasLost = !progressModel->AmIWinner();
        answer.am_i_winner = hasLost ? "false" : "true";
        if (hasLost) bus->Publish(cmd_card_mission_boss_card_lost_progressBar, Ref<QuizCardSessionModel>(*model));
    }
    bus->Publish(cmd_card_mission_boss_card_answered);
}

void BossBattleSession::OnAPIResponse(const Json& reply) { FillFromSession(*modelizer, *progressModel, reply); }

void BossBattleSession::OnTick() {
    if (!progressModel->IsEnded()) return;
    hasLost = true;
    dataManager->POST(PostWithoutData(end_card));
    bus->Publish(cmd_card_mission_boss_card_lost, model->currentCardModel);
}

// Of a loss the header tells, once its bar has shown it.
void BossBattleSession::SessionEnded() {
    progressModel->Tick.Remove(*this);
    if (!hasLost) bus->Publish(cmd_card_mission_boss_card_won, model->currentCardModel);
}

// ---- Against the clock

void TimedQuestionSession::OnStartSessionResponse(const Json& reply) {
    progressModel->Reset();
    progressModel->skin_code = model->currentCardModel->skin_code;
    FillFromSession(*modelizer, *progressModel, reply);
}

void TimedQuestionSession::QuizStarted(const Json& reply) {
    isTimeUp = false;
    modelizer->Modelize(*this, reply);
    const Ref<TimedCardModel> card = model->currentCardModel.As<TimedCardModel>();
    progressModel->SetTime(card ? card->allowed_time : TimedCardModel::usualTime);
    bus->Publish(cmd_card_mission_timed_card_started, progressModel);
    progressModel->Tick.Remove(*this);
    progressModel->Tick.Add(*this, [this] { OnTick(); });
}

void TimedQuestionSession::ShowQuestion(const Json&) {
    if (!isTimeUp) progressModel->QuestionShown();
}

void TimedQuestionSession::AnswerQuestion(AnswerActionParameters& answer) {
    progressModel->QuestionAnswered(answer.is_correct);
    bus->Publish(cmd_card_mission_time_card_answered, answer.is_correct);
}

void TimedQuestionSession::OnAPIResponse(const Json& reply) { FillFromSession(*modelizer, *progressModel, reply); }

void TimedQuestionSession::OnTick() {
    if (!progressModel->IsEnded() || std::exchange(isTimeUp, true)) return;
    bus->Publish(cmd_card_mission_timed_card_ended);
    const Ref<POSTRequest> request = PostWithoutData(end_card);
    request->background = true;
    request->onSuccess = Guarded(*this, [this](Json&) { ReturnToBoard(); });
    request->onAbort = [bus = bus] { bus->Publish(ScreenStackSignals::cmd_BackTo, CardMissionModel::Type); };
    dataManager->POST(request);
}

static Routine EndSoon(Ref<Bus> bus) {
    co_await Seconds(2.5f);  // in which the header says that time is up
    bus->Publish(cmd_card_mission_quiz_card_play_end);
}

void TimedQuestionSession::ReturnToBoard() { routines->StartRoutine(EndSoon(bus)); }

// An answer that crosses the end of the time is no victory.
void TimedQuestionSession::SessionEnded() {
    progressModel->Tick.Remove(*this);
    if (!isTimeUp) bus->Publish(cmd_card_mission_boss_card_won, model->currentCardModel);
}

}  // namespace Kelmo::App::CardMission
