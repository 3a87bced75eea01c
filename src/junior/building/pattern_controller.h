// The patterns of the current world, and whether one of them lies on the grid.
#pragma once

#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

// A block on the grid. Two on the same cell count as the same.
struct GridBlockEntry {
    Cell gridPosition;
    Ref<IReferenceBehaviour> ReferenceBehaviour;  // what shows it
    Ref<IReference> model;

    friend bool operator==(const GridBlockEntry& a, const GridBlockEntry& b) {
        return a.gridPosition == b.gridPosition;
    }
};

using GridEntries = std::vector<GridBlockEntry>;

class PatternController : public Service {
public:
    using Service::Service;

    struct Match {
        Ref<Pattern> pattern;
        GridEntries entries;  // in the order of the pattern's blocks
    };

    void AssignWorldPatterns(const WorldModel&);
    int GetLargestPatternLength() const;  // at least 3

    // The first that lies there, shifted but neither turned nor mirrored. Other blocks may lie about.
    std::optional<Match> TryMatch(const GridEntries& grid) const;

private:
    void DownloadPatternAudioClips();

    std::vector<Ref<Pattern>> patterns;  // in the order of the areas, locked or not
};

}  // namespace Kelmo::Junior
