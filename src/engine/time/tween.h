// Tweens: values that move to a new one in some seconds. A sequence plays them; see sequence.h.
//
//     To<&Node::scale>(*panel, {1, 1, 1}, 0.4f, ease::OutBack)    a field
//     To<&Node::rotation, &Vec3::z>(*panel, 20, 0.4f)             a part of one
//     To<&Slider::Value, &Slider::SetValue>(*slider, 1, 0.4f)     what a getter and a setter stand for
//     FromTo(0, 100, 1.5f, [this](int count) { Show(count); })    a value of its own
//
// Each starts from the value that is there when its turn comes, and leaves alone a target that has been
// destroyed by then.
#pragma once

#include "engine/time/ease.h"
#include "engine/time/place.h"

#include <optional>

namespace Engine {

class Sequence;

struct Tween {
    // `apply` gets the eased progress; the last time exactly 1.
    Tween(float seconds, std::function<void(float progress)> apply, Ease ease = ease::OutQuad);
    template <std::invocable Call>
    Tween(Call call) : apply([call = std::move(call)](float) mutable { call(); }) {}  // takes no time
    Tween(Sequence&);  // all that it holds by now, as a part of another sequence

    Tween Delay(float wait) && {
        delay = wait;
        return std::move(*this);
    }

    float delay = 0;
    float seconds = 0;
    std::function<void(float progress)> apply;
    Ease ease;
    Ref<Sequence> part;
};

// What the functions below share: `valueAt(start, progress)` says what to write.
template <auto... path, class Target, class ValueAt>
Tween Change(Target& target, float seconds, Ease ease, ValueAt valueAt) {
    using Place = detail::Place<path...>;
    using Value = detail::ValueAt<Target, path...>;
    auto apply = [target = Weak<Target>(target), valueAt, start = std::optional<Value>()](float progress) mutable {
        if (!target.Get()) return;
        if (!start) start = Place::Get(*target.Get());
        Place::Set(*target.Get(), valueAt(*start, progress));
    };
    return {seconds, std::move(apply), std::move(ease)};
}

template <auto... path, class Target>
Tween To(Target& target, detail::ValueAt<Target, path...> end, float seconds, Ease ease = ease::OutQuad) {
    return Change<path...>(target, seconds, std::move(ease), [end](const auto& start, float progress) {
        return Between(start, end, progress);
    });
}

// By so much more than the value is then, such as -390 degrees.
template <auto... path, class Target>
Tween By(Target& target, detail::ValueAt<Target, path...> way, float seconds, Ease ease = ease::OutQuad) {
    return Change<path...>(target, seconds, std::move(ease), [way](const auto& start, float progress) {
        return Between(start, start + way, progress);
    });
}

// Knocks the value by `strength`; it swings back and settles where it was. `swings` is their number a second,
// though it always goes there and back once; `elasticity` is how far it swings to the other side.
template <auto... path, class Target>
Tween Punch(Target& target, detail::ValueAt<Target, path...> strength, float seconds, float swings = 10,
            float elasticity = 1, Ease ease = ease::OutQuad) {
    return Change<path...>(target, seconds, std::move(ease), [=](const auto& start, float progress) {
        return start + strength * detail::PunchAt(progress, swings * seconds, elasticity);
    });
}

// Shakes a place about, less and less.
template <auto... path, class Target>
Tween Shake(Target& target, detail::ValueAt<Target, path...> strength, float seconds, float swings = 10,
            Ease ease = ease::OutQuad) {
    return Change<path...>(target, seconds, std::move(ease), [=](auto place, float progress) {
        const auto [x, y] = detail::ShakeAt(progress, swings * seconds);
        place.x += strength.x * x;
        place.y += strength.y * y;
        return place;
    });
}

// Moves a place in jumps of that height; by {}, it jumps on the spot.
template <auto... path, class Target>
Tween JumpBy(Target& target, detail::ValueAt<Target, path...> way, float height, float seconds, int jumps = 1,
             Ease ease = ease::OutQuad) {
    return Change<path...>(target, seconds, std::move(ease), [=](auto place, float progress) {
        const float jump = progress * jumps - std::floor(progress * jumps);
        place = place + way * progress;
        place.y += height * 4 * jump * (1 - jump);
        return place;
    });
}

template <class Value, std::invocable<Value> Set>
Tween FromTo(Value start, std::type_identity_t<Value> end, float seconds, Set set, Ease ease = ease::OutQuad) {
    return {seconds, [=](float progress) mutable { set(Between(start, end, progress)); }, std::move(ease)};
}

}  // namespace Engine
