// A card that hides what it is until its reel has stopped. Where it stops, the server has decided long before.
#pragma once

#include "cardmission/cards/card_faces.h"
#include "cardmission/cards/reel.h"
#include "ui/skeletons/skeleton_triggers.h"

namespace Kelmo::App::CardMission {

// In a template: VM:nasty-vm
struct SkeletonSet {
    std::string boss_code;
    std::string skeleton;  // read only when it is shown
};
void Read(const Setting&, SkeletonSet&);

// A nasty monster, which stands still until it is played.
class MonsterCard : public CardView {
    DESCRIBED
public:
    void ApplyModel(const Ref<BaseCardModel>&) override;
    void Play(std::function<void()> callback);

private:
    void OnEvent(const SkeletonEvent&);

    Ref<SkeletonGraphic> monster;
    Ref<SkeletonTriggerParticles> triggerParticles;
    std::vector<SkeletonSet> nastyCardsList;
    std::map<std::string, Ref<SkeletonAsset>> nastyCards;  // keeps those that have been shown in memory
    Ref<BaseCardModel> model;
    Ref<RoutineJob> act;
};

class ChanceCard : public CardView {
    DESCRIBED
public:
    Ref<Picture> CoinIcon() const override { return winnerCard ? winnerCard->CoinIcon() : nullptr; }
    Ref<BaseCardModel> Model() const override { return model; }
    void SetInputEnable(bool) override;
    void SetNewCoinValue(int coins) override { winnerCard->SetNewCoinValue(coins); }
    void ApplyModel(const Ref<BaseCardModel>&) override;

    void CardClicked();
    void Play();
    void PlayEyeAnimation();
    void ActivateSpecialAnimation(std::function<void()> callback);  // the act of a monster; of other cards, nothing

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void OnTap() override { CardClicked(); }

    Ref<CardView> ViewOf(std::string_view cardType) const;  // null for types that are not on the reel
    std::vector<Ref<BaseCardModel>> DefaultReel() const;
    void CloseReel();
    void BlinkBulbs();
    void OnEntryShown(int);
    void OnEntryMoved(int, float position);
    void OnReelStopped();

    Ref<Babel> babel;
    Ref<SkeletonGraphic> eyeSkeleton;
    Ref<Node> chanceCard;  // the face
    Ref<Node> frame, evenBulbs, oddBulbs;
    Ref<CoinRunnerCard> runnerCard;
    Ref<MonsterCard> monsterCard;
    Ref<CoinCard> coinCard;
    Ref<RectMask> mask;
    Ref<Reel> reeler;
    Ease scalingCurve = ease::Linear;

    Ref<BaseCardModel> model;
    std::vector<Ref<BaseCardModel>> entries;  // the card itself is among them
    std::vector<Ref<CardView>> cards;         // their views
    Ref<CardView> winnerCard;
    Ref<Sequence> tweenScaling, blinking;
    Ref<RoutineJob> tap;  // of the card that the reel has chosen
};

}  // namespace Kelmo::App::CardMission
