#include "minigames/bouncy/play/game_layout.h"

#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "minigames/bouncy/play/signals.h"

namespace Kelmo::BouncySums {

DESCRIBE(BouncySumsGameLayout,
    inject<&T::preferences>(),
    child<&T::text>("sum"),
    child<&T::particles>("bubbles"),
    child<&T::numpad>(),
    property<&T::bouncySumsChannel, &T::numpadChannel, &T::progressBar>())

void BouncySumsGameLayout::AfterAwake() {
    BouncySumsChannel& channel = *bouncySumsChannel;
    channel.Connect(node->stage.clock, preferences);
    channel.Beat.Add(*this, [this](const BeatInfo&) { OnBeat(); });
    channel.QuestionAnswered.Add(*this, [this](const BouncySumsQuestion& sum) { OnQuestionAnswered(sum); });
    channel.WrongNumberPressed.Add(*this, [this](int) { numpad->Rest(true); });
    channel.GameEnded.Add(*this, [this] { OnGameEnded(); });
    numpadChannel->InputPressed.Add(*this, [this](int digit) { OnInputPressed(digit); });
}

void BouncySumsGameLayout::ApplyModel(const Ref<BouncySumsGameModel>& model) {
    ShowTime(0);
    SafeKill(startGameDelay);
    startGameDelay = Animate(EndsWhen::SwitchedOff).Wait(0.5f).Call([this, model] {
        bouncySumsChannel->OnStartGame(model);
    });
}

void BouncySumsGameLayout::OnBeat() {
    numpad->Rest(false);
    const Ref<BouncySumsQuestion>& sum = bouncySumsChannel->CurrentQuestion();
    if (sum && !sum->Answered) ++sum->BeatsTaken;
    ShowTime(bouncySumsChannel->PercentageCompleted());
}

void BouncySumsGameLayout::ShowTime(float share) {
    if (progressBar) progressBar->SetProgress(share);
}

void BouncySumsGameLayout::OnInputPressed(int digit) {
    BouncySumsChannel& channel = *bouncySumsChannel;
    const Ref<BouncySumsQuestion> sum = channel.CurrentQuestion();
    if (!sum || sum->Answered || !channel.IsAnswering()) return;
    const std::optional<EAnswerState> state = sum->TryAddToAnswer(std::to_string(digit));
    if (state == EAnswerState::InProgress) return channel.OnQuestionUpdated(*sum);
    channel.Streak = state && !channel.IsSlowedDown() ? channel.Streak + 1 : 0;
    state ? channel.OnQuestionAnswered(*sum) : channel.OnWrongNumberPressed(digit);
}

void BouncySumsGameLayout::OnQuestionAnswered(const BouncySumsQuestion& sum) {
    switch (sum.SpeedChange) {
        case ESpeedChange::SpeedUp: return particles->Emit(50);
        case ESpeedChange::None: return particles->Emit(25);
        case ESpeedChange::SlowDown: return particles->Emit(10);
    }
}

// The next game on these tables begins from the tempo that this one has reached.
void BouncySumsGameLayout::OnGameEnded() {
    const int bpm = static_cast<int>(std::lrint(bouncySumsChannel->BPM()));
    preferences->Set(bouncySumsChannel->GameModel()->TrainedNumbers(), bpm);
    text->text.clear();
    Animate(EndsWhen::SwitchedOff).Wait(2).Call([this] { bus->Publish(BouncySumsSignals::ShowEndLayout); });
}

}  // namespace Kelmo::BouncySums
