// What gives a node its looks and behaviour.
#pragma once

#include "engine/objects/console.h"
#include "engine/objects/describe.h"
#include "engine/scene/geometry.h"
#include "engine/time/routine.h"
#include "engine/time/sequence.h"

namespace Engine {

class Node;
class Painter;

class Component : public Object {
    DESCRIBED
public:
    Node* node = nullptr;  // set before any hook runs, null once destroyed

    bool IsRunning() const { return running; }
    bool IsEnabled() const { return enabled; }
    void SetEnabled(bool);  // this component alone; Node::SetActive switches a whole branch

    Sequence& Animate(EndsWhen = EndsWhen::Destroyed);  // an empty one to fill; begins with the next step of tweens
    Ref<RoutineJob> Start(Routine, EndsWhen = EndsWhen::SwitchedOff);  // runs up to its first wait at once

    // What a test reads of it in the layout, such as the text of a label.
    virtual std::string InWords() const { return {}; }

protected:
    // In this order. Instantiating a template runs OnCreated on all components of the branch, active or
    // not, then OnEnabled on the active ones, and returns. Parents and earlier siblings come first.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStarted() {}  // once, in a later frame than OnCreated and before the first update
    virtual void OnPhysicsStep(float /*seconds*/) {}
    virtual void OnUpdate(float /*seconds*/) {}
    virtual void OnLateUpdate(float /*seconds*/) {}  // after routines and tweens
    virtual void OnDisabled() {}                     // at once, and only if OnEnabled ran before
    virtual void OnDestroyed() {}                    // at the end of the frame

    // After a layout that gave the node's rectangle another size, or moved it out of a mask's sight or back (see
    // Node::IsClippedAway). What these change is laid out in the same frame.
    virtual void OnResized() { ignoresLayoutEvents = true; }
    virtual void OnClipped() { ignoresLayoutEvents = true; }
    virtual void OnAppPaused(bool /*on*/) {}

    // Layout calls these along x, then along y. Negative lengths mean "no opinion".
    virtual void FitNode(Axis) {}  // may give the node another size, once what is below has been measured
    virtual float MinimumLength(Axis) const { return -1; }
    virtual float PreferredLength(Axis) const { return -1; }
    virtual float FlexibleLength(Axis) const { return -1; }
    virtual void PlaceChildren(Axis) {}
    virtual void NarrowView(Rect& /*on the stage*/) const {}  // to what is seen of the nodes below

    // Whether touches reach the node, and whether they get through to it and all below it.
    virtual bool CatchesTouches(Vec2 /*own point*/) const { return false; }
    virtual bool LetsTouchesIn(Vec2 /*own point*/) const { return true; }
    virtual Ref<Node> TouchedInWorld(Vec2 /*on the stage*/) const { return {}; }  // asked where the node holds one

    // What begins before drawing, such as an alpha or a clip, holds for the node and all below it.
    virtual void BeginDrawing(Painter&) {}
    virtual void Draw(Painter&) {}
    virtual void EndDrawing(Painter&) {}

private:
    friend class Node;
    friend class Stage;
    friend class Pointers;

    // For base classes that act around the hooks, so that no subclass has to remember to call them.
    virtual void Prepare() {}  // on the whole branch, before any OnCreated
    virtual void Join() {}
    virtual void Leave() {}

    // What one hook throws is written on the console and keeps no other from running.
    template <class... Values>
    void Call(void (Component::*hook)(Values...), Values... values) {
        Attempt(Class().name, [&] { (this->*hook)(values...); });
    }

    void Create();
    void Settle();  // runs the enable or disable hook if one is due
    void Quit();
    void Destroy();
    bool ShouldRun() const;

    bool enabled = true;
    bool created = false;
    bool running = false;
    bool started = false;
    bool ignoresLayoutEvents = false;  // as their last call has shown
    bool hasJobs = false;      // routines or tweens, now or earlier
};

}  // namespace Engine
