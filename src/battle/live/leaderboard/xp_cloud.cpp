#include "battle/live/leaderboard/xp_cloud.h"

#include "battle/live/room/live_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(XPCloud,
    child<&T::standardPoints>(), child<&T::bonusPoints>(), child<&T::cloud>(),
    on<&T::StartShowingXP>(SignalsLiveBattle::cmd_LiveBattle_Points_Updated))

void XPCloud::StartShowingXP(const Ref<PlayerUpdateModel>& update) {
    const auto deliver = [this, update] {
        bus->Publish(SignalsLiveBattle::cmd_LiveBattle_Current_Player_Update, update);
    };
    if (!update->answered_correct) return deliver();

    SafeKill(sequence, true);
    MoveToFinger();
    standardPoints->text = FormatText("{0}xp", update->delta_points);
    bonusPoints->text = FormatText("{0}xp", update->bonus_points);
    cloud->SetBool("is_first", update->is_first);
    cloud->SetTrigger("appear");
    sequence = Animate().Wait(0.5f).Call([this] { cloud->SetTrigger("hide"); }).Call(deliver);
}

void XPCloud::OnDisabled() {
    SafeKill(sequence, true);
    cloud->Reset();
}

// As far as it stays in sight.
void XPCloud::MoveToFinger() {
    const std::vector<Pointer>& pointers = node->stage.pointers.All();
    const Vec2 finger = pointers.empty() ? Vec2() : node->ToStage().Inverse() * pointers.front().position;
    const Vec2 reach = (node->RealSize() - cloud->node->size) * 0.5f;
    cloud->node->position = {std::clamp(finger.x, -reach.x, reach.x), std::clamp(finger.y, -reach.y, reach.y)};
}

}  // namespace Kelmo::App::LiveBattle
