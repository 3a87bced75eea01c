// Taps on the links in a text, and taps that go on to what lies below.
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/component.h"
#include "engine/scene/pointer.h"

namespace Kelmo {

// Stands on the node of a Text. Only the first finger counts.
class TextLinkHandler : public Component, public ClickHandler {
    DESCRIBED
public:
    Event<const std::string&> LinkClicked;  // with its id

private:
    void OnClick(Pointer&) override;
};

// A tap on this node also reaches the next one below, unless that lets taps through as well.
class ClickThroughUI : public Component, public ClickHandler {
    DESCRIBED
public:
    Event<> clickActions;

private:
    void OnClick(Pointer&) override;
};

}  // namespace Kelmo
