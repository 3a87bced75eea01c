#include "engine/canvas/gives_way.h"
#include "engine/scene/setting.h"

#include <algorithm>

namespace Engine {

DESCRIBE(GivesWay, extends<Component>(), property<&T::rank>())

bool GivesWay::On(const Node& node) {
    const Ref<GivesWay> way = node.Get<GivesWay>();
    return way && way->isOn;
}

float GivesWay::Fit(Node& page, float height) {
    constexpr float unseen = 0.5f;
    const std::vector<Ref<GivesWay>> parts = page.GetAllBelow<GivesWay>();
    int last = 0;
    for (const Ref<GivesWay>& part : parts) last = std::max(last, part->rank);
    for (int rank = 0; rank <= last; ++rank) {
        bool changes = false;
        for (const Ref<GivesWay>& part : parts) {
            const bool gives = part->rank <= rank;
            changes |= std::exchange(part->isOn, gives) != gives;
        }
        if (changes) page.LayOut();  // in FitNode, that measures it again
        if (page.MinimumLength(&Vec2::y) <= height + unseen) break;
    }
    return page.MinimumLength(&Vec2::y);
}

}  // namespace Engine
