// Tweens: values that move to a new one in some seconds, alone or in a sequence.
//
//     Animate()
//         .Append(To<&Node::position, &Vec2::y>(*panel, 0, 0.4f, ease::OutBack))
//         .Join(To<&Label::size>(*title, 48, 0.4f))
//         .Call([this] { bus->Publish("cmd://panel/shown"); });
#pragma once

#include "engine/time/job.h"

#include <functional>
#include <list>
#include <optional>

namespace Engine {

using Ease = std::function<float(float progress)>;  // from 0 to 1, at will beyond both on the way

namespace ease {
float Linear(float t);
float InQuad(float t);
float OutQuad(float t);
float InOutQuad(float t);
float OutBack(float t);
}  // namespace ease

struct Tween {
    float seconds = 0;
    std::function<void(float progress)> apply;  // the last call gets exactly 1
    Ease ease = ease::Linear;
};

// Moves a field, or a part of one, from the value it has when its turn comes. A target that has been
// destroyed by then is left alone.
template <auto... path, class Target>
Tween To(Target& target, std::remove_cvref_t<decltype((std::declval<Target&>().*....*path))> end, float seconds,
         Ease ease = ease::OutQuad) {
    auto apply = [target = Weak<Target>(target), end, start = std::optional<decltype(end)>()](float progress) mutable {
        if (!target.Get()) return;
        auto& value = (*target.Get().*....*path);
        if (!start) start = value;
        value = progress == 1 ? end : *start + (end - *start) * progress;
    };
    return {seconds, std::move(apply), std::move(ease)};
}

class Sequence final : public Job {
public:
    Sequence& Append(Tween);                // after all steps so far
    Sequence& Join(Tween);                  // together with the step added last
    Sequence& Insert(float at, Tween);      // at this many seconds from the start
    Sequence& Call(std::function<void()>);  // appended, too
    Sequence& Wait(float seconds);

    // Brings every value to its end and makes the calls that are left, in order, each once; Stop()
    // does neither. A sequence that has ended reads as null.
    void Complete();

private:
    struct Step {
        float start;
        Tween tween;
        bool done = false;
    };

    void Advance(float seconds) override;
    void Free() override { steps.clear(); }

    std::list<Step> steps;  // by start; a list, since a call may add steps while it runs
    float time = 0;
    float lastStart = 0;
    float end = 0;
};

}  // namespace Engine
