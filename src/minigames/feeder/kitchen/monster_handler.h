// Brings a monster for each letter group of a round, and moves them aside for the score at its end.
#pragma once

#include "minigames/feeder/kitchen/monster.h"

namespace Kelmo {

class MonsterHandler : public Component {
    DESCRIBED
public:
    int GetStartingIndex(std::string_view mode) const;  // a mode always has the same monsters
    std::vector<Ref<Monster>> Monsters() const { return node->GetAllBelow<Monster>(); }

private:
    void OnCreated() override;
    void OnDisabled() override { CleanUpMonsters(); }

    void SetMonsters(const GameMode&);
    void CleanUpMonsters();
    void ResetMonsterPosition() { node->SetOffsets(initialOffsets); }
    void MoveMonsterOnTheLeft();

    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<MonsterAssetsList> monsterAssetsList;
    std::string monsterTemplate;
    Rect initialOffsets;
};

}  // namespace Kelmo
