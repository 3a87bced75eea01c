/*
 * Starts or queues a boss's animations by the names of enum values, and passes the sound events of
 * a skeleton on to the bus.
 */
#include "cardmission/bosses/boss_view.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BossPoke)
DESCRIBE(BossSoundEvent, property<&T::view>())

Playback* SetIfPresent(SkeletonGraphic& view, EBossAnimation animation, Plays plays) {
    const std::string name(NameOf(animation));
    return view.HasAnimation(name) ? &view.SetAnimation(name, plays) : nullptr;
}

Playback* QueueIfPresent(SkeletonGraphic& view, EBossAnimation animation, Plays plays, float delay) {
    const std::string name(NameOf(animation));
    return view.HasAnimation(name) ? &view.AddAnimation(name, plays, delay) : nullptr;
}

// A skeleton without the act goes into its idle loop alone. The update by 0 lets no time pass.
void ActThenIdle(SkeletonGraphic& view, EBossAnimation animation) {
    SetIfPresent(view, animation);
    QueueIfPresent(view, EBossAnimation::Idle, Plays::InALoop);
    view.Update(0);
}

void BossSoundEvent::OnStarted() {
    if (!view) view = node->Get<SkeletonGraphic>();
    view->fired.Add(*this, [this](const SkeletonEvent& event) {
        // An event that lacks either a name or an audio path is not passed on; what is sent is the
        // name.
        if (!event.name.empty() && !event.audioPath.empty())
            bus->Publish(AudioSignals::cmd_Sprite_Play_Event, event.name);
    });
}

}  // namespace Kelmo::App::CardMission
