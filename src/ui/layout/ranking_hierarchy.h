// Keeps the children of a node in the order of their ranks.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo {

class RankingHierarchy : public Component {
    DESCRIBED
public:
    void SetRank(Node& child, int rank);  // before others of the same rank

private:
    struct RankedChild {
        int rank;
        Weak<Node> child;
    };
    std::vector<RankedChild> rankedList;
};

}  // namespace Kelmo
