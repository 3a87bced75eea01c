#include "shop/avatars/avatar_party.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/avatars/avatar_animation.h"
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(AvatarParty,
    child<&T::counter>("coins"), child<&T::price>(), child<&T::sun>(), child<&T::light>(), child<&T::coins>("flight"),
    child<&T::avatar>(), child<&T::strips>(), child<&T::dots>())

void AvatarParty::Begin(const Purchase& purchase) {
    constexpr int coinsInFlight = 9;
    constexpr float betweenCoins = 0.06f, paid = 0.9f, crouches = 1.1f, jumps = 1.4f;
    const auto count = [purchase](float share) {
        purchase.showCoins(static_cast<int>(std::lround(std::lerp(purchase.coinsBefore, purchase.coinsAfter, share))));
    };
    coins->Ensure(coinsInFlight);
    party = Animate();
    for (int i = 0; i < coinsInFlight; ++i) party->Insert(i * betweenCoins, FlightOf(i));
    party->Insert(0, Animate().Append(Tween(paid, count)));
    party->Insert(paid, Animate()
                            .Call([this] { TurnLightOn(); })
                            .Append(Punch<&Node::scale>(*price, {0.2f, 0.2f, 0}, crouches - paid)));
    party->Insert(crouches, Animate().Call([this, goOn = purchase.goOn] {
        goOn();
        Cheer();
    }));
    party->Insert(jumps, Animate().Call([this] {
        strips->Play();
        dots->Play();
    }));
}

void AvatarParty::OnUpdate(float) {
    if (std::ranges::any_of(node->stage.pointers.All(), &Pointer::wentDown)) SafeKill(party, true);
}

void AvatarParty::OnDisabled() { SafeKill(party, true); }

// From the counter down, and then over to the price.
Sequence& AvatarParty::FlightOf(int i) {
    const Ref<Node> coin(*coins->Resolve<Picture>(i)->node);
    const Vec3 start = counter->coinIcon->node->StagePosition(), end = price->StagePosition();
    const Vec3 bend{start.x, end.y, start.z};
    coin->SetActive(false);
    return Animate()
        .Call([coin] { coin->SetActive(true); })
        .Append(Tween(0.45f, [=](float share) {
            const Vec3 down = start + (bend - start) * share, over = bend + (end - bend) * share;
            coin->SetStagePosition(down + (over - down) * share);
        }))
        .Call([this, coin] {
            coin->SetActive(false);
            bus->Publish(AudioSignals::cmd_Sfx_Play, "sfx://flying-coin/coin-right-plus");
        });
}

void AvatarParty::TurnLightOn() {
    light->SetActive(true);
    sun->SetActive(true);
    sun->scale = {};
    Animate().Append(To<&Node::scale>(*sun, Evenly(1), 0.3f, ease::OutBack));
}

void AvatarParty::Cheer() {
    constexpr float height = 120, seconds = 0.9f;
    constexpr int hops = 2;
    if (!avatar->IsAvatar3dVisible()) {
        Animate().Append(JumpBy<&Node::position>(*avatar->node, {}, height, seconds, hops));
        return;
    }
    const auto punch = Guarded(*this, [this] { avatar->SetAnimation(EAvatarAnimation::PurchasedAirpunch); });
    avatar->Avatar3DController()->SetRotation(0, 180, 0, punch);
}

}  // namespace Kelmo
