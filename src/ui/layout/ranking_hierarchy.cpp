/*
 * Keeps a list sorted by rising rank, in which the index of a child is also its order in the node.
 */
#include "ui/layout/ranking_hierarchy.h"

namespace Kelmo {

DESCRIBE(RankingHierarchy)

void RankingHierarchy::SetRank(Node& child, int rank) {
    // Dead entries, and below the child's own old one, must go before the search, or they would
    // count in the index.
    std::erase_if(rankedList, [](const RankedChild& ranked) { return !ranked.child.Get(); });
    const auto known = std::ranges::find_if(rankedList, [&](const auto& ranked) { return ranked.child.Refers(child); });
    if (known != rankedList.end()) {
        if (known->rank == rank) return;
        rankedList.erase(known);
    }
    const auto next = std::ranges::find_if(rankedList, [&](const auto& ranked) { return ranked.rank >= rank; });
    child.SetOrder(static_cast<std::size_t>(next - rankedList.begin()));
    rankedList.insert(next, {rank, Ref<Node>(child)});
}

}  // namespace Kelmo
