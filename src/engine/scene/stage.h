// The root of the scene and its frames. The window's main loop steps it; tests step it themselves.
#pragma once

#include "engine/scene/assets.h"
#include "engine/scene/keyboard.h"
#include "engine/scene/node.h"
#include "engine/scene/pointers.h"
#include "engine/scene/scenes.h"
#include "engine/scene/screen.h"
#include "engine/scene/templates.h"
#include "engine/time/jobs.h"
#include "engine/time/workers.h"

#include <algorithm>
#include <memory>
#include <typeindex>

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
    Jobs jobs{clock};
    Pointers pointers{*this};
    Keyboard keyboard;
    Workers workers;
    Templates templates;
    Assets assets;
    Scenes scenes{*this};
    std::function<void(Stage&)> draw;  // set by the window; tests have none
    float frameRate = 60;              // of the window, at most

    void Draw(Painter&);

    // The nodes that catch touches at a place on the stage, the topmost first.
    std::vector<Ref<Node>> NodesAt(Vec2, std::size_t most = SIZE_MAX) const;
    Ref<Node> TopmostAt(Vec2) const;  // null when there is none

    // The one T of this stage, made when it is first asked for: a cache or a device that components share.
    template <class T>
    T& Shared();

private:
    friend class Node;

    std::vector<Node*> Layers() const;  // the root and the nodes that lie above it, the lowest first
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
    std::vector<std::pair<std::type_index, std::shared_ptr<void>>> shared;
};

template <class T>
T& Stage::Shared() {
    const auto known = std::ranges::find(shared, std::type_index(typeid(T)), &decltype(shared)::value_type::first);
    if (known != shared.end()) return *static_cast<T*>(known->second.get());
    std::shared_ptr<T> made;
    if constexpr (std::is_constructible_v<T, Stage&>)
        made = std::make_shared<T>(*this);
    else
        made = std::make_shared<T>();
    shared.emplace_back(typeid(T), made);
    return *made;
}

}  // namespace Engine
