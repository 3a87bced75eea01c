// A player's tile in the list of a room: its slot, and its movements. Each movement reports its end, also when
// another one cuts it short, since the room's next change waits for that.
#pragma once

#include "battle/live/leaderboard/player_display.h"
#include "engine/canvas/groups.h"

namespace Kelmo::App::LiveBattle {

struct TileSlots : RefTarget {
    std::vector<Ref<Node>> places;
    Ref<Node> topLayer;  // for a tile on its way to another one
};

class LiveBattlePlayer : public BehaviourV2 {
    DESCRIBED
public:
    void Initialize(int place, const Ref<TileSlots>&);
    void SetPlace(int place, int displayModificator = 0);  // which is added to the number that it shows
    void ApplyModel(const Ref<PlayerModel>&);
    void UpdateModel(const PlayerModel&);  // its numbers, at once
    void SetVisible(bool);
    Standing Heading() const;  // where it belongs once its count has ended

    void ShowAnimation();
    void HideAnimation();
    void Delete() { HideAnimation(); }
    void LiftOff();              // before the others make room for it at another place,
    void Move(int newPosition);  // to which it then goes
    void CallAttention(const PlayerModel&);
    void AbsorbAnimation();
    void Settle();  // whatever moves stops, and it lies in its slot

    Ref<LiveBattlePlayerDisplay> display;
    bool isLeaving = false;

private:
    void OnDisabled() override { Settle(); }
    void OnPhysicsStep(float seconds) override;
    void Begin();
    void End(std::string_view command);
    Ref<Node> Slot() const;  // null beyond the last one
    void PutInSlot();
    Tween Height(float height, float seconds, Ease = ease::OutQuad);
    void GoInPlace();
    void ReleaseSlots();
    Routine CountUp(int coins, int points, bool disconnected);

    Ref<CanvasGroup> visibility;

    Ref<TileSlots> slots;
    int position = 0;
    bool isMoving = false;  // an end is still to be reported
    Ref<Sequence> tween;
    Ref<RoutineJob> count;
    int countsTo = 0;

    struct Flight {
        Ref<Node> from, to;  // whose heights add up to one tile
        Vec2 start;          // in the top layer
        std::optional<float> elapsed;  // while it glides
    };
    std::optional<Flight> flight;
};

}  // namespace Kelmo::App::LiveBattle
