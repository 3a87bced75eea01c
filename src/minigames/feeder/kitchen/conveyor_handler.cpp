/*
 * Keeps the belts of a round as children of lineBuilder, and their number is the only record of
 * how far the table has grown. A start clears the table and lays one belt, ThirdEmpty asks for
 * another, and the end or a disable clears it.
 */
#include "minigames/feeder/kitchen/conveyor_handler.h"

#include "engine/scene/setting.h"
#include "minigames/feeder/kitchen/jelly_lane.h"

namespace Kelmo {

DESCRIBE(ConveyorHandler, child<&T::lineBuilder>("belts"), property<&T::gameChannel, &T::answerChannel>())

void ConveyorHandler::OnCreated() {
    startPosition = node->position;
    gameChannel->StartGame.Add(*this, [this](const GameMode&) { SetFirstLine(); });
    gameChannel->EndGame.Add(*this, [this] { CleanUpTable(); });
    answerChannel->ThirdEmpty.Add(*this, [this] { CreateLine(); });
}

void ConveyorHandler::SetFirstLine() {
    CleanUpTable();
    CreateLine();
}

void ConveyorHandler::CreateLine() {
    constexpr float yBeltOffset[] = {315, 570};  // below the top of the table
    const std::size_t lines = lineBuilder->ChildCount();
    // The count is also the index of the next belt: 0 gives 315, 1 gives 570, and at 2 nothing is
    // added.
    if (lines >= std::size(yBeltOffset)) return;
    if (lines == 1) MoveTableUp();
    const Ref<JellyLane> lane = lineBuilder->Resolve<JellyLane>();
    lane->node->position.y = -yBeltOffset[lines];
    lane->ShowFirstItemsOnTheBelt();
    answerChannel->OnLaneUnlocked();
}

void ConveyorHandler::CleanUpTable() {
    if (lineBuilder) lineBuilder->RemoveAll();
    // Takes back the 190 that the second belt moved the table up.
    node->position = startPosition;
}

}  // namespace Kelmo
