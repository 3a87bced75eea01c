#include "battle/live/leaderboard/player_tile.h"

#include "battle/live/room/live_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/layout/scaling.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;

DESCRIBE(LiveBattlePlayer, child<&T::display>(), property<&T::visibility>())

static constexpr float tileHeight = 210, moveSeconds = 0.5f;
static constexpr float scaleOutside = 0.88f;  // beside the others, and still whole on a phone

// ---- its place ----

void LiveBattlePlayer::Initialize(int place, const Ref<TileSlots>& all) {
    slots = all;
    position = place;
    PutInSlot();
}

void LiveBattlePlayer::SetPlace(int place, int displayModificator) {
    position = place;
    display->SetPlace(place + displayModificator);
    if (!flight || node->Parent() != slots->topLayer.Get()) PutInSlot();
}

Ref<Node> LiveBattlePlayer::Slot() const {
    return position < std::ssize(slots->places) ? slots->places[position] : nullptr;
}

void LiveBattlePlayer::PutInSlot() {
    const Ref<Node> slot = Slot();
    if (!slot)
        return logger->Error("LiveBattle player doesn't have enough slots (\"{0}\" for place \"{1}\"",
                             slots->places.size(), position);
    if (node->Parent() == slot.Get()) return;
    node->SetParent(*slot);
    slot->ForgetPlaces();
}

void LiveBattlePlayer::ApplyModel(const Ref<PlayerModel>& player) {
    SetVisible(true);
    display->ApplyModel(player, position);
}

void LiveBattlePlayer::UpdateModel(const PlayerModel& player) {
    display->SetPoints(player.coins, player.points, player.IsDisconnected());
}

void LiveBattlePlayer::SetVisible(bool visible) {
    Settle();
    UIExtension::SetVisible(*visibility, visible);
}

Standing LiveBattlePlayer::Heading() const {
    const PlayerModel& player = *display->player;
    return {count ? countsTo : display->points, player.answer_time_in_ms, player.display_name};
}

// ---- any movement ----

void LiveBattlePlayer::Settle() {
    SafeKill(tween);
    if (count) {
        count->Stop();
        display->SetPoints(display->coins, countsTo, display->player->IsDisconnected());
    }
    if (flight && Slot()) PutInSlot();
    ReleaseSlots();
    isLeaving = false;
    node->minimum.y = tileHeight;
    node->scale = display->node->scale = {1, 1, 1};
    display->node->pivot.x = 0.5f;
    if (std::exchange(isMoving, false)) bus->DelayedPublish(cmd_Player_Updated_Sequence_Ended);
}

void LiveBattlePlayer::Begin() {
    Settle();
    isMoving = true;
}

void LiveBattlePlayer::End(std::string_view command) {
    isMoving = false;
    bus->Publish(command, Ref<LiveBattlePlayer>(*this));
}

Tween LiveBattlePlayer::Height(float height, float seconds, Ease ease) {
    return To<&Node::minimum, &Vec2::y>(*node, height, seconds, std::move(ease));
}

// ---- coming and going ----

void LiveBattlePlayer::ShowAnimation() {
    SetVisible(true);
    Begin();
    node->minimum.y = display->node->scale.y = 0;
    tween = Animate()
        .Append(Height(tileHeight, 0.3f, ease::InQuad))
        .Join(To<&Node::scale, &Vec3::y>(*display->node, 1, 0.3f, ease::InQuad))
        .Call([this] { End(cmd_Player_Added_Sequence_Ended); });
}

void LiveBattlePlayer::HideAnimation() {
    Begin();
    isLeaving = true;
    tween = Animate()
        .Append(Height(0, 0.3f, ease::InQuad))
        .Join(To<&Node::scale, &Vec3::y>(*display->node, 0, 0.3f, ease::InQuad))
        .Call([this] { End(cmd_Player_Deleted_UI_Ended); });
}

// ---- to another place ----

void LiveBattlePlayer::LiftOff() {
    Begin();
    node->MoveTo(*slots->topLayer);
    flight.emplace();
}

void LiveBattlePlayer::Move(int newPosition) {
    const Ref<Node> from = Slot();
    position = newPosition;
    const Ref<Node> to = Slot();
    if (!from || !to) return Settle();

    flight = {from, to, node->position, std::nullopt};
    to->minimum.y = 0;
    from->minimum.y = tileHeight;
    tween = Animate()
        .Append(Height(0, moveSeconds))
        .Join(To<&Node::pivot, &Vec2::x>(*display->node, 0.4f, moveSeconds))
        .Join(To<&Node::scale>(*display->node, Evenly(scaleOutside), moveSeconds))
        .Call([this] {
            flight->elapsed = 0;
            bus->Publish(cmd_Placeholder_Went_Out_Of_Place, Ref<LiveBattlePlayer>(*this));
        });
}

void LiveBattlePlayer::OnPhysicsStep(float seconds) {
    if (!flight || !flight->elapsed) return;
    const float progress = std::min(1.0f, (*flight->elapsed += seconds) / moveSeconds);
    flight->from->minimum.y = tileHeight * (1 - progress);
    flight->to->minimum.y = tileHeight * progress;
    node->SetStagePosition(flight->to->StagePosition());
    node->position = {flight->start.x, Between(flight->start.y, node->position.y, progress)};
    if (progress == 1) GoInPlace();
}

void LiveBattlePlayer::GoInPlace() {
    flight->elapsed.reset();
    PutInSlot();
    tween = Animate()
        .Append(Height(tileHeight, moveSeconds))
        .Join(To<&Node::pivot, &Vec2::x>(*display->node, 0.5f, moveSeconds))
        .Join(To<&Node::scale>(*display->node, {1, 1, 1}, moveSeconds))
        .Call([this] {
            ReleaseSlots();
            End(cmd_Placeholder_Went_In_Place);
        });
}

void LiveBattlePlayer::ReleaseSlots() {
    if (!flight) return;
    for (const Ref<Node>& slot : {flight->from, flight->to})
        if (slot) slot->minimum.y = -1;
    flight.reset();
}

// ---- on the spot ----

void LiveBattlePlayer::CallAttention(const PlayerModel& player) {
    Begin();
    tween = Animate().Append(Punch<&Node::scale>(*node, {0.075f, 0.075f, 0.075f}, 0.25f));
    countsTo = player.points;
    count = Start(CountUp(player.coins, player.points, player.IsDisconnected()));
}

Routine LiveBattlePlayer::CountUp(int coins, int points, bool disconnected) {
    constexpr int steps = 5;
    const int coinsBefore = display->coins, pointsBefore = display->points;
    for (int step = 0; step <= steps; ++step) {
        display->SetPoints(coinsBefore + (coins - coinsBefore) * step / steps,
                           pointsBefore + (points - pointsBefore) * step / steps, disconnected);
        co_await Seconds(0.1f);
    }
    count = nullptr;
    End(cmd_Player_Updated_Sequence_Ended);
}

void LiveBattlePlayer::AbsorbAnimation() {
    Settle();
    tween = Animate().Append(Punch<&Node::scale>(*node, {-0.1f, -0.1f, -0.1f}, 0.2f));
}

}  // namespace Kelmo::App::LiveBattle
