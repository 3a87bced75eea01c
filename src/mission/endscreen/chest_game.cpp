#include "mission/endscreen/chest_game.h"
#include "core/wide_screen.h"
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
    Place();
    node->scale = Evenly(1);
    node->SetActive(false);
}

static constexpr float windowPlace = 230;                             // above the middle of the scene
static constexpr float topOfWindow = windowPlace + 400, foot = -562;  // of the chest

bool ChestGame::IsWide() const { return WideScreen::Is(*node); }

// Both are drawn for one size of the screen, and shrink or grow with it.
void ChestGame::Place() {
    upright->SetActive(!IsWide());
    wide->SetActive(IsWide());
    IsWide() ? PlaceInColumns() : PlaceUpright();
    constexpr float header = 160;
    const float highest = node->RealSize().y / 2 - header - topOfWindow * scene->scale.y;
    scene->position.y = std::min(scene->position.y, highest);
}

void ChestGame::PlaceUpright() {
    const Vec2 room = node->RealSize() / upright->size;
    upright->scale = scene->scale = Evenly(std::min(room.x, room.y));
    scene->position = {};
}

// The chest stands in the middle of the left one, and the card fills the right one.
void ChestGame::PlaceInColumns() {
    constexpr float window = 820, shareOfColumn = 0.87f, largest = 1.313f, aboveAndBelow = 296;
    const Vec2 screen = node->RealSize();
    const float column = WideScreen::ColumnWidth(screen.x), middle = (column + WideScreen::gap) / 2;
    const float whole = (screen.y - aboveAndBelow) / (topOfWindow - foot);
    scene->scale = Evenly(std::min({shareOfColumn * column / window, whole, largest}));
    scene->position = {-middle, -(topOfWindow + foot) / 2 * scene->scale.y};
    wide->scale = Evenly(column / wide->size.x);
    wide->position.x = middle;
}

Ref<Node> ChestGame::RoomForButtons() const { return IsWide() ? wide->Find("buttons") : nullptr; }

Vec2 ChestGame::Centre() const { return scene->position + Vec2{0, windowPlace} * scene->scale.y; }

void ChestGame::Enter() {
    constexpr float mouthOfChest = -190;
    const Ref<Node>& words = IsWide() ? wide : upright;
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
