// Which fields of the board are land, and what happens as the island grows.
#pragma once

#include "junior/common/service.h"
#include "junior/world/world_model.h"

#include <set>

namespace Kelmo::Junior {

class AreaController : public Service {
public:
    using Service::Service;
    using OnDone = std::function<void()>;

    static constexpr float HexSize = 4;

    void RegisterArea(HexCoord);
    void ResetAreas() { gridHexes.clear(); }
    bool Contains(HexCoord hex) const { return gridHexes.contains(hex); }
    int GetAreaCount() const { return static_cast<int>(gridHexes.size()); }

    static std::array<HexCoord, 6> GetHexNeighbors(HexCoord center);
    std::vector<HexCoord> GetAllNeighborHexes() const;  // the free ones, once for each area that they touch

    std::vector<HexCoord> WayOverLand(HexCoord from, HexCoord to) const;  // with both; empty where there is none

    void StartAreaSelection();

    Event<const Ref<WorldModel>&> OnAreasGenerated;
    Event<> ChangeMivoToAreaCreator;
    Event<> OnAreaSelectionModeActive;
    Event<const Ref<AreaModel>&> OnAreaUnlocked;

    // The end of a world, in this order.
    Event<const OnDone&> ChangeMivoToWorldCompletedState;
    Event<const OnDone&> OpenDoor;
    Event<> MoveMivoOutOfWay;

private:
    std::set<HexCoord> gridHexes;
};

// The areas that stand on the board, in the order in which they came. The scene's AreaManager places them.
class PlacedAreas : public JuniorComponent {
    DESCRIBED
public:
    Ref<AreaModel> GetLatestUnlockedArea() const;
    Ref<AreaModel> GetLatestAreaModelWithPattern() const;
    std::vector<Ref<AreaModel>> GetUnlockedAreaModelsAvailable() const;  // those with a pattern, the newest first
    bool IsAreaUnlocked(const Ref<AreaModel>&) const;

    std::vector<Ref<AreaModel>> areasUnlocked;

protected:
    void OnCreated() override;
};

}  // namespace Kelmo::Junior
