// The levels as data, and the track that is laid from them as far as the runner can see.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/models/models.h"
#include "minigames/runner/game/input_managers.h"

namespace Kelmo::Runner {

// Each row has a sign for the left, the middle and the right lane:
//
//     .  ground      o  with coins       h  a hurdle to jump     H  with coins above it
//     _  a gap       *  with high coins  b  a beam to slide under     c  a creature to pass by
class RunnerLevel : public Asset {
    DESCRIBED
public:
    struct Hint : Object {
        DESCRIBED
    public:
        int row = 0;
        SwipeType swipe = SwipeType::None;
        bool isReminder = false;  // of what an earlier level teaches, for whom begins with this one
    };

    std::string_view Row(int) const;  // plain before the first and after the last

    std::string world;  // "meadow", "sea" or "space"
    std::vector<Ref<Hint>> hints;
    std::vector<std::string> rows;
};

class RunnerTrack : public Component {
    DESCRIBED
public:
    static constexpr float rowLength = 10, banksLength = 80;

    void Lay(const Ref<RunnerLevel>&);

private:
    using Pieces = std::map<int, Ref<Node>>;  // by their number along the track

    void OnUpdate(float) override;
    void KeepInSight(Pieces&, float length, Node& (RunnerTrack::*make)(int));
    void MakeRowsSolid();
    Node& MakeRow(int number);
    Node& MakeBanks(int number);
    void MakeCell(Node& row, int number, int lane, char sign);
    Node& AddSolid(Node& row, std::string_view part, float x, std::string_view layer);

    Ref<Node> eye;
    Ref<RunnerLevel> level;
    ModelHandle model;
    Pieces rows, banks;
    int lastSolidRow = 0;
};

// Whoever passes it has won.
class ThreeWayQEndPoint : public BehaviourV2 {
    DESCRIBED
    void AfterAwake() override;
};

}  // namespace Kelmo::Runner
