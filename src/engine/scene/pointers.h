// Turns touches and mouse moves into pointer events for the nodes.
#pragma once

#include "engine/scene/pointer.h"

#include <vector>

namespace Engine {

class Component;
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

    // While any lock is held, no node gets an event. Counted: each holder gives back its own.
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

    Pointer& Known(int id);
    void Press(Pointer&);
    void Move(Pointer&);
    void Release(Pointer&);
    Node* NodeBelow(const Pointer&) const;
    Ref<Node> Send(Node*, bool (Component::*handler)(Pointer&), Pointer&);

    Stage& stage;
    std::vector<Event> events;
    std::vector<Pointer> pointers;
    int locks = 0;
};

}  // namespace Engine
