/*
 * Keeps the set of hexes that hold an area and answers questions about it: which places beside
 * them are free, and which way leads from one to another without leaving them. PlacedAreas,
 * further down, does the same for the unlocked area models and puts itself into the
 * WorldReferenceController as soon as it is created.
 */
#include "junior/world/area_controller.h"
#include "junior/world/world_reference_controller.h"

#include <deque>
#include <ranges>

namespace Kelmo::Junior {

void AreaController::RegisterArea(HexCoord hex) {
    // A duplicate leaves the set as it is.
    if (!gridHexes.insert(hex).second) Log().Warning("Attempted to register duplicate area at {0}", hex);
}

std::array<HexCoord, 6> AreaController::GetHexNeighbors(HexCoord center) {
    std::array<HexCoord, 6> neighbors;
    for (int direction = 0; direction < 6; ++direction) neighbors[direction] = center.Neighbor(direction);
    return neighbors;
}

// A free hex is listed once for each area it touches: two areas side by side give ten entries for
// eight places.
std::vector<HexCoord> AreaController::GetAllNeighborHexes() const {
    std::vector<HexCoord> free;
    for (const HexCoord hex : gridHexes)
        for (const HexCoord neighbor : GetHexNeighbors(hex))
            if (!Contains(neighbor)) free.push_back(neighbor);
    return free;
}

// Searches breadth first from the goal backwards, so next holds for each hex the step after it.
// The first entry for a hex stays, as emplace refuses a second, and that makes the way shortest.
// Both ends are part of the result; equal ends give one hex, and unregistered or unconnected ones
// an empty way.
std::vector<HexCoord> AreaController::WayOverLand(HexCoord from, HexCoord to) const {
    if (!Contains(from) || !Contains(to)) return {};
    std::map<HexCoord, HexCoord> next{{to, to}};  // on the shortest way to the goal
    std::deque<HexCoord> reached{to};
    for (; !reached.empty() && !next.contains(from); reached.pop_front())
        for (const HexCoord neighbor : GetHexNeighbors(reached.front()))
            if (Contains(neighbor) && next.emplace(neighbor, reached.front()).second) reached.push_back(neighbor);
    if (!next.contains(from)) return {};
    std::vector<HexCoord> way{from};
    while (way.back() != to) way.push_back(next.at(way.back()));
    return way;
}

void AreaController::StartAreaSelection() { OnAreaSelectionModeActive(); }

// ---- what stands there ----

DESCRIBE(PlacedAreas, extends<Component>())

void PlacedAreas::OnCreated() { Use<WorldReferenceController>().AreaManager = *this; }

Ref<AreaModel> PlacedAreas::GetLatestUnlockedArea() const {
    return areasUnlocked.empty() ? nullptr : areasUnlocked.back();
}

Ref<AreaModel> PlacedAreas::GetLatestAreaModelWithPattern() const {
    const std::vector<Ref<AreaModel>> areas = GetUnlockedAreaModelsAvailable();
    // The list runs from the newest to the oldest, so the front is the latest.
    return areas.empty() ? nullptr : areas.front();
}

std::vector<Ref<AreaModel>> PlacedAreas::GetUnlockedAreaModelsAvailable() const {
    std::vector<Ref<AreaModel>> areas;
    // Relies on areasUnlocked being in the order of unlocking.
    for (const Ref<AreaModel>& area : areasUnlocked | std::views::reverse)
        if (area->ShouldSpawnSignpost()) areas.push_back(area);
    return areas;
}

bool PlacedAreas::IsAreaUnlocked(const Ref<AreaModel>& area) const {
    return std::ranges::find(areasUnlocked, area) != areasUnlocked.end();
}

}  // namespace Kelmo::Junior
