/*
 * Fills its node with one monster for each letter group when a game starts, and shifts the node
 * when it ends. Each start first clears the old monsters and restores the offsets, so that rounds
 * do not build on one another.
 */
#include "minigames/feeder/kitchen/monster_handler.h"

#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo {

DESCRIBE(MonsterHandler, property<&T::gameChannel, &T::monsterAssetsList, &T::monsterTemplate>())

void MonsterHandler::OnCreated() {
    // Remembered before anything moves the node, as both SetMonsters and MoveMonsterOnTheLeft go
    // back to them.
    initialOffsets = node->Offsets();
    gameChannel->StartGame.Add(*this, [this](const GameMode& mode) { SetMonsters(mode); });
    gameChannel->EndGame.Add(*this, [this] { MoveMonsterOnTheLeft(); });
}

int MonsterHandler::GetStartingIndex(std::string_view mode) const {
    std::uint32_t hash = 2166136261;  // FNV-1a, which is the same on every machine
    for (const unsigned char byte : mode) hash = (hash ^ byte) * 16777619;
    // Needs at least one entry in the list to divide by.
    return static_cast<int>(hash % monsterAssetsList->Count());
}

void MonsterHandler::SetMonsters(const GameMode& mode) {
    CleanUpMonsters();
    ResetMonsterPosition();
    int looks = GetStartingIndex(mode.mode);
    const auto count = static_cast<float>(mode.words.size());
    // Halfway into the first of equal shares: three groups stand at 1/6, 3/6 and 5/6 of the width.
    float place = 0.5f;
    for (const auto& [letterGroup, words] : mode.words) {
        const Ref<Monster> monster = node->stage.templates.Instantiate(monsterTemplate, *node)->Get<Monster>();
        monster->node->anchors.min.x = monster->node->anchors.max.x = place++ / count;
        // Counts on from the starting look, and At wraps around, so an entry comes back only when
        // there are more groups than entries.
        monster->ApplyModel({letterGroup, monsterAssetsList->At(looks++, node->stage.Shared<Sprites>())});
        monster->StartStreak();
    }
}

void MonsterHandler::CleanUpMonsters() {
    for (const Ref<Monster>& monster : node->GetAllBelow<Monster>(false)) {
        monster->node->SetActive(false);
        monster->node->Destroy();
    }
}

void MonsterHandler::MoveMonsterOnTheLeft() {
    // Starts from the original place, so that a second EndGame does not shift the node twice.
    ResetMonsterPosition();
    node->position.x -= 0.25f * node->RealSize().x;
    node->SetOffsets(node->Offsets().Without({.left = 500}));
}

}  // namespace Kelmo
