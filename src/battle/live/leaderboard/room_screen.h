// A room between its questions: the jackpot, and a tile for each player in the order of their points.
#pragma once

#include "battle/live/header/live_header.h"
#include "battle/live/header/live_screen.h"
#include "battle/live/leaderboard/jackpot.h"
#include "battle/live/leaderboard/player_tile.h"
#include "battle/live/room/progress_manager.h"
#include "core/builders/list_builder.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::LiveBattle {

// Less than 0 for a tile that belongs above the target.
struct PlayerComparer {
    Ref<PlayerModel> target;

    std::strong_ordering Compare(const LiveBattlePlayer& tile) const { return tile.Heading() <=> Standing::Of(target); }
};

class RoomScreen : public LiveScreen, public IRefresh {
    DESCRIBED
public:
    void ApplyModel(const Ref<RoomModel>&);
    void Refresh() override { ApplyModel(room); }
    void AbsorbForCurrentPlayer();

private:
    using Tile = Ref<LiveBattlePlayer>;

    void InitializeRoomUI();
    void UpdateRoomUI();
    void RefreshRoomUI();
    void SetHeaderTitle();
    void ShowPlayers();
    void ScrollToCurrentPlayer(float delay);
    void KeepOwnTileInSight();

    Tile PlayerUI_FromPool(int position);
    Tile AddTile(int position);
    void PoolTile(Tile);
    void Ensure_PlayerUI_Pool(int size);
    Tile TileOf(const std::string& playerId) const;  // null when it has none
    int PlaceFor(const Ref<PlayerModel>&) const;     // among the tiles that there are
    void UpdatePlaceholdersNumbers();

    void OnPlayerAddedSignalReceived(const Ref<PlayerModel>&);
    void OnPlayerDeletedSignalReceived(const Ref<PlayerModel>&);
    void OnPlayerDeletedSequenceEnded(const Tile&);
    void OnPlayerUpdated(const Ref<PlayerModel>&);
    void OnPlayerUpdatedAnimate(const Ref<PlayerModel>&);
    void OnPlaceholderWentOutOfPlace();
    void OnPlayerUpdatedSequenceEnded();

    void OnPlayerOtherAnswered(const std::string& state);
    void OnCoinsBurst();
    void OnLiveBattleEnd();
    Routine SlideResults();
    void Play(std::string_view sound);

    Ref<ProgressManager> progress;

    Ref<LiveBattle_MissionHeader> header;
    Ref<Jackpot> jackpot;
    Ref<SmoothScrollerManager> scroller;
    Ref<ListBuilder> slotBuilder, tileBuilder;  // the second one holds those that are not in use
    Ref<Node> topLayer;

    Ref<RoomModel> room;
    std::string roomId;  // that it was built for
    const Ref<TileSlots> slots = Make<TileSlots>();
    std::vector<Tile> placeholders, pool;  // from the first place on
    Ref<RoutineJob> slide;
};

}  // namespace Kelmo::App::LiveBattle
