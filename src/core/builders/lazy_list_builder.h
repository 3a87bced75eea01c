// A long list that is made bit by bit. Placeholders come first; an item is made when its placeholder is in sight, and
// gives way to it again while it is out of sight. The template has to say its size.
//
//     tiles->LazyEnsure(models.size());
//     for (std::size_t i = 0; i < models.size(); ++i)
//         tiles->LazyResolve<Tile>(i, [model = models[i]](Tile& tile) { tile.ApplyModel(model); });
#pragma once

#include "core/engine.h"
#include "engine/objects/event.h"
#include "engine/scene/node.h"

#include <map>
#include <optional>
#include <set>

namespace Kelmo {

// Tells when masks let its node be seen, and when not; also as soon as it is switched on again, since the list may have
// moved meanwhile.
class SightWatch : public Component {
    DESCRIBED
public:
    Event<bool> changed;

private:
    void OnUpdate(float) override {
        const bool isSeen = !node->IsClippedAway();
        if (std::exchange(told, isSeen) != isSeen) changed(isSeen);
    }
    void OnDisabled() override { told.reset(); }

    std::optional<bool> told;
};

class LazyListBuilder : public Component {
    DESCRIBED
public:
    void LazyEnsure(std::size_t count);  // with another count than before, all is made anew
    template <class T>
    void LazyResolve(std::size_t itemIndex, std::function<void(T&)> onResolve) {
        Resolve(itemIndex, [onResolve = std::move(onResolve)](Node& item) { onResolve(*item.Get<T>()); });
    }
    std::size_t Count() const { return visibilityItems.size(); }

private:
    using Resolver = std::function<void(Node&)>;
    struct LazyListItem {
        Ref<SightWatch> placeholder;
        Ref<Node> resolvedInstance;
        std::function<void()> OnBecameVisible;
    };

    void Resolve(std::size_t index, Resolver);
    void MakePlaceholder(std::size_t index);
    void ProcessResolvers();
    void ScheduleItem(std::size_t index, const Resolver&);
    void MakeItem(std::size_t index, const Resolver&);
    void Swap(std::size_t index, bool toItem);

    std::string itemTemplate;
    Ref<Node> target;  // this node, unless told otherwise
    std::vector<LazyListItem> visibilityItems;
    std::map<std::size_t, Resolver> allResolvers;
    std::set<std::size_t> resolveSequences;  // items that are about to be made
    Ref<Sequence> placeholders;              // that come one after the other
    bool hasFilledView = false;              // there are enough of them for what is in sight
};

}  // namespace Kelmo
