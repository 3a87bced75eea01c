#include "cardmission/player/quiz_card_player_manager.h"
#include "core/in_sight.h"
#include "core/signals/mission_signals.h"
#include "mission/question/mission_screen.h"
#include "ui/modals/exit_quiz_modal_model.h"

namespace Kelmo::App::CardMission {

DESCRIBE(QuizCardPlayerManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<ScreenHUD>>(),
    inject<&T::sessionModel, &T::dataManager, &T::dykModel>(),
    inject<&T::missionPlaylist>(QuizCardSessionModel::QuizCardPlaylist))

static constexpr const char* prefetchQuestion = "txn://mission/prefetch-question";
static constexpr float timeToSeeTheAnswer = 3;

void QuizCardPlayerManager::StartQuiz(const Ref<BaseCardModel>& card, const TextMap& extraParams) {
    ResetState();
    screenHUD->BeginTransaction(prefetchQuestion).OnAbort(Guarded(*this, [this] { GiveUp(); }));
    if (sessionModel->StartQuiz(card, Guarded(*this, [this] { OnStartResponseReceived(); }), extraParams)) return;
    logger.Error("A card of the type \"{0}\" cannot be played", card->card_type);
    GiveUp();
}

void QuizCardPlayerManager::OnStartResponseReceived() {
    if (missionPlaylist->IsEnd()) return GiveUp();
    missionPlaylist->PrepareCurrent(Guarded(*this, [this] {
        sessionModel->ShowCurrentQuestion();
        screenHUD->EndTransaction([rule = sessionModel->externalSession] { rule->SessionStarted(); },
                                  {prefetchQuestion});
    }));
}

// ---- Answers

void QuizCardPlayerManager::AnswerQuestionAndNext(const Ref<AnswerActionParameters>& answer) {
    if (nextTrigger || missionPlaylist->IsEnd()) return;  // from a screen whose time is over
    const Ref<PlayItem> item = missionPlaylist->currentItem();
    const auto trigger = Make<NextTrigger>(screenHUD, *screen.Lock(), Guarded(*this, [this] { GiveUp(); }));
    nextTrigger = trigger;
    isAnswerOnItsWay = true;
    sessionModel->AnswerQuestion(answer, Guarded(*this, [this, trigger] { WhenReplied(trigger); }));
    item->context->WhenShown(*this, [this, trigger, answer, hasFact = OffersDidYouKnow(*item)] {
        if (nextTrigger == trigger) Next(answer->TimeToSeeSolution(), hasFact);
    });
}

void QuizCardPlayerManager::Next(float timeToSee, bool hasFact) {
    if (hasFact) return After(timeToSee, [this] { ShowDidYouKnow(); });
    nextTrigger->Done([this, pause = std::max(timeToSee, timeToSeeTheAnswer)] {
        After(pause, [this] { GoToNextQuestion(); });
    });
}

void QuizCardPlayerManager::After(float seconds, std::function<void()> step) {
    if (nextStep) nextStep->Stop();
    const Ref<Component> player = screen.Lock();
    nextStep = player->Start(CallInSight(player.Get(), seconds, std::move(step)), EndsWhen::Destroyed);
}

void QuizCardPlayerManager::ShowDidYouKnow() {
    bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_show, IMissionScreenModel{dykModel, nullptr});
    nextTrigger->Done(
        [this] { After(0, [this] { bus->Publish(MissionSignals::cmd_did_you_know_enable_next_button); }); });
}

bool QuizCardPlayerManager::OffersDidYouKnow(const PlayItem& item) {
    dykModel->SetAnswer(item.missionQuestionModel->data, item.NeedsNoReason(), sessionModel->WillEnd());
    return item.showDYK && dykModel->ShowDyk();
}

void QuizCardPlayerManager::WhenReplied(const Ref<NextTrigger>& trigger) {
    isAnswerOnItsWay = false;
    trigger->ApiResponseReceived();
    logger.Debug("--------ended   {0}", sessionModel->HasEnded());
    if (sessionModel->HasEnded() || missionPlaylist->IsEnd())
        trigger->PrefetchReady();
    else
        missionPlaylist->PrepareCurrent([trigger] { trigger->PrefetchReady(); });
    if (isClosing) Close();
}

void QuizCardPlayerManager::GoToNextQuestion() {
    if (!nextTrigger) return;
    nextTrigger->Done([this] {
        if (nextStep) nextStep->Stop();
        const Ref<NextTrigger> finished = std::exchange(nextTrigger, nullptr);
        if (!sessionModel->HasEnded()) return missionPlaylist->IsEnd() ? GiveUp() : sessionModel->ShowCurrentQuestion();
        sessionModel->OnSessionEnded();
        missionPlaylist->Flush();
    });
}

// ---- Leaving

void QuizCardPlayerManager::Close() {
    isClosing = !CanLeaveAtOnce();
    if (isClosing && !isAnswerOnItsWay) return GoToNextQuestion();
    if (isClosing) return;
    if (!sessionModel->IsUnderWay() || !sessionModel->quiz_exit_modal) return GiveUp();
    ExitQuizModalModel::Ask(*this, bus, *dataManager, sessionModel->quiz_exit_modal->href,
                            sessionModel->answer_question->href);
}

// At the end of the frame: the screen may not have opened yet.
void QuizCardPlayerManager::GiveUp() {
    ResetState();
    bus->DelayedPublish(MissionSignals::cmd_mission_aborted);
}

void QuizCardPlayerManager::ResetState() {
    sessionModel->Leave();
    if (nextTrigger) std::exchange(nextTrigger, nullptr)->Cancel();
    if (nextStep) nextStep->Stop();
    isAnswerOnItsWay = isClosing = false;
    screenHUD->EndTransactionIfContains(prefetchQuestion);
}

}  // namespace Kelmo::App::CardMission
