#include "core/timeline_manager.h"
#include "engine/objects/console.h"

#include <charconv>

namespace Kelmo {

DESCRIBE(TimelineManager, singletonModule(), providesSingleton<&T::provideTimelineManager>())

void TimelineManager::AfterAwake() { graph->RegisterModule(Ref<Object>(*this)); }

// ---- what is to be done ----

void TimelineManager::Delay(int frame) { Add([] {}, frame); }

void TimelineManager::Append(Callback callback, int frame) {
    Add(std::move(callback), LastTick() + frame - currentFrame);
}

void TimelineManager::Add(Callback callback, int frame) { Add(std::vector{std::move(callback)}, 0, frame); }

void TimelineManager::Add(std::vector<Callback> callbacks, int staggerDelay, int frame) {
    running = true;
    Timeline timeline;
    int tick = currentFrame + frame;
    for (Callback& callback : callbacks) {
        if (!callback)
            Console::Write({ConsoleKind::Warning, "Tried to register a null callback"});
        else if (tick >= currentFrame)  // what is over would hold up all that is appended
            timeline[tick].push_back(std::move(callback));
        tick += staggerDelay;
    }
    if (!timeline.empty()) timelines.push_back(std::move(timeline));
}

void TimelineManager::Add(Callback callback, const std::string& increase) {
    const char* const begin = increase.data() + increase.starts_with('+');
    const char* const end = increase.data() + increase.size();
    int ticks = 0;
    const bool isNumber = std::from_chars(begin, end, ticks).ptr == end;
    Append(std::move(callback), isNumber ? ticks : 0);
}

// The present one when nothing waits.
int TimelineManager::LastTick() const {
    int last = currentFrame;
    for (const Timeline& timeline : timelines)
        if (!timeline.empty()) last = std::max(last, timeline.rbegin()->first);
    return last;
}

// ---- ticks ----

void TimelineManager::OnUpdate(float) {
    if (!running) return;
    if (index % 2 == 0) {
        Tick();
        index = 0;
    }
    ++index;
}

// Callbacks may add timelines, which then belong to this tick, too, or clear them all.
void TimelineManager::Tick() {
    for (std::size_t i = 0; i < timelines.size(); ++i) {
        const auto due = timelines[i].extract(currentFrame);
        if (due.empty()) continue;
        for (const Callback& callback : due.mapped()) Run(callback);
        if (timelines.empty()) running = false;
    }
    std::erase_if(timelines, [](const Timeline& timeline) { return timeline.empty(); });
    ++currentFrame;
}

void TimelineManager::Run(const Callback& callback) const try {
    callback();
} catch (const std::exception& error) {
    const char* const method = callback.target_type().name();
    logger->Error("callback action thrown exception \"{0}\", Method \"{1}\"", error.what(), method);
}

}  // namespace Kelmo
