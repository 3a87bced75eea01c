/*
 * Turns a tap into the id of the link under it, or hands the tap on to another click handler.
 */
#include "ui/forms/tap_helpers.h"
#include "engine/scene/stage.h"
#include "engine/text/text.h"

namespace Kelmo {

DESCRIBE(TextLinkHandler)
DESCRIBE(ClickThroughUI)

void TextLinkHandler::OnClick(Pointer& pointer) {
    if (pointer.id > 0) return;
    if (const std::string link = node->Get<Text>()->LinkAt(pointer.position); !link.empty()) LinkClicked(link);
}

void ClickThroughUI::OnClick(Pointer& pointer) {
    std::vector<Ref<Node>> hits = node->stage.NodesAt(pointer.position);
    // Without its own node, the first hit is another one. The list is made before clickActions,
    // whose handlers may change the scene.
    std::erase(hits, Ref<Node>(*node));
    clickActions();
    if (hits.empty() || !hits[0] || hits[0]->Get<ClickThroughUI>()) return;
    // The handler may sit on a parent of the hit node. If that is this one, the call would come
    // back here without end.
    if (const Ref<ClickHandler> below = hits[0]->GetAbove<ClickHandler>(); below && below.Get() != this)
        below->OnClick(pointer);
}

}  // namespace Kelmo
