#include "engine/time/tween.h"

#include <algorithm>
#include <limits>

namespace Engine {

float ease::Linear(float t) { return t; }
float ease::InQuad(float t) { return t * t; }
float ease::OutQuad(float t) { return t * (2 - t); }
float ease::InOutQuad(float t) { return t < 0.5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t); }
float ease::OutBack(float t) { return 1 + (t - 1) * (t - 1) * (2.70158f * (t - 1) + 1.70158f); }

Sequence& Sequence::Append(Tween tween) { return Insert(end, std::move(tween)); }

Sequence& Sequence::Join(Tween tween) { return Insert(lastStart, std::move(tween)); }

Sequence& Sequence::Insert(float at, Tween tween) {
    lastStart = at;
    end = std::max(end, at + tween.seconds);
    const auto later = std::find_if(steps.begin(), steps.end(), [at](const Step& step) { return step.start > at; });
    steps.insert(later, {at, std::move(tween)});
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) {
    return Append({.apply = [call = std::move(call)](float) { call(); }});
}

Sequence& Sequence::Wait(float seconds) {
    end += seconds;
    return *this;
}

void Sequence::Complete() { Advance(std::numeric_limits<float>::infinity()); }

void Sequence::Advance(float seconds) {
    const Busy busy(*this);
    time += seconds;
    for (auto step = steps.begin(); step != steps.end() && step->start <= time && !HasEnded(); ++step) {
        if (step->done) continue;
        const Tween& tween = step->tween;
        const float progress = time < step->start + tween.seconds ? (time - step->start) / tween.seconds : 1;
        step->done = progress == 1;  // before the call, which may complete or stop this sequence
        tween.apply(progress == 1 ? 1 : tween.ease(progress));
    }
    if (time >= end) Stop();
}

}  // namespace Engine
