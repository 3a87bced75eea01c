#include "battle/live/leaderboard/room_screen.h"

#include "battle/live/room/live_signals.h"
#include "battle/live/room/live_stats.h"
#include "core/audio/audio_signals.h"
#include "core/signals/analytics_signals.h"
#include "core/signals/notification_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::LiveBattle {

using namespace SignalsLiveBattle;
using namespace SignalsLiveBattleAudio;

DESCRIBE(RoomScreen,
    inject<&T::progress>(),
    child<&T::header>(), child<&T::jackpot>(), child<&T::scroller>("view"), child<&T::slotBuilder>("slots"),
    child<&T::tileBuilder>("PlayersList"), child<&T::topLayer>(),
    applies<&T::ApplyModel>(),
    on<&T::UpdateRoomUI>(cmd_Update_Room_UI),
    on<&T::RefreshRoomUI>(cmd_Refresh_UI),
    on<&T::SetHeaderTitle>(cmd_Room_UI_Header_Update),
    on<&T::OnPlayerAddedSignalReceived>(cmd_Player_Added_UI),
    on<&T::OnPlayerDeletedSignalReceived>(cmd_Player_Deleted_UI),
    on<&T::OnPlayerDeletedSequenceEnded>(cmd_Player_Deleted_UI_Ended),
    on<&T::OnPlayerUpdated>(cmd_Player_Updated_UI),
    on<&T::OnPlayerUpdatedAnimate>(cmd_Player_Updated_Animate_UI),
    on<&T::OnPlaceholderWentOutOfPlace>(cmd_Placeholder_Went_Out_Of_Place),
    on<&T::OnPlayerUpdatedSequenceEnded>(cmd_Placeholder_Went_In_Place),
    on<&T::KeepOwnTileInSight>(cmd_Player_Added_Sequence_Ended, cmd_Player_Deleted_Sequence_Ended),
    on<&T::OnPlayerOtherAnswered>(cmd_Player_Other_Answered),
    on<&T::OnCoinsBurst>(JackpotSignals::cmd_Jackpot_Coins_Burst),
    on<&T::OnLiveBattleEnd>(cmd_LiveBattle_End))

void RoomScreen::Play(std::string_view sound) { bus->Publish(AudioSignals::cmd_Sfx_Play, sound); }

// ---- all of it ----

void RoomScreen::ApplyModel(const Ref<RoomModel>& shown) {
    room = shown;
    InitializeRoomUI();
    bus->Publish(TimeBarSignals::cmd_ApplyModel,
                 LiveBattle_TimeBarModel{room->seconds_left, room->total_seconds, TimeBarSignals::cmd_ClearDepleted,
                                         cmd_Answer_Time_3SecRemaining});
}

void RoomScreen::InitializeRoomUI() {
    roomId = room->id;
    header->ApplyModel({"", cmd_LiveBattle_LeaveRoomModal_Open});
    SetHeaderTitle();
    jackpot->ApplyModel({.coins = room->coins});

    slots->topLayer = topLayer;
    slots->places.clear();
    for (int i = 0; i < std::max(room->max_player_number, room->players.Count()); ++i)
        slots->places.emplace_back(*slotBuilder->Resolve<Component>(i)->node);
    ShowPlayers();
    ScrollToCurrentPlayer(0.5f);
    bus->Publish(NotificationSignals::cmd_Pause);
}

void RoomScreen::SetHeaderTitle() {
    const std::string title = progress->ProgressTextLeaderboard(*room);
    if (!title.empty()) header->ApplyModel({title, cmd_LiveBattle_LeaveRoomModal_Open});
}

void RoomScreen::UpdateRoomUI() {
    jackpot->ApplyModel({.coins = room->coins});
    RefreshRoomUI();
}

void RoomScreen::RefreshRoomUI() {
    if (room->id != roomId) return logger->Debug("Room hasn't been initialized");
    SetHeaderTitle();
    jackpot->RefreshUI();
    ShowPlayers();
    ScrollToCurrentPlayer(0.5f);
}

void RoomScreen::ScrollToCurrentPlayer(float delay) {
    node->LayOut();
    if (const Tile own = TileOf(room->current_player_id)) scroller->ScrollTo(*own->node, delay, 1);
}

void RoomScreen::ShowPlayers() {
    int place = 0;
    for (const Ref<PlayerModel>& player : room->players) {
        if (player->id.empty() || player->display_name.empty()) continue;
        logger->Debug("refresh {0} {1}, {2}", place, player->id, player->display_name);
        const Tile tile = PlayerUI_FromPool(place);
        tile->SetPlace(place++);
        tile->ApplyModel(player);
    }
    Ensure_PlayerUI_Pool(place);
}

// ---- tiles ----

RoomScreen::Tile RoomScreen::PlayerUI_FromPool(int position) {
    return position < std::ssize(placeholders) ? placeholders[position] : AddTile(position);
}

RoomScreen::Tile RoomScreen::AddTile(int position) {
    if (pool.empty()) pool.push_back(tileBuilder->Resolve<LiveBattlePlayer>());
    const Tile tile = pool.front();
    pool.erase(pool.begin());
    tile->Initialize(position, slots);
    tile->node->SetActive(true);
    placeholders.insert(placeholders.begin() + position, tile);
    return tile;
}

void RoomScreen::PoolTile(Tile tile) {
    std::erase(placeholders, tile);
    tile->node->SetActive(false);
    tile->node->SetParent(tileBuilder->Target());
    pool.push_back(tile);
}

void RoomScreen::Ensure_PlayerUI_Pool(int size) {
    while (std::ssize(placeholders) > size) PoolTile(placeholders[size]);
}

RoomScreen::Tile RoomScreen::TileOf(const std::string& playerId) const {
    const auto shows = [&](const Tile& tile) { return !tile->isLeaving && tile->display->player->id == playerId; };
    const auto found = std::ranges::find_if(placeholders, shows);
    return found == placeholders.end() ? nullptr : *found;
}

int RoomScreen::PlaceFor(const Ref<PlayerModel>& player) const {
    const PlayerComparer comparer{player};
    const auto isAhead = [&](const Tile& tile) { return comparer.Compare(*tile) < 0; };
    return static_cast<int>(std::ranges::count_if(placeholders, isAhead));
}

void RoomScreen::UpdatePlaceholdersNumbers() {
    for (int place = 0; const Tile& tile : placeholders) tile->SetPlace(place++);
}

// ---- one change after another ----

void RoomScreen::OnPlayerAddedSignalReceived(const Ref<PlayerModel>& player) {
    const bool isNeeded = room->TryGetPlayer(player->id) && !TileOf(player->id);  // a refresh may have come first
    if (!isNeeded) return bus->Publish(cmd_Player_Added_Sequence_Ended);
    const Tile tile = AddTile(PlaceFor(player));
    tile->ApplyModel(player);
    UpdatePlaceholdersNumbers();
    tile->ShowAnimation();
}

void RoomScreen::OnPlayerDeletedSignalReceived(const Ref<PlayerModel>& player) {
    if (const Tile tile = TileOf(player->id)) return tile->Delete();
    logger->Debug("Player doesn't belong to this room {0}", player->id);
    bus->Publish(cmd_Player_Deleted_Sequence_Ended);
}

void RoomScreen::OnPlayerDeletedSequenceEnded(const Tile& tile) {
    PoolTile(tile);
    UpdatePlaceholdersNumbers();
    bus->Publish(cmd_Player_Deleted_Sequence_Ended);
}

void RoomScreen::OnPlayerUpdated(const Ref<PlayerModel>& player) {
    if (const Tile tile = TileOf(player->id)) tile->UpdateModel(*player);
}

void RoomScreen::OnPlayerUpdatedAnimate(const Ref<PlayerModel>& player) {
    const Tile tile = TileOf(player->id);
    if (!tile) return bus->Publish(cmd_Player_Updated_Sequence_Ended);
    tile->display->TellOfAnswer();
    const int from = static_cast<int>(std::ranges::find(placeholders, tile) - placeholders.begin());
    placeholders.erase(placeholders.begin() + from);
    const int to = PlaceFor(player);
    placeholders.insert(placeholders.begin() + from, tile);
    logger->Debug("Update: old: {0} new {1} model: {2}", from, to, player->ToString());
    tile->Settle();
    if (to == from) return tile->CallAttention(*player);

    // An empty slot opens at the new place. The others keep their numbers until the tile has set out.
    tile->LiftOff();
    tile->UpdateModel(*player);
    for (int place = 0; place < std::ssize(placeholders); ++place)
        place < to ? placeholders[place]->SetPlace(place) : placeholders[place]->SetPlace(place + 1, -1);
    placeholders.erase(placeholders.begin() + from);
    placeholders.insert(placeholders.begin() + to, tile);
    tile->Move(to);
    if (tile->display->isCurrentPlayer() && to < from) Play(sfx_Leaderboard_Tile_Player_Up);
}

void RoomScreen::OnPlaceholderWentOutOfPlace() {
    for (int place = 0; const Tile& tile : placeholders) tile->display->SetPlace(place++);
}

// A row that lands may have been the child's own, and one that comes or goes may have moved it.
void RoomScreen::KeepOwnTileInSight() {
    const Tile own = TileOf(room->current_player_id);
    if (!own) return;
    const Rect view = scroller->node->Bounds(), row = own->node->Bounds();
    if (row.min.y < view.min.y || row.max.y > view.max.y) ScrollToCurrentPlayer(0);
}

void RoomScreen::OnPlayerUpdatedSequenceEnded() {
    UpdatePlaceholdersNumbers();
    KeepOwnTileInSight();
    bus->Publish(cmd_Player_Updated_Sequence_Ended);
}

void RoomScreen::AbsorbForCurrentPlayer() {
    if (const Tile own = TileOf(room->current_player_id)) own->AbsorbAnimation();
}

// ---- sounds ----

void RoomScreen::OnPlayerOtherAnswered(const std::string& state) {
    if (slide) return;
    if (state == State::AnsweredCorrect) Play(sfx_Leaderboard_Tile_OtherPlayer_Answer_Correct);
    if (state == State::AnsweredWrong) Play(sfx_Leaderboard_Tile_OtherPlayer_Answer_Incorrect);
}

void RoomScreen::OnCoinsBurst() { Play(sfx_Leaderboard_Jackpot_Player_Answer_Correct_Coins_PlusTwo); }

// ---- the end of a round ----

void RoomScreen::OnLiveBattleEnd() {
    const LiveBattleStatEndScreenSeen stat{room->subject_code, room->players_count, room->coins,
                                           room->PlaceOfCurrentPlayer()};
    bus->Publish(AnalyticsSignals::cmd_LogEvent, stat.AsDictionary());
    if (slide) slide->Stop();
    slide = Start(SlideResults());
}

// The winner is seen first, and then the child's own place.
Routine RoomScreen::SlideResults() {
    constexpr float timeForWinner = 2, slideDelay = 0.05f, closingDelay = 1.2f;
    co_await EndOfFrame();
    ShowPlayers();  // some may still be on their way to their last place
    scroller->StayAtTop();
    ScrollToCurrentPlayer(timeForWinner);
    bus->Publish(JackpotSignals::cmd_jackpot_coin_shower);
    Play(sfx_EndScreen_Party);
    Play(sfx_EndScreen_Jackpot_Coins_Shower);
    for (std::size_t i = 0; i < placeholders.size(); ++i) {
        placeholders[i]->UpdateModel(*placeholders[i]->display->player);
        co_await Seconds(slideDelay);
        Play(sfx_EndScreen_Tile_Players_Coins);
    }
    co_await Seconds(closingDelay);
    bus->Publish(cmd_LiveBattle_Coinshower_End_UI);
    bus->Publish(JackpotSignals::cmd_jackpot_coin_shower_off);
}

}  // namespace Kelmo::App::LiveBattle
