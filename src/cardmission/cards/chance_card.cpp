/*
 * Runs a card that turns a reel of monsters, coins and runners until its own model wins.
 * ApplyModel builds the entries, their views and the slots side by side, so that one index fits
 * all three; CardClicked starts the reel, whose callbacks fill and scale the views as their slots
 * pass. When it stops, the winner is filled again, grows to full size, and the tap is published.
 * Playing moves some nodes to other parents, and CloseReel brings them back before the next card.
 */
#include "cardmission/cards/chance_card.h"
#include "cardmission/cards/card_proxy.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/in_sight.h"
#include "core/signals/card_mission_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(MonsterCard,
    extends<CardView>(),
    child<&T::monster>(), child<&T::triggerParticles>("monster"),
    property<&T::nastyCardsList>())
DESCRIBE(ChanceCard,
    extends<CardView>(),
    inject<&T::babel>(),
    child<&T::eyeSkeleton>(), child<&T::chanceCard>(), child<&T::mask>(), child<&T::reeler>(),
    child<&T::frame>(), child<&T::evenBulbs>(), child<&T::oddBulbs>(),
    child<&T::runnerCard>(), child<&T::monsterCard>(), child<&T::coinCard>(),
    property<&T::scalingCurve>())

// ---- The monster

void Read(const Setting& setting, SkeletonSet& set) {
    // Split at the first colon, so "VM:a:b" gives the code "VM" and the skeleton "a:b".
    const std::size_t colon = setting.text.find(':');
    if (colon == std::string_view::npos) throw std::invalid_argument("a monster is written as code:skeleton");
    set = {std::string(setting.text.substr(0, colon)), std::string(setting.text.substr(colon + 1))};
}

void MonsterCard::ApplyModel(const Ref<BaseCardModel>& card) {
    // Otherwise the callback of the former monster's act could still come after the new card has
    // been applied.
    if (act) act->Stop();
    model = card;
    // A code that is not listed gets a random monster from the list, which must therefore hold at
    // least one.
    auto selectedSkeleton = std::ranges::find(nastyCardsList, card->nasty_boss_code, &SkeletonSet::boss_code);
    if (selectedSkeleton == nastyCardsList.end())
        selectedSkeleton = nastyCardsList.begin() + Random::Below(int(nastyCardsList.size()));
    monster->asset = node->stage.Shared<Skeletons>().Find(selectedSkeleton->skeleton);
    nastyCards[selectedSkeleton->boss_code] = monster->asset;
    const std::vector<SkeletonData::Skin>& skins = monster->asset->data.skins;
    // Of two or more skins the second is taken.
    if (skins.size() > 1) monster->initialSkin = skins[1].name;
    monster->startingAnimation.clear();
    monster->Initialize();
    // Time stands still for the monster while it rides on the reel, until Play sets the scale to
    // 1.
    monster->timeScale = 0;

    // The view is filled again for each of its entries, so the old handler goes first; otherwise
    // one event would be handled several times.
    monster->fired.Remove(*this);
    monster->fired.Add(*this, [this](const SkeletonEvent& event) { OnEvent(event); });
    triggerParticles->RegisterEvents();
}

// Whatever is neither "fart" nor "sneeze" becomes a burp, an empty action included.
static std::string ActOf(std::string_view action) {
    return action == "fart" ? "Appear-Fart" : action == "sneeze" ? "Appear-Sneeze" : "Appear-Burp";
}

void MonsterCard::Play(std::function<void()> callback) {
    monster->startingAnimation = ActOf(model->nasty_action);
    monster->timeScale = 1;
    monster->SetAnimation(monster->startingAnimation);
    // The callback follows a fixed wait of 3, not the end of the animation.
    act = Start(CallInSight(this, 3, std::move(callback)), EndsWhen::Destroyed);
}

// The two checks are independent: one event can both play its sound and show the snot.
void MonsterCard::OnEvent(const SkeletonEvent& event) {
    if (!event.audioPath.empty()) PlaySound(event.name);
    if (event.name == "Particle-Snotticle")
        bus->Publish(CardMissionSignals::cmd_card_mission_effects_snot_show, node->StagePosition());
}

// ---- The face

void ChanceCard::AfterAwake() {
    CardView::AfterAwake();
    reeler->onShowSlot.Add(*this, [this](int entry) { OnEntryShown(entry); });
    reeler->onShowUpdateSlot.Add(*this, [this](int entry, float position) { OnEntryMoved(entry, position); });
    // The face hangs on the first entry's slot, so it is switched off once that slot has gone.
    reeler->onHideSlot.Add(*this, [this](int entry) {
        if (entry == 0) chanceCard->SetActive(false);
    });
    PlayEyeAnimation();
}

void ChanceCard::OnDisabled() { SafeKill(tweenScaling, true); }

// Draws one of the animations "1" to "6", after a random pause between 1 and 5, and calls itself
// again when it has completed, so the eyes keep moving.
void ChanceCard::PlayEyeAnimation() {
    eyeSkeleton->SetToSetupPose();
    eyeSkeleton->AddAnimation(std::to_string(1 + Random::Below(6)), Plays::Once, Random::Between(1, 5))
        .completed.Add(*this, [this] { PlayEyeAnimation(); });
}

// The base flag only drops taps; the button itself is told as well, so CardRect must have one
// here.
void ChanceCard::SetInputEnable(bool on) {
    CardView::SetInputEnable(on);
    CardRect().Get<IButton>()->SetInteractable(on);
}

// Null for a type without a view, which ApplyModel then leaves off the reel.
Ref<CardView> ChanceCard::ViewOf(std::string_view cardType) const {
    if (cardType == CardTypes::Money) return coinCard;
    if (cardType == CardTypes::Runner) return runnerCard;
    if (cardType == CardTypes::Nasty) return monsterCard;
    return nullptr;
}

std::vector<Ref<BaseCardModel>> ChanceCard::DefaultReel() const {
    std::vector<Ref<BaseCardModel>> reel;
    // Gives back the model, not its place in the vector, so the reference holds while the reel
    // grows.
    const auto add = [&](std::string_view type) -> BaseCardModel& {
        reel.emplace_back(Make<BaseCardModel>())->card_type = type;
        return *reel.back();
    };
    for (const auto& [code, coins] : {std::pair{"VM", 10}, {"DB", 20}, {"MA", 30}}) {
        add(CardTypes::Nasty).nasty_boss_code = code;
        add(CardTypes::Money).bonus_coins = coins;
        add(CardTypes::Runner).title = babel->GetText("Coin Runner");
    }
    return reel;
}

// Undoes what Play and ActivateSpecialAnimation did to the parents, the mask and the frame,
// whichever of them ran.
void ChanceCard::CloseReel() {
    monsterCard->node->SetParent(*reeler->node->Children().back());
    chanceCard->SetParent(*frame->Parent());
    mask->SetEnabled(false);
    frame->SetActive(false);
    reeler->node->SetActive(false);
}

void ChanceCard::ApplyModel(const Ref<BaseCardModel>& card) {
    if (tap) tap->Stop();
    // Has to come before the slots are gathered: each slot is the parent of its view, and after
    // its act the monster hangs outside the reel.
    CloseReel();
    model = card;
    // Stored in the model, so applying the same card again gives the same reel.
    if (card->reelModels.empty()) card->reelModels = DefaultReel();

    entries.clear();
    cards.clear();
    std::vector<Ref<Node>> slots;
    for (const Ref<BaseCardModel>& entry : card->reelModels) {
        const Ref<CardView> view = ViewOf(entry->card_type);
        // Skipped before anything is added, which keeps the three lists in step.
        if (!view) continue;
        entries.push_back(entry);
        cards.push_back(view);
        slots.push_back(*view->node->Parent());
    }
    chanceCard->SetActive(true);
    winnerCard = ViewOf(card->card_type);

    const auto own = std::ranges::find(cards, winnerCard) - cards.begin();
    const bool isOnReel = own < std::ssize(cards);
    // The first entry of the winning kind gives way to the model itself, so that the reel shows
    // what is really won.
    if (isOnReel) entries[own] = card;
    // Counted from the end: on the default reel of nine, a runner is first found at 2, which gives
    // 9 - 2 = 7. If the kind is not on the reel, it is 9.
    reeler->SlotWinner = int(std::ssize(cards) - (isOnReel ? own : 0));
    reeler->ApplyModel(std::move(slots), Guarded(*this, [this] { OnReelStopped(); }));
}

// ---- The reel

void ChanceCard::CardClicked() {
    // Comes first, so that a second tap cannot start the reel while it turns.
    SetInputEnable(false);
    node->GetAbove<CardProxy>()->isBeingPlayed = true;
    Play();
    PlaySound(AudioCardMission::WooHoo);
}

// The face rides away on the first entry.
void ChanceCard::Play() {
    reeler->node->SetActive(true);
    chanceCard->SetParent(*reeler->node->Children().back());
    mask->SetEnabled(true);
    frame->SetActive(true);
    BlinkBulbs();
    reeler->Play();
}

void ChanceCard::BlinkBulbs() {
    blinking = Animate();
    // The even and the odd bulbs take turns of 0.15 each, until OnReelStopped kills the sequence.
    for (const bool isEven : {true, false})
        blinking->Call([this, isEven] { evenBulbs->SetActive(isEven), oddBulbs->SetActive(!isEven); }).Wait(0.15f);
    blinking->Repeat();
}

void ChanceCard::OnEntryShown(int entry) {
    // Entries of one kind share a view, as 0, 3 and 6 of the default reel share the monster, so it
    // is filled anew whenever its slot appears.
    cards[entry]->ApplyModel(entries[entry]);
    if (reeler->IsRunning()) PlaySound(AudioCardMission::BossBattleTick);
}

void ChanceCard::OnEntryMoved(int entry, float position) {
    const Ref<BaseCardModel> shown = cards[entry]->Model();
    // Monsters keep their size, and a view that keeps no model is left alone too.
    if (!shown || shown->IsNasty()) return;
    // A position beyond the ends counts as the end: 1.3 takes the curve's value at 1.
    cards[entry]->CardRect().scale = Evenly(scalingCurve(std::clamp(position, 0.0f, 1.0f)));
}

// At once, when another screen covers the board; the card is played when the child sees it.
void ChanceCard::OnReelStopped() {
    constexpr float timeToGrow = 0.1f;
    SafeKill(blinking);
    // Blinking may have ended in either half, with one group dark, so both are lit.
    evenBulbs->SetActive(true);
    oddBulbs->SetActive(true);
    winnerCard->ApplyModel(model);  // a neighbour on the reel may have had the view last
    SafeKill(tweenScaling);
    // Passing along the reel may have left the winner at another scale.
    tweenScaling = Animate().Append(To<&Node::scale>(winnerCard->CardRect(), Evenly(1), timeToGrow, ease::OutBack));
    tap = Start(CallInSight(this, timeToGrow, [this] { PublishTapped(); }), EndsWhen::Destroyed);
}

// Its act reaches beyond the card, so nothing may clip it.
void ChanceCard::ActivateSpecialAnimation(std::function<void()> callback) {
    // Unless the monster has won, nothing happens and the callback is not called.
    if (winnerCard.Get() != monsterCard.Get()) return;
    // Taken out before the reel is switched off, or the monster would vanish with it.
    monsterCard->node->SetParent(*reeler->node->Parent());
    mask->SetEnabled(false);
    reeler->node->SetActive(false);
    monsterCard->Play(std::move(callback));
}

}  // namespace Kelmo::App::CardMission
