#include "engine/scene/pointers.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

template <class Handler>
static void Call(const Ref<Node>& node, void (Handler::*event)(Pointer&), Pointer& pointer) {
    if (!node) return;
    for (const Ref<Component>& component : std::vector(node->Components()))
        if (component && component->IsRunning())
            if (auto* const handler = dynamic_cast<Handler*>(component.Get()))
                Attempt(component->Class().name, [&] { (handler->*event)(pointer); });
}

template <class Handler>
static Ref<Node> NearestWith(const Ref<Node>& node) {
    const auto handles = [](const Ref<Component>& component) {
        return component->IsRunning() && dynamic_cast<Handler*>(component.Get());
    };
    for (Node* at = node.Get(); at; at = at->Parent())
        if (std::ranges::any_of(at->Components(), handles)) return *at;
    return {};
}

void Pointers::Handle() {
    for (Pointer& pointer : pointers) pointer.wentDown = pointer.wentUp = false;
    for (const Event& event : std::exchange(events, {})) Handle(event);
}

void Pointers::Handle(const Event& event) {
    const auto isOtherFinger = [&](const Pointer& other) { return other.isDown && other.id != event.id; };
    if (event.kind == Kind::Press && !multiTouch && std::ranges::any_of(pointers, isOtherFinger)) return;
    Pointer& pointer = Known(event.id);
    pointer.moved = event.position - pointer.position;
    pointer.position = event.position;
    pointer.scrolled = event.notches;
    pointer.over = stage.TopmostAt(event.position);
    switch (event.kind) {
        case Kind::Press: Press(pointer); break;
        case Kind::Move: Move(pointer); break;
        case Kind::Release: Release(pointer); break;
        case Kind::Scroll: Scroll(pointer); break;
    }
}

Pointer& Pointers::Known(int id) {
    const auto known = std::ranges::find(pointers, id, &Pointer::id);
    return known != pointers.end() ? *known : pointers.emplace_back(Pointer{.id = id});
}

void Pointers::Press(Pointer& pointer) {
    Release(pointer);  // in case the platform has kept that to itself
    pointer.isDown = pointer.wentDown = true;
    pointer.pressedAt = pointer.position;
    if (locks > 0) return;
    pointer.mayClick = true;
    Hover(pointer, pointer.over);
    const Ref<Node> taker = NearestWith<PressHandler>(pointer.over);
    pointer.pressed = taker ? taker : NearestWith<ClickHandler>(pointer.over);
    pointer.dragged = NearestWith<DragHandler>(pointer.over);
    Call(taker, &PressHandler::OnPointerDown, pointer);
    Call(pointer.dragged, &DragHandler::OnPotentialDrag, pointer);
}

void Pointers::Move(Pointer& pointer) {
    const bool isIgnoredFinger = pointer.id > 0 && !pointer.isDown;
    if (locks > 0 || isIgnoredFinger) return;
    Hover(pointer, pointer.over);
    if (!pointer.isDown || !pointer.dragged) return;
    if (!pointer.isDragging) {
        if ((pointer.position - pointer.pressedAt).Length() < dragThreshold) return;
        pointer.isDragging = true;
        pointer.mayClick = false;
        Call(pointer.dragged, &DragHandler::OnBeginDrag, pointer);
    }
    if (pointer.pressed != pointer.dragged)  // a list that begins to scroll takes the press from its button
        Call(std::exchange(pointer.pressed, nullptr), &PressHandler::OnPointerUp, pointer);
    Call(pointer.dragged, &DragHandler::OnDrag, pointer);
}

void Pointers::ReleaseAll() {
    const Lock lock(*this);
    for (Pointer& pointer : pointers) Release(pointer);
}

void Pointers::Release(Pointer& pointer) {
    if (!pointer.isDown) return;
    pointer.isDown = false;
    pointer.wentUp = true;
    Call(pointer.pressed, &PressHandler::OnPointerUp, pointer);
    if (locks == 0 && pointer.isDragging)
        Call(NearestWith<DropHandler>(pointer.over), &DropHandler::OnDrop, pointer);
    else if (locks == 0 && pointer.mayClick && pointer.pressed == NearestWith<ClickHandler>(pointer.over))
        Call(pointer.pressed, &ClickHandler::OnClick, pointer);
    if (pointer.isDragging) Call(pointer.dragged, &DragHandler::OnEndDrag, pointer);
    pointer.pressed = pointer.dragged = nullptr;
    pointer.isDragging = pointer.mayClick = false;
    Hover(pointer, nullptr);
}

void Pointers::Scroll(Pointer& pointer) {
    if (locks == 0) Call(NearestWith<ScrollHandler>(pointer.over), &ScrollHandler::OnScroll, pointer);
}

void Pointers::Hover(Pointer& pointer, const Ref<Node>& over) {
    std::vector<Ref<Node>> entered;
    for (Node* at = over.Get(); at; at = at->Parent()) entered.push_back(*at);
    const std::vector<Ref<Node>> left = std::exchange(pointer.entered, entered);
    for (const Ref<Node>& node : left)
        if (!std::ranges::count(entered, node)) Call(node, &HoverHandler::OnPointerExit, pointer);
    for (const Ref<Node>& node : entered)
        if (!std::ranges::count(left, node)) Call(node, &HoverHandler::OnPointerEnter, pointer);
}

}  // namespace Engine
