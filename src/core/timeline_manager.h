// Runs callbacks a number of ticks from now, after each other, or after all that is waiting. A tick is two frames.
#pragma once

#include "core/behaviour_v2.h"

#include <map>

namespace Kelmo {

class ITimelineManager {
public:
    using Callback = std::function<void()>;
    virtual ~ITimelineManager() = default;

    virtual void Delay(int frame) = 0;  // makes what is appended wait longer
    virtual void Append(Callback, int frame) = 0;  // after the last tick that has something to do
    virtual void Add(Callback, int frame) = 0;     // from now
    virtual void Add(std::vector<Callback>, int staggerDelay, int frame) = 0;
    virtual void Add(Callback, const std::string& increase) = 0;  // as Append, by "-10" or "+10"
    virtual void Clear() = 0;
};

class TimelineManager : public BehaviourV2, public ITimelineManager {
    DESCRIBED
public:
    Ref<ITimelineManager> provideTimelineManager() { return {this, Block()}; }

    void Delay(int frame) override;
    void Append(Callback, int frame) override;
    void Add(Callback, int frame) override;
    void Add(std::vector<Callback>, int staggerDelay, int frame) override;
    void Add(Callback, const std::string& increase) override;
    void Clear() override { timelines.clear(); }
    void Stop() { running = false; }  // until something is added

private:
    using Timeline = std::map<int, std::vector<Callback>>;  // of one call; by tick

    void AfterAwake() override;
    void OnStarted() override { running = true; }
    void OnUpdate(float) override;
    void Tick();
    void Run(const Callback&) const;
    int LastTick() const;

    std::vector<Timeline> timelines;
    int currentFrame = 0;  // the next tick
    bool running = false;
    int index = 0;  // of the frame within a tick
};

}  // namespace Kelmo
