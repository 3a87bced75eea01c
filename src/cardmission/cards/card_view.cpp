/*
 * Gives card views their shared behaviour: taps, messages on the bus, and the sequences by which
 * they come and go. A view hands itself to its animator, which builds the sequence from its own
 * settings and moves the view's CardRect. Placing, showing and hiding are calls within the
 * sequence, so they keep their order with the moves and sounds.
 */
#include "cardmission/cards/card_view.h"
#include "cardmission/cards/card_proxy.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(BaseCardAnimator)
DESCRIBE(CardAnimator,
    json<&T::inDistance, &T::transitionInTime, &T::outDistance, &T::transitionOutTime>(),
    json<&T::initialScale, &T::scaleTime, &T::animationInCurve>())
DESCRIBE(CardView, property<&T::cardContainer, &T::animator>())

void CardView::AfterAwake() {
    const Ref<IButton> button = cardContainer->Get<IButton>();
    if (!button) return;
    // The flag is read at each click, so input can be switched without touching this handler.
    button->onClick.Add(*this, [this] {
        if (inputEnable) OnTap();
    });
}

// Sends the place on the board rather than the view; a handler reaches the view through its
// currentCard.
void CardView::PublishTapped() {
    bus->Publish(CardMissionSignals::cmd_card_mission_card_tapped, node->GetAbove<CardProxy>());
}

void CardView::PlaySound(std::string_view clip) { bus->Publish(AudioSignals::cmd_Sfx_Play, clip); }

// ---- Coming and going

static void Reveal(CardView& card, Vec2 place) {
    // Placed before it becomes visible, so that it does not flash up where it was last.
    card.CardRect().position = place;
    if (const Ref<Picture> coin = card.CoinIcon()) coin->SetEnabled(true);
    card.SetVisible(true);
}

// Cards also come and go below the questions of the next one, and then without a sound.
static auto SoundOf(const CardView& card, Bus& bus, std::string_view clip) {
    return [&card, &bus, clip] {
        if (card.IsRunning()) bus.Publish(AudioSignals::cmd_Sfx_Play, clip);
    };
}

Sequence& CardAnimator::AnimateIn(CardView& card, Bus& bus) const {
    Node& rect = card.CardRect();
    return card.Animate()
        .Call([&card, height = inDistance] {
            // The card starts upright and turns, while it drops, to the rotation that was read
            // when the sequence was built.
            card.CardRect().rotation = {};
            Reveal(card, {0, height});
        })
        .Wait(0.2f)
        .Call(SoundOf(card, bus, AudioCardMission::Swoosh))
        .Append(To<&Node::position>(rect, {}, transitionInTime, animationInCurve))
        .Join(To<&Node::rotation>(rect, rect.rotation, transitionInTime, animationInCurve));
}

Sequence& CardAnimator::AnimateOut(CardView& card, Bus& bus) const {
    return card.Animate()
        .Call(SoundOf(card, bus, AudioCardMission::Swoosh))
        .Append(To<&Node::position>(card.CardRect(), {0, outDistance}, transitionOutTime, ease::InBack))
        .Call([&card] {
            card.SetVisible(false);
            // Moved back only once it is invisible, so the jump from outDistance to the origin is
            // not seen.
            card.CardRect().position = {};
        });
}

Sequence& CardAnimator::SpecialAnimateIn(CardView& card, Bus& bus) const {
    return card.Animate()
        .Call([&card, scale = initialScale] {
            // Scaled before it is revealed, so that it is small from the first moment and then
            // springs up to 1.
            card.CardRect().scale = Evenly(scale);
            Reveal(card, {});
        })
        .Call(SoundOf(card, bus, AudioCardMission::Plop))
        .Wait(0.05f)
        .Append(To<&Node::scale>(card.CardRect(), Evenly(1), scaleTime, ease::OutElastic));
}

}  // namespace Kelmo::App::CardMission
