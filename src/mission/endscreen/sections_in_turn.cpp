#include "mission/endscreen/sections_in_turn.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Kelmo::App::Mission {

DESCRIBE(SectionsInTurn)

std::vector<Ref<Section>> SectionsInTurn::Sections() const {
    std::vector<Ref<Section>> sections;
    for (const Ref<Node>& child : node->Children())
        if (const Ref<Section> section = child->Get<Section>(); section && child->IsSwitchedOn())
            sections.push_back(section);
    return sections;
}

void SectionsInTurn::Entering() {
    for (const Ref<Section>& section : Sections()) section->Entering();
}

void SectionsInTurn::EnteringDone(std::function<void()> finishedAnimationCallback) {
    whenDone = std::move(finishedAnimationCallback);
    waiting = Sections();
    std::ranges::reverse(waiting);
    GoOn();
}

void SectionsInTurn::GoOn() {
    if (waiting.empty()) {
        if (const auto done = std::exchange(whenDone, nullptr)) done();
        return;
    }
    const Ref<Section> next = waiting.back();
    waiting.pop_back();
    next->EnteringDone([this] { GoOn(); });
}

}  // namespace Kelmo::App::Mission
