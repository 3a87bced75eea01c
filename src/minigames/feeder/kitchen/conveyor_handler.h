// The table with the belts: one at the start of a round, and a second one for a child that is fast.
#pragma once

#include "core/builders/list_builder.h"
#include "minigames/feeder/round/game_channel.h"

namespace Kelmo {

class ConveyorHandler : public Component {
    DESCRIBED
    void OnCreated() override;
    void OnDisabled() override { CleanUpTable(); }

    void SetFirstLine();
    void CreateLine();
    void MoveTableUp() { node->position.y += 190; }
    void CleanUpTable();

    Ref<MonsterFeederGameChannel> gameChannel;
    Ref<MonsterFeederAnswerChannel> answerChannel;
    Ref<ListBuilder> lineBuilder;
    Vec2 startPosition;
};

}  // namespace Kelmo
