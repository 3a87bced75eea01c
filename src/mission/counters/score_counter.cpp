#include "mission/counters/score_counter.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::Mission {

DESCRIBE(UpdateScoreAnimatedHelper, property<&T::TextScore, &T::LERPSPEED>())
DESCRIBE(RichMessageScript, property<&T::_animation, &T::coinText>())

void UpdateScoreAnimatedHelper::UpdateScore(int oldvalue, int targetvalue) {
    if (showScorer) showScorer->Stop();
    showScorer = Start(Count(oldvalue, targetvalue));
}

// It heads for half a point beyond the target, which it so reaches in the end.
Routine UpdateScoreAnimatedHelper::Count(int startingScoreValue, int targetScoreValue) {
    for (double shown = startingScoreValue; shown <= targetScoreValue;) {
        shown += (targetScoreValue + 0.5 - shown) * std::clamp(LERPSPEED * node->stage.clock.seconds, 0.0f, 1.0f);
        TextScore->text = FormatText("+{0}", static_cast<int>(shown));
        co_await NextFrame();
    }
}

}  // namespace Kelmo::App::Mission
