#include "engine/scene/stage.h"
#include "engine/scene/shapes.h"

namespace Engine {

Stage::Stage(Vec2 window) : screen{.pixels = window, .reference = window}, root(Make<Node>(*this)) {
    root->size = window;
}

Stage::~Stage() {
    root->DestroyNow();
    while (!shared.empty()) shared.pop_back();  // the last one made may use the others
}

void Stage::Step(float realSeconds) {
    const float seconds = clock.Advance(realSeconds);
    workers.Deliver();
    keyboard.BeginFrame();
    pointers.Handle();
    components.clear();
    root->Collect(components);  // those that are made from here on join in the next frame
    StartComponents();
    StepPhysics(seconds);
    CallAll(&Component::OnUpdate, seconds);
    jobs.Advance();
    CallAll(&Component::OnLateUpdate, seconds);
    LayOut();
    if (draw) draw(*this);
    jobs.EndFrame();
    CallEndOfFrame();
    DestroyCondemned();
}

std::vector<Node*> Stage::Layers() const {
    std::vector<Node*> layers{root.Get()};
    root->AddLayers(layers);
    return layers;
}

void Stage::Draw(Painter& painter) {
    for (Node* const layer : Layers()) layer->Draw(painter);
}

std::vector<Ref<Node>> Stage::NodesAt(Vec2 place, std::size_t most) const {
    std::vector<Ref<Node>> found;
    const std::vector<Node*> layers = Layers();
    for (auto layer = layers.rbegin(); layer != layers.rend() && found.size() < most; ++layer)
        (*layer)->FindTouched(place, most, found);
    return found;
}

Ref<Node> Stage::TopmostAt(Vec2 place) const {
    const std::vector<Ref<Node>> found = NodesAt(place, 1);
    return found.empty() ? nullptr : found.front();
}

void Stage::LayOut() {
    const Vec2 before = std::exchange(root->size, screen.CanvasSize());
    if (root->size != before)
        for (const Ref<ShapedValues>& values : root->GetAllBelow<ShapedValues>(false)) values->Follow();
    Attempt("layout", [this] { root->LayOutBranch(); });
}

void Stage::PauseApp(bool on) {
    pointers.ReleaseAll();
    for (const Ref<Component>& component : root->ComponentsOfBranch())
        if (component && component->running) component->Call(&Component::OnAppPaused, on);
}

void Stage::StartComponents() {
    for (const Ref<Component>& component : components)
        if (component && component->running && !std::exchange(component->started, true))
            component->Call(&Component::OnStarted);
}

void Stage::StepPhysics(float seconds) {
    constexpr float step = 0.02f;
    for (physicsTime += seconds; physicsTime >= step; physicsTime -= step) CallAll(&Component::OnPhysicsStep, step);
}

void Stage::CallAll(void (Component::*hook)(float), float seconds) {
    for (const Ref<Component>& component : components)
        if (component && component->running && component->started) component->Call(hook, seconds);
}

void Stage::CallEndOfFrame() {
    for (const auto& call : std::exchange(endOfFrame, {})) Attempt("end of frame", call);
}

void Stage::DestroyCondemned() {
    for (std::size_t i = 0; i < condemned.size(); ++i)  // hooks may condemn more
        if (const Ref<Node> node = condemned[i]) node->DestroyNow();
    condemned.clear();
    components.clear();
}

}  // namespace Engine
