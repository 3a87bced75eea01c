#include "engine/scene/pointers.h"
#include "engine/scene/stage.h"

#include <algorithm>

namespace Engine {

void Pointers::Handle() {
    for (const Event& event : std::exchange(events, {})) {
        if (locks > 0 && event.kind != Kind::Release) continue;
        Pointer& pointer = Known(event.id);
        pointer.moved = event.position - pointer.position;
        pointer.position = event.position;
        pointer.scrolled = event.notches;
        switch (event.kind) {
            case Kind::Press: Press(pointer); break;
            case Kind::Move: Move(pointer); break;
            case Kind::Release: Release(pointer); break;
            case Kind::Scroll: Send(NodeBelow(pointer), &Component::OnScroll, pointer); break;
        }
    }
}

Pointer& Pointers::Known(int id) {
    const auto known = std::ranges::find(pointers, id, &Pointer::id);
    return known != pointers.end() ? *known : pointers.emplace_back(Pointer{.id = id});
}

void Pointers::Press(Pointer& pointer) {
    const auto holds = [&](const Pointer& other) { return &other != &pointer && other.pressed; };
    if (!multiTouch && std::ranges::any_of(pointers, holds)) return;
    pointer.pressedAt = pointer.position;
    pointer.mayClick = true;
    pointer.dragged = nullptr;
    Node* const below = NodeBelow(pointer);
    pointer.pressed = Send(below, &Component::OnPointerDown, pointer);
    if (!pointer.pressed && below) pointer.pressed = *below;
}

void Pointers::Move(Pointer& pointer) {
    if (!pointer.pressed) return;
    if (!pointer.dragged) {
        if (!pointer.mayClick || (pointer.position - pointer.pressedAt).Length() < dragThreshold) return;
        pointer.dragged = Send(pointer.pressed.Get(), &Component::OnBeginDrag, pointer);
        if (!pointer.dragged) return;
        pointer.mayClick = false;
    }
    Send(pointer.dragged.Get(), &Component::OnDrag, pointer);
}

void Pointers::Release(Pointer& pointer) {
    if (!pointer.pressed) return;
    Node* const below = NodeBelow(pointer);
    Send(pointer.pressed.Get(), &Component::OnPointerUp, pointer);
    bool stillOn = false;
    for (const Node* at = below; at; at = at->Parent()) stillOn |= at == pointer.pressed.Get();
    if (pointer.mayClick && stillOn) Send(pointer.pressed.Get(), &Component::OnTap, pointer);
    if (pointer.dragged) {
        Send(below, &Component::OnDrop, pointer);
        Send(pointer.dragged.Get(), &Component::OnEndDrag, pointer);
    }
    pointer.pressed = pointer.dragged = nullptr;
}

Node* Pointers::NodeBelow(const Pointer& pointer) const { return stage.Root().TopmostAt(pointer.position); }

// Returns the node that has taken the event.
Ref<Node> Pointers::Send(Node* node, bool (Component::*handler)(Pointer&), Pointer& pointer) {
    for (Ref<Node> at = node ? Ref<Node>(*node) : nullptr; at; at = at->parent ? Ref<Node>(*at->parent) : nullptr)
        for (const Ref<Component>& component : std::vector(at->components))
            if (component && component->running && (component.Get()->*handler)(pointer)) return at;
    return {};
}

}  // namespace Engine
