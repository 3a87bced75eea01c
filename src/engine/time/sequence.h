// Tweens, calls and pauses, played one after another or together.
//
//     Animate()
//         .Append(To<&Node::position, &Vec2::y>(*panel, 0, 0.4f, ease::OutBack))
//         .Join(To<&Label::size>(*title, 48, 0.4f))
//         .Call([this] { bus->Publish("cmd://panel/shown"); });
#pragma once

#include "engine/time/clock.h"
#include "engine/time/job.h"
#include "engine/time/tween.h"

#include <limits>
#include <list>

namespace Engine {

constexpr int endless = std::numeric_limits<int>::max();

// What follows when a sequence has come to its end and is to go on.
enum class Loop : std::uint8_t { Restart, BackAndForth, GoOn };  // the last one starts from where the values are then

// It begins with the next step of tweens, never inside the call that fills it. Once it has ended it reads as null.
class Sequence final : public Job {
public:
    Sequence& Append(Tween);                // after all that is there so far
    Sequence& Join(Tween);                  // together with what was added last
    Sequence& Insert(float at, Tween);      // so many seconds from the start
    Sequence& Prepend(Tween);               // before all that is there so far
    Sequence& Call(std::function<void()>);  // appended, too
    Sequence& Wait(float seconds);

    // These concern the whole.
    Sequence& Delay(float seconds);
    Sequence& Repeat(int times = endless, Loop = Loop::Restart);
    Sequence& Eased(Ease);
    Sequence& InRealTime();  // whatever the game's time scale
    Sequence& Tagged(const void* tag);  // for Jobs::StopTweens, beside its owner
    Sequence& WhenDone(std::function<void()>);  // not when it is stopped

    // Brings every value to its end and makes the calls that are left, in order, each once; Stop() does neither.
    // An endless one has no end to go to and just stops.
    void Complete();
    bool IsPlaying() const { return !paused && !HasEnded(); }
    void Skip(float seconds) { PlayTo(time + seconds); }  // moves on at once
    float Progress() const;                               // of the present pass, from 0 to 1

    bool paused = false;
    float speed = 1;  // can be tweened itself

private:
    friend class Jobs;
    friend struct Tween;

    struct Step {
        float start;
        Tween tween;
        float progress = 0;  // as shown last
    };

    Sequence& Put(std::list<Step>::iterator before, float at, Tween);
    void Advance(const Clock&);
    void PlayTo(double seconds);
    void MoveTo(double seconds);
    int PassAt(double seconds) const;
    void ShowPass(double seconds, bool onward);
    void Show(Step&, double at, bool forward);
    void ShowPart(Step&, double at, float progress);
    void Rewind();
    bool HasEnded() const { return Job::HasEnded() || (whole && whole->HasEnded()); }
    double TotalSeconds() const { return delay + static_cast<double>(length) * passes; }
    void Free() override;

    std::list<Step> steps;  // by start; a list, since a call may add steps while it runs
    float length = 0;       // of one pass
    float lastStart = 0;
    float delay = 0;
    int passes = 1;
    Loop loop = Loop::Restart;
    bool inRealTime = false;
    Ease ease;
    std::function<void()> whenDone;
    const void* tag = nullptr;
    const Sequence* whole = nullptr;  // that this one is a part of

    double time = aHair;
    int pass = 0;
};

}  // namespace Engine
