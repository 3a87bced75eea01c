#include "cardmission/player/quiz_card_player_screen.h"
#include "cardmission/headers/boss_battle_header.h"
#include "cardmission/headers/one_shot_header.h"
#include "cardmission/headers/timed_header.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/mission_signals.h"
#include "core/signals/screen_hud_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::CardMission {

DESCRIBE(QuizHeaderProxy,
    property<&T::continuousProgress, &T::discreteProgress, &T::bossBattleProgress>(),
    property<&T::oneShotProgress, &T::timedProgress>())
DESCRIBE(QuizCardPlayerScreen,
    applies<&T::ApplyModel>(),
    inject<&T::manager>(),
    child<&T::top>(),
    child<&T::headerProxy>(),
    child<&T::screenWorkflow>(),
    on<&T::WhenAnswered>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk),
    on<&T::WhenFactRead>(MissionSignals::cmd_did_you_know_next),
    on<&T::WhenCloseTapped>(MissionSignals::cmd_navigation_screenstack_close),
    on<&T::WhenAborted>(MissionSignals::cmd_mission_aborted),
    on<&T::WhenCardEnded>(CardMissionSignals::cmd_card_mission_quiz_card_play_end))

// ---- The header

template <class Header, class Model>
static void ShowHeader(LaizyComponent& slot, bool isDue, const BaseCardModel& card) {
    const Ref<Header> header = slot.Get<Header>(isDue);
    if (!header) return;
    const auto model = Make<Model>();
    model->skin_code = card.skin_code;
    header->ApplyModel(model);
}

void QuizHeaderProxy::ApplyModel(const BaseCardModel& card) {
    ShowHeader<ContinuousProgressHeader, ContinuousProgressHeaderModel>(continuousProgress,
                                                                        card.IsContinuousProgress(), card);
    ShowHeader<DiscreteProgressHeader, DiscreteProgressHeaderModel>(discreteProgress, card.IsDiscreteProgress(), card);
    ShowHeader<OneShotHeader, OneShotHeaderModel>(oneShotProgress, card.IsOneShotProgress(), card);
    ShowHeader<TimedHeader, TimedHeaderProgressModel>(timedProgress, card.IsTimedProgress(), card);
    bossBattleProgress.Get<BossBattleHeader>(card.IsBoss());
}

// The tall headers hang from their upper edge.
float QuizHeaderProxy::Height() const {
    float height = 0;
    for (const Ref<Node>& header : node->Children())
        if (header->IsSwitchedOn() && header->pivot.y == 1) height = header->size.y;
    return height;
}

// ---- The screen

void QuizCardPlayerScreen::AfterAwake() { manager->screen = Ref<Component>(*this); }

void QuizCardPlayerScreen::ApplyModel(const Ref<QuizCardPlayerModel>& model) {
    const BaseCardModel& card = *model->baseCardModel;
    hasPausedMusic = !card.IsBoss() && !card.IsOnboarding();
    headerProxy->ApplyModel(card);
    top->FitHeader(headerProxy->Height());
    screenWorkflow->SetAudioFeedback(true);
    screenWorkflow->SetCoinTravelAnimation(card.HasFlyingCoin());
}

void QuizCardPlayerScreen::OnEnabled() { bus->Publish(ScreenHUDSignals::EnableAbort, true); }

void QuizCardPlayerScreen::OnDisabled() { bus->Publish(ScreenHUDSignals::EnableAbort, false); }

// The back key asks as the cross does.
bool QuizCardPlayerScreen::CloseFirst() {
    if (!manager->IsUnderWay()) return false;
    manager->Close();
    return true;
}

void QuizCardPlayerScreen::WhenAborted() { bus->Publish(ScreenStackSignals::cmd_Back); }

void QuizCardPlayerScreen::WhenCardEnded() { bus->Publish(MissionSignals::cmd_navigation_close); }

// However the child has left. By now the question has gone, too, with music of its own.
void QuizCardPlayerScreen::OnDestroyed() {
    if (manager && manager->screen.Get() == this) manager->ResetState();
    if (hasPausedMusic) bus->Publish(AudioSignals::cmd_Music_BackToMenuMusic);
}

}  // namespace Kelmo::App::CardMission
