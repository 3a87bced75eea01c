#include "minigames/bouncy/play/beat_manager.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::BouncySums {

DESCRIBE(BeatManager, inject<&T::preferences>(), property<&T::gameChannel>())

void BeatManager::AfterAwake() {
    gameChannel->StartGame.Add(*this, [this](const BouncySumsGameModel& model) { OnStartGame(model); });
    gameChannel->QuestionAnswered.Add(*this, [this](const BouncySumsQuestion& sum) { OnQuestionAnswered(sum); });
    gameChannel->GameEnded.Add(*this, [this] { StopBeating(); });
    gameChannel->GameLeft.Add(*this, [this] { StopBeating(); });
}

void BeatManager::OnStartGame(const BouncySumsGameModel& model) {
    StopBeating();
    SetBmp(model);
    beating = Start(Beat());
}

void BeatManager::SetBmp(const BouncySumsGameModel& model) {
    bpm = model.bpm > 0 ? model.bpm : BouncySumsGameModel::Bpm;
    if (!preferences->Has(model.TrainedNumbers())) return;
    bpm = static_cast<float>(preferences->Int(model.TrainedNumbers()));
    AdjustBPM(-SemintonesReduction);
    bpm = std::max(bpm, BouncySumsGameModel::Bpm);
}

void BeatManager::OnQuestionAnswered(const BouncySumsQuestion& question) {
    if (question.SpeedChange == ESpeedChange::SpeedUp) AdjustBPM(1);
    if (question.SpeedChange == ESpeedChange::SlowDown) AdjustBPM(-1);
}

void BeatManager::StopBeating() {
    if (beating) beating->Stop();
}

// Each beat is counted from when the last was due, not from the frame that noticed it, or the music would run ahead.
Routine BeatManager::Beat() {
    const Clock& clock = node->stage.clock;
    double due = clock.real;
    for (BeatInfo beat{.Bpm = bpm};;) {
        due += beat.BeatTime();
        co_await Until([&] { return clock.real + aHair >= due; });
        beat = {beat.BeatCount + 1, bpm, std::max(0.0f, static_cast<float>(clock.real - due))};
        gameChannel->OnBeat(beat);
    }
}

}  // namespace Kelmo::BouncySums
