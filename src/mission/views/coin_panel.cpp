#include "mission/views/coin_panel.h"
#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(CoinPanel,
    child<&T::coins>(), child<&T::counter>(),
    on<&T::SetCoinTravelAnimation>(MissionSignals::cmd_coins_set_visible),
    on<&T::SetAudioFeedback>(MissionSignals::cmd_coins_set_audio),
    on<&T::OnQuestionAnswered>(MissionSignals::cmd_mission_playlist_question_answer_and_show_dyk))

void CoinPanel::OnDisabled() { SafeKill(sound); }

void CoinPanel::OnQuestionAnswered(const Ref<AnswerActionParameters>& answer) {
    if (coinAnimationActive && answer->IsPaid()) LetCoinsFly(answer->coinAnimStartPosition);
    if (!audioFeedbackActive || answer->is_no_feedback || answer->is_skipped) return;
    bus->Publish(AudioSignals::cmd_Sfx_Play, answer->is_correct ? "sfx://question-answered/question-correct"
                                                                : "sfx://question-answered/question-incorrect");
}

// From the answer, if it has said where it is.
void CoinPanel::LetCoinsFly(Vec2 start) {
    coins->node->position = {};
    if (start != Vec2()) coins->node->SetStagePosition({start.x, start.y, 0});
    coins->Clear();
    coins->Play();
    SafeKill(sound);
    sound = Animate().Wait(0.45f).Call([this] {
        bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://flying-coin/coin-right-plus");
    });
}

// They jump up, and then make for the counter, where each ends.
void CoinPanel::OnUpdate(float seconds) {
    constexpr float shareOfJump = 0.4f;
    const Vec2 end = coins->node->ToStage().Inverse() * counter->StagePosition().Flat();
    for (Particle& coin : coins->particles)
        if (coin.left < (1 - shareOfJump) * coin.lifetime)
            coin.velocity = (end - coin.position) * (1 / std::max(coin.left, seconds));
}

}  // namespace Kelmo::App::Mission
