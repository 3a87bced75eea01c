// Turns touches and mouse moves into pointer events for the nodes.
#pragma once

#include "engine/scene/pointer.h"

#include <vector>

namespace Engine {

class Stage;

class Pointers {
public:
    explicit Pointers(Stage& stage) : stage(stage) {}

    // What the window or a test reports; handled at the beginning of the next frame.
    void Press(int id, Vec2 onStage) { events.push_back({id, Kind::Press, onStage}); }
    void Move(int id, Vec2 onStage) { events.push_back({id, Kind::Move, onStage}); }
    void Release(int id, Vec2 onStage) { events.push_back({id, Kind::Release, onStage}); }
    void Scroll(int id, Vec2 onStage, Vec2 notches) { events.push_back({id, Kind::Scroll, onStage, notches}); }

    void Handle();
    void ReleaseAll();  // without clicks or drops, as when the app leaves the screen

    const std::vector<Pointer>& All() const { return pointers; }  // each that has ever been there
    const Pointer& First() const { return pointers.front(); }

    // While any lock is held, nothing new begins: nodes only hear the end of what they know of, without
    // click or drop. Counted, so that each holder gives back its own.
    class Lock {
    public:
        explicit Lock(Pointers& pointers) : pointers(&pointers) { ++pointers.locks; }
        Lock(Lock&& other) noexcept : pointers(std::exchange(other.pointers, nullptr)) {}
        Lock& operator=(Lock&& other) noexcept {
            std::swap(pointers, other.pointers);
            return *this;
        }
        ~Lock() {
            if (pointers) --pointers->locks;
        }

    private:
        Pointers* pointers;
    };

    bool multiTouch = false;   // else only one pointer at a time counts
    float dragThreshold = 20;  // canvas units

private:
    enum class Kind { Press, Move, Release, Scroll };
    struct Event {
        int id;
        Kind kind;
        Vec2 position;
        Vec2 notches = {};
    };

    void Handle(const Event&);
    Pointer& Known(int id);
    void Press(Pointer&);
    void Move(Pointer&);
    void Release(Pointer&);
    void Scroll(Pointer&);
    void Hover(Pointer&, const Ref<Node>& over);

    Stage& stage;
    std::vector<Event> events;
    std::vector<Pointer> pointers{1};
    int locks = 0;
};

}  // namespace Engine
