#include "mission/endscreen/chest_game.h"
#include "engine/scene/setting.h"
#include "ui/containers/section.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::Mission {

DESCRIBE(ChestGame,
    inject<&T::babel>(),
    child<&T::scene>(), child<&T::openChest>(), child<&T::window>(), child<&T::athlete>(),
    child<&T::runner>(), child<&T::climber>(), child<&T::runs>(), child<&T::climbs>(),
    child<&T::upright>(), child<&T::wide>())

void ChestGame::ApplyModel(const ChestRewardModel& chest) {
    const bool isRunner = bool(chest.runner);
    for (const Ref<Node>& part : {runner, runs}) part->SetActive(isRunner);
    for (const Ref<Node>& part : {climber, climbs}) part->SetActive(!isRunner);
    const std::string name = babel->GetText(isRunner ? "Coin Runner" : "Climbing Tower");
    for (const Ref<Node>& words : {upright, wide}) words->Find("gameName")->Get<Text>()->text = name;
    isWide = node->RealSize().x > node->RealSize().y;
    upright->SetActive(!isWide);
    wide->SetActive(isWide);
    Place();
    node->scale = Evenly(1);
    node->SetActive(false);
}

static constexpr float windowPlace = 230;  // above the middle

// Both are drawn for one size of the screen, and shrink or grow with it.
void ChestGame::Place() {
    constexpr float largerWhenWide = 1.313f, header = 160, topOfWindow = windowPlace + 400;
    constexpr Vec2 leftWhenWide{-636, -81};
    const Vec2 room = node->RealSize();
    const Vec2 drawn = (isWide ? wide : upright)->size;
    const float scale = std::min(room.x / drawn.x, room.y / drawn.y);
    for (const Ref<Node>& words : {upright, wide}) words->scale = Evenly(scale);
    scene->scale = Evenly(isWide ? scale * largerWhenWide : scale);
    scene->position = isWide ? leftWhenWide * scale : Vec2();
    const float highest = room.y / 2 - header - topOfWindow * scene->scale.y;
    scene->position.y = std::min(scene->position.y, highest);
}

Ref<Node> ChestGame::RoomForButtons() const { return isWide ? wide->Find("buttons") : nullptr; }

Vec2 ChestGame::Centre() const { return scene->position + Vec2{0, windowPlace} * scene->scale.y; }

void ChestGame::Enter() {
    constexpr float mouthOfChest = -190;
    const Ref<Node>& words = isWide ? wide : upright;
    const float size = words->scale.x;
    node->SetActive(true);
    for (const Ref<Node>& hidden : {openChest, window, athlete, words}) hidden->scale = {0, 0, 1};
    window->position.y = mouthOfChest;
    Animate(EndsWhen::SwitchedOff)
        .Append(ScaleTo(*openChest, 1, 0.3f, ease::OutBack))
        .Join(ScaleTo(*words, size, 0.4f, ease::OutBack))
        .Append(ScaleTo(*window, 1, 0.5f, ease::OutBack))
        .Join(To<&Node::position, &Vec2::y>(*window, windowPlace, 0.5f, ease::OutCubic))
        .Append(ScaleTo(*athlete, 1, 0.35f, ease::OutBack));
}

}  // namespace Kelmo::App::Mission
