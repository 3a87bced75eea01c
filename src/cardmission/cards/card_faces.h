// The views of cards that show at once what they are.
#pragma once

#include "cardmission/bosses/boss_manager.h"
#include "cardmission/cards/card_view.h"
#include "core/builders/laizy_component.h"
#include "core/i18n/babel.h"
#include "home/avatar_tile/generic_coins_counter.h"
#include "questions/tiles/audio_button_bevel.h"
#include "ui/skins/bevel_skinner.h"
#include "ui/widgets/data_set.h"

namespace Kelmo::App::CardMission {

// What Card::IconOf finds for a card's type.
class CardType : public NamedDataObject {
    DESCRIBED
public:
    std::string image;  // the name of a sprite
};

// Holds an entry for the card types that share a picture; Dynamic is never looked up here.
class CardSet : public DataSet<CardType> {
    DESCRIBED
};

// A card whose coins count down while they leave it.
class PayingCard : public CardView {
    DESCRIBED
public:
    // The card animators switch this picture on again whenever the card comes in.
    Ref<Picture> CoinIcon() const override { return rewardCoins->coinIcon; }
    void SetNewCoinValue(int) override;
    void CardClicked();

protected:
    void OnDisabled() override;
    void OnTap() override { CardClicked(); }
    void ShowCoins(const std::string&);

    // Bound by the subclasses, both times to the child "CoinsCounter". A new subclass must bind it
    // too, as the coin methods use it without a check.
    Ref<GenericCoinsCounter> rewardCoins;

private:
    // Kept so that the punch can be ended before the next one and when the view is disabled.
    Ref<Sequence> coinAnimation;
};

// A picture of its rule, its title and its coins.
class Card : public PayingCard {
    DESCRIBED
public:
    Ref<BaseCardModel> Model() const override { return model; }
    void ApplyModel(const Ref<BaseCardModel>&) override;

private:
    void OnEnabled() override;
    Ref<Sprite> IconOf(const BaseCardModel&) const;

    Ref<IAudioDownloader> audioDownloader;
    Ref<IImageDownloader> imageDownloader;
    Ref<SkinSetData> skinSet;
    // Asked for with a flag, so that only a card with a sound gets its speaker filled.
    LaizyComponent audioButton;
    Ref<BevelSkinner> mainCardSkinner;
    Ref<Picture> window, cardIcon, backgroundCard;
    Ref<CardSet> cardSet;
    Ref<Sprite> runnerBackground;
    Ref<Text> title;
    // Null until the first ApplyModel; a late sound is compared with it.
    Ref<BaseCardModel> model;
};

// Shows the amount and keeps no model, so Model() stays null as in CardView, and callers have to
// expect that.
class CoinCard : public PayingCard {
    DESCRIBED
public:
    void ApplyModel(const Ref<BaseCardModel>& card) override { ShowCoins(card->BonusCoins()); }
};

// Has no coins: CoinIcon stays null and SetNewCoinValue does nothing, as in CardView.
class CoinRunnerCard : public CardView {
    DESCRIBED
public:
    Ref<BaseCardModel> Model() const override { return model; }
    void ApplyModel(const Ref<BaseCardModel>&) override;
    void WhenClicked() { PublishTapped(); }

private:
    void OnTap() override { WhenClicked(); }

    Ref<Text> title;
    Ref<BaseCardModel> model;
};

// Holds a reference to the boss manager for its whole life, whether or not it shows a boss at the
// moment.
class BossCard : public CardView {
    DESCRIBED
public:
    Ref<Picture> CoinIcon() const override { return rewardCoins->coinIcon; }
    Ref<BaseCardModel> Model() const override { return model; }
    void ApplyModel(const Ref<BaseCardModel>&) override;
    // Writes the bare number and keeps the counter visible at 0: 5 becomes "5" here, but "+ 5" on
    // a PayingCard.
    void SetNewCoinValue(int coins) override { rewardCoins->TxtCoins()->text = std::to_string(coins); }
    void WhenClicked();

    // Starts again from the model's bonus_coins at each ApplyModel.
    int BonusCoins = 0;  // with those that have been collected on it

private:
    void AfterAwake() override;
    void OnDestroyed() override;
    void OnTap() override { WhenClicked(); }

    Ref<Babel> babel;
    Ref<IAudioDownloader> audioDownloader;
    Ref<IBossManager> bossManager;
    Ref<BevelSkinner> mainCardSkinner;
    Ref<AudioButtonBevel> audioButton;
    // Belongs to the view, where Card looks its skin up by the skin_code of the model.
    Ref<SkinModel> skin;
    Ref<SkeletonGraphic> boss;
    Ref<Text> title;
    Ref<GenericCoinsCounter> rewardCoins;
    Ref<BaseCardModel> model;
};

}  // namespace Kelmo::App::CardMission
