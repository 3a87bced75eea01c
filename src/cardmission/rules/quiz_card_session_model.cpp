#include "cardmission/rules/quiz_card_session_model.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/time/moment.h"
#include "mission/question/mission_screen.h"
#include "mission/question/preprocess.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CoinConfigModel, json<&T::coins_when_correct, &T::coins_when_incorrect>())
DESCRIBE(CoinsCalculator, extends<CoinConfigModel>(), json<&T::coins_pile_when_correct>())
DESCRIBE(GameSessionModel, json<&T::coins, &T::ended>())
DESCRIBE(QuizCardSessionModel,
    singleton(),
    inject<&T::bus, &T::modelizer, &T::dataManager, &T::externalSessionModules, &T::quizSessionManager>(),
    inject<&T::missionPlaylist>(T::QuizCardPlaylist),
    json<&T::answer_question, &T::coins_config, &T::coins_calculator, &T::total_questions, &T::session>(),
    json<&T::quiz_exit_modal>(),
    tells<&T::ProvideSpec>())

bool QuizCardSessionModel::StartQuiz(const Ref<BaseCardModel>& card, std::function<void()> onStart,
                                     const TextMap& extraParams) {
    currentCardModel = card;
    session = Make<GameSessionModel>();
    quiz_exit_modal = nullptr;
    isUnderWay = false;
    externalSession = externalSessionModules->Resolve(card->card_type);
    if (!externalSession) return false;
    externalSession->Init(*this);
    missionPlaylist->PrefetchingEnabled = false;

    const auto request = Make<POSTRequest>(card->start);
    request->postParameters = extraParams;
    request->onSuccess = Guarded(*this, [this, onStart](Json& reply) {
        modelizer->Modelize(*this, reply);
        externalSession->QuizStarted(reply);
        onStart();
    });
    lastRequest = request;
    dataManager->POST(request);
    return true;
}

void QuizCardSessionModel::OnModelized(const Json& data) {
    Json reply = data;
    Preprocess::PreprocessQuestions(reply);
    missionPlaylist->Init(reply, nullptr);
    if (externalSession) externalSession->OnStartSessionResponse(reply);
}

void QuizCardSessionModel::ShowCurrentQuestion() {
    const Ref<PlayItem> item = quizSessionManager->shownQuestion = missionPlaylist->currentItem();
    const Json& question = item->missionQuestionModel->data;
    questionStartTime = RunningTime();
    questionId = ValueAt<std::string>(question, "id");
    answerType = ValueAt<std::string>(question, "answer_type");
    item->context->answerAction->is_no_feedback = item->isNoFeedback;  // for all who hear of the answer
    bus->Publish(MissionSignals::SHOW_QUESTION, IMissionScreenModel{question, item->context});
    externalSession->ShowQuestion(question);
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
    missionPlaylist->PrefetchQuestions();
}

void QuizCardSessionModel::AnswerQuestion(const Ref<AnswerActionParameters>& answer, std::function<void()> onAnswer) {
    isUnderWay = true;
    answer->question_id = questionId;
    answer->answer_type = answerType;
    answer->answer_time_in_ms = int((RunningTime() - questionStartTime).count());
    missionPlaylist->AnswerQuestion(answer->is_correct, false);
    externalSession->AnswerQuestion(*answer);

    const auto request = Make<POSTRequest>(answer_question);
    request->background = true;
    answer->UpdateDictionaryWithParams(request->postParameters);
    request->onSuccess = Guarded(*this, [this, onAnswer](Json& reply) {
        OnAnswerAPIResponse(reply);
        onAnswer();
    });
    request->onAbort = [bus = bus] { bus->Publish(GameSignals::cmd_freeze_gun_unfreeze); };
    lastRequest = request;
    dataManager->POST(request);
}

void QuizCardSessionModel::OnAnswerAPIResponse(Json& reply) {
    Preprocess::PreprocessQuestions(reply);
    missionPlaylist->AnswerResponseReceived(reply);
    modelizer->Modelize(*this, reply);
    externalSession->OnAPIResponse(reply);
}

void QuizCardSessionModel::Leave() {
    isUnderWay = false;
    if (POSTRequest* const request = lastRequest.Get()) request->Abort();
    quizSessionManager->shownQuestion = nullptr;
    missionPlaylist->Flush();
}

}  // namespace Kelmo::App::CardMission
