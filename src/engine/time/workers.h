// Slow work beside the frames, such as decoding pictures and sounds.
//
//     stage.workers.Run([bytes] { return Decode(bytes); }, [this](Bitmap picture) { Show(picture); });
//
// The first function runs on another thread: give it copies of all it needs, and no Ref, whose counts are for
// the main thread. The second one gets the result on the main thread, in a later frame.
#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

namespace Engine {

class Workers {
public:
    Workers() = default;
    Workers(const Workers&) = delete;
    ~Workers();  // finishes what has begun and forgets the rest

    template <class Work, class Then>
    void Run(Work work, Then then) {
        auto result = std::make_shared<std::unique_ptr<std::invoke_result_t<Work>>>();
        Add({[=] { *result = std::make_unique<std::invoke_result_t<Work>>(work()); },
             [=] { then(std::move(**result)); }});
    }

    bool AreBusy() const { return underWay > 0; }
    void Deliver();                        // once a frame: calls the second functions of all work that is done
    void Wait(float seconds);              // at most; until all of it can be delivered
    void WhenDone(std::function<void()>);  // called by the other threads, which may be at work already

private:
    struct Task {
        std::function<void()> work, then;
        std::exception_ptr fault = {};
    };

    void Add(Task);
    void WorkOn();

    std::vector<std::thread> threads;  // begun when first needed
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<std::unique_ptr<Task>> waiting, done;
    std::function<void()> onDone;
    std::size_t underWay = 0;  // tasks whose second function has not been called yet
    bool ended = false;
};

}  // namespace Engine
