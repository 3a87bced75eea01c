#include "mission/preview/preview_question_player_manager.h"
#include "core/signals/game_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/preview_signals.h"
#include "mission/question/mission_screen.h"
#include "mission/question/preprocess.h"
#include "mission/session/mission_endscreen_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(PreviewQuestionPlayerManager,
    inject<&T::bus, &T::screenHUD, &T::timeline, &T::routines, &T::dykModel>(),
    inject<&T::playlist>("PreviewQuestionPlaylist"),
    on<&T::StartQuestion>(PreviewSignals::cmd_Preview_Question_Start),
    on<&T::AnswerQuestionAndNext>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::ShowEndScreen>(MissionSignals::cmd_did_you_know_next),
    on<&T::RestartQuestion>(PreviewSignals::cmd_Preview_Question_Restart))

static constexpr const char* prefetchQuestion = "txn://mission/prefetch-question";

// ---- the question ----

void PreviewQuestionPlayerManager::StartQuestion(const Json& message) {
    bus->Publish(MissionSignals::cmd_mission_header_show);
    bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_force_hide);
    questionData = message;
    Preprocess::PreprocessQuestions(questionData);
    InitPlaylist();
}

void PreviewQuestionPlayerManager::RestartQuestion() {
    logger.Debug("PreviewQuestion - restart question");
    InitPlaylist();
}

void PreviewQuestionPlayerManager::InitPlaylist() {
    ResetState();
    if (ValueAt<Json>(questionData, "questions").empty()) return logger.Error("Question data is empty");
    screenHUD->BeginTransaction(prefetchQuestion).OnAbort([bus = bus] {
        bus->Publish(MissionSignals::cmd_mission_aborted);
    });
    isLoading = true;
    playlist->Init(questionData, nullptr);
    playlist->PrepareCurrent(Guarded(*this, [this] { ShowQuestion(); }));
}

void PreviewQuestionPlayerManager::ShowQuestion() {
    logger.Debug("PreviewQuestion prepared");
    EndLoading();
    shown = playlist->currentItem();
    shown->context->answerAction->is_no_feedback = shown->isNoFeedback;
    bus->Publish(MissionSignals::SHOW_QUESTION, IMissionScreenModel{shown->missionQuestionModel->data, shown->context});
    bus->Publish(GameSignals::cmd_freeze_gun_unfreeze);
}

// A mission that opens above the preview has a transaction of the same name.
void PreviewQuestionPlayerManager::EndLoading() {
    if (std::exchange(isLoading, false)) screenHUD->EndTransactionIfContains(prefetchQuestion);
}

void PreviewQuestionPlayerManager::ResetState() {
    shown = nullptr;
    EndLoading();
    playlist->Flush();
}

// ---- what follows its answer ----

static Routine CallAfter(float seconds, std::function<void()> step) {
    co_await Seconds(seconds);
    step();
}

void PreviewQuestionPlayerManager::AnswerQuestionAndNext(const Ref<AnswerActionParameters>& answer) {
    if (!shown || std::exchange(shown->isAnswered, true)) return;
    shown->isCorrect = answer->is_correct;
    shown->context->WhenShown(*this, [this, answer] {
        if (!shown) return;
        const auto next = WhileOnScreen(shown, [this] { Next(); });
        routines->StartRoutine(CallAfter(answer->TimeToSeeSolution(), next));
    });
}

void PreviewQuestionPlayerManager::Next() {
    if (shown->showDYK)
        timeline->Append(WhileOnScreen(shown, [this] { ShowDidYouKnow(*shown); }), NEXT_QUESTION_DELAY_FRAMES);
    else
        timeline->Add(WhileOnScreen(shown, [this] { ShowEndScreen(); }), NEXT_QUESTION_DELAY_FRAMES);
}

// Its author may have sent the next one by then.
ITimelineManager::Callback PreviewQuestionPlayerManager::WhileOnScreen(const Ref<PlayItem>& item,
                                                                       ITimelineManager::Callback step) {
    return Guarded(*this, [this, item, step = std::move(step)] {
        if (shown == item) step();
    });
}

void PreviewQuestionPlayerManager::ShowDidYouKnow(const PlayItem& item) {
    dykModel->SetAnswer(item.missionQuestionModel->data, item.NeedsNoReason(), true);
    bus->Publish(MissionSignals::cmd_mission_playlist_didyouknow_show, IMissionScreenModel{dykModel, nullptr});
    bus->Publish(MissionSignals::cmd_did_you_know_enable_next_button);
}

void PreviewQuestionPlayerManager::ShowEndScreen() {
    logger.Debug("PreviewQuestion - ShowEndScreen");
    const auto model = Make<MissionEndscreenModel>();
    model->button_response = [bus = bus] { bus->Publish(PreviewSignals::cmd_Preview_Question_Restart); };
    const IMissionScreenModel screen{model, Make<MissionContext>(bus)};
    bus->Publish(MissionSignals::cmd_question_preview_endscreen_show, screen);
}

}  // namespace Kelmo::App::Mission
