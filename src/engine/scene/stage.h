// The root of the scene and its frames. The window's main loop steps it; tests step it themselves.
#pragma once

#include "engine/scene/node.h"
#include "engine/scene/pointers.h"
#include "engine/scene/screen.h"
#include "engine/time/clock.h"

namespace Engine {

class Stage {
public:
    explicit Stage(Vec2 window);  // in pixels, each a canvas unit until told otherwise
    ~Stage();

    Node& Root() const { return *root; }
    void Step(float realSeconds);  // one frame
    void LayOut();                 // for code that needs the new rectangles before the frame ends
    void PauseApp(bool on);
    void AtEndOfFrame(std::function<void()> call) { endOfFrame.push_back(std::move(call)); }

    Screen screen;  // may change at any time; the next layout takes it up. Its middle is at (0, 0)
    Clock clock;
    Jobs routines;
    Jobs tweens;
    Pointers pointers{*this};
    std::function<void(Stage&)> draw;  // set by the window; tests have none

    void Draw(Painter&);

private:
    friend class Node;

    void DestroyAtEndOfFrame(Node& node) { condemned.push_back(node); }
    void StartComponents();
    void StepPhysics(float seconds);
    void CallAll(void (Component::*hook)(float), float seconds);
    void CallEndOfFrame();
    void DestroyCondemned();

    Ref<Node> root;
    std::vector<Ref<Component>> components;  // of the current frame, parents first
    std::vector<std::function<void()>> endOfFrame;
    std::vector<Ref<Node>> condemned;
    float physicsTime = 0;
};

}  // namespace Engine
