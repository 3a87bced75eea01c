#include "engine/time/sequence.h"

#include <algorithm>
#include <ranges>

namespace Engine {

constexpr double theEnd = std::numeric_limits<double>::infinity();

Tween::Tween(float seconds, std::function<void(float)> apply, Ease ease)
    : seconds(seconds), apply(std::move(apply)), ease(std::move(ease)) {}

Tween::Tween(Sequence& part) : seconds(part.TotalSeconds()), apply([](float) {}), ease(ease::Linear), part(part) {}

// ---- filling ----

Sequence& Sequence::Append(Tween tween) { return Insert(length, std::move(tween)); }

Sequence& Sequence::Join(Tween tween) { return Insert(lastStart, std::move(tween)); }

Sequence& Sequence::Insert(float at, Tween tween) {
    lastStart = at;
    const auto later = std::ranges::find_if(steps, [&](const Step& step) { return step.start > at + tween.delay; });
    return Put(later, at, std::move(tween));
}

Sequence& Sequence::Prepend(Tween tween) {
    const float seconds = tween.delay + tween.seconds;
    for (Step& step : steps) step.start += seconds;
    length += seconds;
    lastStart = 0;
    return Put(steps.begin(), 0, std::move(tween));
}

Sequence& Sequence::Put(std::list<Step>::iterator before, float at, Tween tween) {
    const float start = at + tween.delay;
    length = std::max(length, start + tween.seconds);
    if (tween.part) tween.part->whole = this;
    steps.insert(before, {start, std::move(tween)});
    return *this;
}

Sequence& Sequence::Call(std::function<void()> call) { return Append(std::move(call)); }

Sequence& Sequence::Wait(float seconds) {
    length += seconds;
    return *this;
}

Sequence& Sequence::Delay(float seconds) {
    delay = seconds;
    return *this;
}

Sequence& Sequence::Repeat(int times, Loop how) {
    passes = times;
    loop = how;
    return *this;
}

Sequence& Sequence::Eased(Ease whole) {
    ease = std::move(whole);
    return *this;
}

Sequence& Sequence::InRealTime() {
    inRealTime = true;
    return *this;
}

Sequence& Sequence::Tagged(const void* with) {
    tag = with;
    return *this;
}

Sequence& Sequence::WhenDone(std::function<void()> call) {
    whenDone = std::move(call);
    return *this;
}

// ---- playing ----

void Sequence::Complete() {
    if (passes == endless) return Stop();
    PlayTo(theEnd);
}

float Sequence::Progress() const {
    if (length == 0 || time == theEnd) return 1;
    return std::clamp<double>((time - delay) / length - pass, 0, 1);
}

void Sequence::Advance(const Clock& clock) {
    if (!paused && !whole) PlayTo(time + (inRealTime ? clock.realSeconds : clock.seconds) * speed);
}

void Sequence::PlayTo(double seconds) {
    const Busy busy(*this);
    MoveTo(seconds);
    if (time < TotalSeconds() || HasEnded()) return;
    Stop();
    if (whenDone) whenDone();
}

void Sequence::MoveTo(double seconds) {
    if (passes == endless && seconds == theEnd) return;
    const bool onward = seconds >= std::exchange(time, seconds);
    for (pass = std::min(pass, PassAt(seconds)); pass < PassAt(seconds); ++pass) {
        ShowPass(length, true);
        if (HasEnded()) return;
        if (loop != Loop::BackAndForth) Rewind();
    }
    ShowPass(seconds - delay - static_cast<double>(pass) * length, onward);
}

int Sequence::PassAt(double seconds) const {
    if (seconds <= delay || length == 0) return 0;
    return static_cast<int>(std::min((seconds - delay) / length, passes - 1.0));
}

void Sequence::ShowPass(double seconds, bool onward) {
    const bool isWayBack = loop == Loop::BackAndForth && pass % 2 == 1;
    double at = isWayBack ? length - seconds : seconds;
    if (at >= length)
        at = theEnd;
    else if (at <= 0)
        at = -theEnd;
    else if (ease)
        at = ease(at / length) * length;

    if (onward != isWayBack)
        for (Step& step : steps) Show(step, at, true);
    else
        for (Step& step : steps | std::views::reverse) Show(step, at, false);
}

void Sequence::Show(Step& step, double at, bool forward) {
    const Tween& tween = step.tween;
    const bool isOver = at >= step.start + tween.seconds, isAhead = at <= step.start;
    const float progress = isOver ? 1 : isAhead ? 0 : (at - step.start) / tween.seconds;
    const bool isCallAhead = tween.seconds == 0 && progress != forward;
    if (progress == step.progress || isCallAhead || HasEnded()) return;
    if (tween.part) return ShowPart(step, at, progress);
    step.progress = progress;  // before the call, which may complete or stop this sequence
    const float eased = progress > 0 && progress < 1 ? tween.ease(progress) : progress;
    tween.apply(loop == Loop::GoOn ? pass + eased : eased);
}

void Sequence::ShowPart(Step& step, double at, float progress) {
    Sequence& part = *step.tween.part;
    const Busy busy(part);
    part.MoveTo(progress == 1 ? theEnd : progress == 0 ? -theEnd : at - step.start);
    if (part.HasEnded()) return;
    step.progress = progress;  // only now: a call of the part that completes the whole has the rest of the part played
    if (progress == 1 && part.whenDone) part.whenDone();
}

void Sequence::Rewind() {
    for (Step& step : steps) {
        step.progress = 0;
        if (!step.tween.part) continue;
        step.tween.part->time = 0;
        step.tween.part->pass = 0;
        step.tween.part->Rewind();
    }
}

void Sequence::Free() {
    for (const Step& step : steps)
        if (step.tween.part) step.tween.part->Stop();
    steps.clear();
    whenDone = nullptr;
}

}  // namespace Engine
