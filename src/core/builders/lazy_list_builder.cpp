#include "core/builders/lazy_list_builder.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(SightWatch)
DESCRIBE(LazyListBuilder, property<&T::itemTemplate>("template"), property<&T::target>())

static constexpr std::size_t batchSize = 2;  // placeholders a step
static constexpr float dummyCreationInterval = 0.01f, itemAppearInterval = 0.075f, swapDelay = 0.015f;

void LazyListBuilder::LazyEnsure(std::size_t count) {
    allResolvers.clear();
    if (count == Count()) return;
    if (placeholders) placeholders->Stop();
    for (const LazyListItem& item : std::exchange(visibilityItems, std::vector<LazyListItem>(count))) {
        if (item.resolvedInstance) item.resolvedInstance->Destroy();
        if (!item.placeholder) continue;
        node->stage.jobs.StopTweens(item.placeholder.Get());
        item.placeholder->node->Destroy();
    }
    resolveSequences.clear();
    hasFilledView = false;

    Sequence& sequence = Animate();
    for (std::size_t start = 0; start < count; start += batchSize)
        sequence
            .Call([this, start] {
                const bool fillsView = start > 0 && visibilityItems[start - 1].placeholder->node->IsClippedAway();
                for (std::size_t i = start; i < std::min(start + batchSize, Count()); ++i) MakePlaceholder(i);
                if (fillsView && !std::exchange(hasFilledView, true)) ProcessResolvers();  // the rest can wait
            })
            .Wait(dummyCreationInterval);
    placeholders = sequence.WhenDone([this] { ProcessResolvers(); });
}

void LazyListBuilder::MakePlaceholder(std::size_t index) {
    Node& place = (target ? *target : *node).AddChild(FormatText("listItem_Dummy_{0}", index));
    node->stage.templates.CopySize(itemTemplate, place);
    SightWatch& watch = place.Add<SightWatch>();
    visibilityItems[index].placeholder = watch;
    watch.changed.Add(watch, [this, index](bool inSight) {
        if (!inSight) return;
        if (visibilityItems[index].resolvedInstance)
            Swap(index, true);
        else if (const auto appear = std::exchange(visibilityItems[index].OnBecameVisible, nullptr))
            appear();
    });
}

void LazyListBuilder::Resolve(std::size_t index, Resolver resolver) {
    if (!allResolvers.try_emplace(index, std::move(resolver)).second)
        SmartLogger::GetLogger<LazyListBuilder>().Error("LazyResolve called for index {0} more than once.", index);
}

void LazyListBuilder::ProcessResolvers() {
    node->stage.LayOut();  // tells which placeholders are in sight
    for (const auto& [index, resolver] : std::exchange(allResolvers, {})) {
        if (index >= Count() || visibilityItems[index].resolvedInstance || resolveSequences.contains(index)) continue;
        if (!visibilityItems[index].placeholder)
            allResolvers.emplace(index, resolver);
        else if (visibilityItems[index].placeholder->node->IsClippedAway())
            visibilityItems[index].OnBecameVisible = [=, this] { ScheduleItem(index, resolver); };
        else
            ScheduleItem(index, resolver);
    }
}

void LazyListBuilder::ScheduleItem(std::size_t index, const Resolver& resolver) {
    const float wait = itemAppearInterval * static_cast<float>(resolveSequences.size());
    resolveSequences.insert(index);
    visibilityItems[index].placeholder->Animate().Wait(wait).Call([=, this] {
        resolveSequences.erase(index);
        MakeItem(index, resolver);
    });
}

void LazyListBuilder::MakeItem(std::size_t index, const Resolver& resolver) {
    Node& place = *visibilityItems[index].placeholder->node;
    const Ref<Node> item = node->stage.templates.Instantiate(itemTemplate, *place.Parent());
    item->SetOrder(place.Order());
    place.SetActive(false);
    visibilityItems[index].resolvedInstance = item;
    SightWatch& watch = item->Add<SightWatch>();
    watch.changed.Add(watch, [this, index](bool inSight) {
        if (!inSight) Swap(index, false);
    });
    resolver(*item);
}

void LazyListBuilder::Swap(std::size_t index, bool toItem) {
    visibilityItems[index].placeholder->Animate().Wait(swapDelay).Call([=, this] {
        visibilityItems[index].resolvedInstance->SetActive(toItem);
        visibilityItems[index].placeholder->node->SetActive(!toItem);
    });
}

}  // namespace Kelmo
