/*
 * Fills the views of cards from their models: texts, colours, sprites, coins, and a speaker where
 * the card has a sound. Card and BossCard keep the model they were given, and a sound that arrives
 * later is checked against it before it is used. Taps end in PublishTapped, after the sound or
 * animation that belongs to the view.
 */
#include "cardmission/cards/card_faces.h"
#include "cardmission/bosses/boss_view.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "net/assets/cache_names.h"
#include "ui/layout/scaling.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardType, extends<NamedDataObject>(), json<&T::image>())
DESCRIBE(CardSet, json<&T::data>())
DESCRIBE(PayingCard, extends<CardView>())
DESCRIBE(Card,
    extends<PayingCard>(),
    inject<&T::audioDownloader, &T::imageDownloader>(CacheNames::Navigation),
    inject<&T::skinSet>(),
    child<&T::title>("Title"), child<&T::rewardCoins>("CoinsCounter"),
    child<&T::window>(), child<&T::cardIcon>(), child<&T::backgroundCard>(),
    property<&T::audioButton, &T::mainCardSkinner, &T::cardSet, &T::runnerBackground>())
DESCRIBE(CoinCard, extends<PayingCard>(), child<&T::rewardCoins>("CoinsCounter"))
DESCRIBE(CoinRunnerCard, extends<CardView>(), child<&T::title>("Title"))
DESCRIBE(BossCard,
    extends<CardView>(),
    inject<&T::babel, &T::bossManager>(),
    inject<&T::audioDownloader>(CacheNames::Navigation),
    child<&T::title>("Title"), child<&T::rewardCoins>("CoinsCounter"), child<&T::audioButton>(), child<&T::boss>(),
    property<&T::mainCardSkinner, &T::skin>())

// The cards of a board may come before their sounds do.
static void ShowSpeaker(AudioButtonBevel& speaker, IAudioDownloader& sounds, CardView& view,
                        const std::string& skin_code) {
    speaker.node->Get<BevelSkinner>()->ApplyModel(skin_code);
    // A model without a clip comes first, so that the speaker does not keep the sound of a former
    // card while the new one is fetched.
    speaker.ApplyModel({.skin_code = skin_code});
    const Ref<BaseCardModel> card = view.Model();
    const auto give = [&, card, skin_code](const std::string&, const Ref<AudioClip>& clip) {
        // The view may have been given another card meanwhile; the clip of the old one is then
        // dropped.
        if (view.Model() == card) speaker.ApplyModel({.clip = clip, .skin_code = skin_code});
    };
    sounds.GetAudioClip(card->audio_url, *speaker.node, Guarded(view, give));
}

// With its last coin, the counter leaves too.
void PayingCard::SetNewCoinValue(int coins) {
    rewardCoins->node->SetActive(coins > 0);
    rewardCoins->ApplyModel(FormatText("+ {0}", coins));
    // The former punch is ended before the next begins, since both would work on the scale of the
    // same node.
    SafeKill(coinAnimation, true);
    Node& amount = *rewardCoins->TxtCoins()->node;
    coinAnimation = Animate().Append(Punch<&Node::scale>(amount, {0.1f, 0.1f, 0.1f}, 0.1f));
}

void PayingCard::ShowCoins(const std::string& coins) {
    rewardCoins->node->SetActive(true);
    rewardCoins->ApplyModel(coins);
}

void PayingCard::CardClicked() {
    PlaySound(AudioCardMission::WooHoo);
    PublishTapped();
}

void PayingCard::OnDisabled() { SafeKill(coinAnimation, true); }

// ---- The plain card

void Card::ApplyModel(const Ref<BaseCardModel>& card) {
    model = card;
    node->Parent()->SetActive(true);
    const Ref<SkinModel> skin = skinSet->NameToSkin(card->skin_code);
    mainCardSkinner->ApplyModel(skin);
    window->color = skin->track;
    title->color = skin->button_text;
    title->text = card->title;
    ShowCoins("+ " + card->BonusCoins());

    backgroundCard->sprite = runnerBackground;
    // A runner shows the background and no icon, other cards the reverse. The icon also stays off
    // when there is no sprite for it.
    backgroundCard->SetEnabled(card->IsRunner());
    cardIcon->sprite = IconOf(*card);
    cardIcon->SetEnabled(cardIcon->sprite && !card->IsRunner());

    if (const auto speaker = audioButton.Get<AudioButtonBevel>(!card->audio_url.empty()))
        ShowSpeaker(*speaker, *audioDownloader, *this, card->skin_code);
}

// Dynamic cards bring the address of their own picture; other types are looked up in the card set,
// whose entry names one of the stage's shared sprites.
Ref<Sprite> Card::IconOf(const BaseCardModel& card) const {
    if (card.card_type == CardTypes::Dynamic) return imageDownloader->GetImage(card.image_url);
    return node->stage.Shared<Sprites>().Get(cardSet->Get(card.card_type)->image);
}

// Fills the view again from the model it holds. It also runs before the first ApplyModel, when
// there is none yet, hence the check.
void Card::OnEnabled() {
    if (model) ApplyModel(model);
}

void CoinRunnerCard::ApplyModel(const Ref<BaseCardModel>& card) {
    model = card;
    title->text = card->title;
}

// ---- The boss

void BossCard::AfterAwake() {
    // The base connects the button to OnTap, so without this call the card would not react to
    // taps.
    CardView::AfterAwake();
    bossManager->AddReference();
}

// Gives back the one reference taken in AfterAwake, so the two must stay a pair.
void BossCard::OnDestroyed() {
    if (bossManager) bossManager->RemoveReference();
}

void BossCard::ApplyModel(const Ref<BaseCardModel>& card) {
    model = card;
    BonusCoins = card->bonus_coins;
    mainCardSkinner->ApplyModel(skin);
    title->text = babel->GetText("Beat the boss!");
    rewardCoins->ApplyModel(card->BonusCoins(), skin->name);

    // The skeleton has to be in place before the animations are started, because each is first
    // looked up in it.
    bossManager->ApplySkeletonAsset(*boss, card->boss);
    SetIfPresent(*boss, EBossAnimation::Hide);
    // The drop is queued behind Hide with a delay of 1, and idle follows in a loop. A step that
    // the skeleton lacks is left out and the others still play.
    QueueIfPresent(*boss, EBossAnimation::EntryDrop, Plays::Once, 1);
    QueueIfPresent(*boss, EBossAnimation::Idle, Plays::InALoop);

    // The speaker takes the place of the title, and the boss shrinks from 0.8 to 0.6 beside it.
    const bool speaks = !card->audio_url.empty();
    title->node->SetActive(!speaks);
    audioButton->node->SetActive(speaks);
    boss->node->scale = Evenly(speaks ? 0.6f : 0.8f);
    if (speaks) ShowSpeaker(*audioButton, *audioDownloader, *this, skin->name);
}

void BossCard::WhenClicked() {
    ActThenIdle(*boss, EBossAnimation::Poke);
    // Cleared before the message goes out, so that whoever handles the tap finds it false already.
    model->has_lost = false;
    PublishTapped();
}

}  // namespace Kelmo::App::CardMission
