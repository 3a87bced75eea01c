#include "cardmission/rules/decaying_progress.h"
#include "engine/objects/json.h"
#include "navigation/covered.h"

namespace Kelmo::App::CardMission {

DESCRIBE(DecayingProgress, json<&T::progress_loss, &T::progress_loss_interval_ms, &T::progress_percentage>())
DESCRIBE(BossBattleProgressModel,
    singleton(),
    extends<DecayingProgress>(),
    inject<&T::routines>(),
    json<&T::correct_answer_gain, &T::wrong_answer_loss>())
DESCRIBE(TimedHeaderProgressModel,
    singleton(),
    extends<DecayingProgress>(),
    inject<&T::routines>(),
    json<&T::skin_code, &T::coins, &T::correct_answers, &T::progress_max>())

void DecayingProgress::QuestionShown() {
    StopDecay();
    if (!IsEnded()) timeDecay = routines->StartRoutine(Decay(*this));
}

void DecayingProgress::StopDecay() {
    if (timeDecay) timeDecay->Stop();
}

bool DecayingProgress::IsSeen() const {
    const Ref<Component> shown = header.Lock();
    return !shown || Kelmo::IsSeen(*shown);
}

// What a frame takes beyond a period counts for the next one, so that a slow device gives no more time.
Routine DecayingProgress::Decay(Ref<DecayingProgress> progress) {
    const float period = std::max(progress->progress_loss_interval_ms, 1) / 1000.0f;
    float passed = 0;
    const Wait periodIsOver{[&](const Clock& clock) {
        if (progress->IsSeen()) passed += clock.seconds;
        return passed + aHair >= period;
    }};
    while (!progress->IsEnded()) {
        if (passed + aHair < period) co_await Wait(periodIsOver);
        passed -= period;
        progress->progress_percentage -= progress->progress_loss;
        const bool isLast = progress->IsEnded();  // those who hear of it may reset it
        progress->Tick();
        if (isLast) co_return;
    }
}

void BossBattleProgressModel::Reset() {
    StopDecay();
    correct_answer_gain = 20;
    wrong_answer_loss = -10;
    progress_loss = 1;
    progress_loss_interval_ms = 5000;
    progress_percentage = 50;
}

void BossBattleProgressModel::QuestionAnswered(bool isCorrect) {
    StopDecay();
    progress_percentage += isCorrect ? correct_answer_gain : wrong_answer_loss;
}

static constexpr int ticksPerSecond = 10;

void TimedHeaderProgressModel::Reset() {
    StopDecay();
    correct_answers = 0;
    progress_loss = 1;
    progress_loss_interval_ms = 1000 / ticksPerSecond;
    progress_percentage = 1000;
}

void TimedHeaderProgressModel::SetTime(int seconds) {
    progress_loss = 1;
    progress_loss_interval_ms = 1000 / ticksPerSecond;
    progress_percentage = progress_max = std::max(seconds, 1) * ticksPerSecond;
}

}  // namespace Kelmo::App::CardMission
