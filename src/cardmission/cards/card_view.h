// What the board can ask of the view of any card, and how views come and go.
#pragma once

#include "cardmission/models/card_models.h"
#include "core/behaviour_v2.h"
#include "engine/canvas/groups.h"
#include "engine/drawing/picture.h"
#include "engine/scene/assets.h"

namespace Kelmo::App::CardMission {

class ICardUI {
public:
    virtual ~ICardUI() = default;

    virtual Ref<Picture> CoinIcon() const = 0;     // may be null, and so:
    virtual Ref<BaseCardModel> Model() const = 0;
    virtual Node& CardRect() const = 0;            // what moves
    virtual bool InputEnable() const = 0;
    virtual void SetInputEnable(bool) = 0;
    virtual void ApplyModel(const Ref<BaseCardModel>&) = 0;
    virtual Sequence& AnimateIn() = 0;
    virtual Sequence& SpecialAnimateIn() = 0;
    virtual Sequence& AnimateOut() = 0;
    virtual void SetNewCoinValue(int) = 0;
    virtual void SetVisible(bool) = 0;
};

class CardView;

class BaseCardAnimator : public Asset {
    DESCRIBED
public:
    virtual Sequence& AnimateIn(CardView&, Bus&) const = 0;
    virtual Sequence& AnimateOut(CardView&, Bus&) const = 0;
    virtual Sequence& SpecialAnimateIn(CardView&, Bus&) const = 0;
};

// Cards drop onto the table and are pulled away upwards; a boss pops up where it is.
class CardAnimator : public BaseCardAnimator {
    DESCRIBED
public:
    Sequence& AnimateIn(CardView&, Bus&) const override;
    Sequence& AnimateOut(CardView&, Bus&) const override;
    Sequence& SpecialAnimateIn(CardView&, Bus&) const override;

    float inDistance = 0, transitionInTime = 0;
    float outDistance = 0, transitionOutTime = 0;
    float initialScale = 1, scaleTime = 0;
    Ease animationInCurve = ease::OutBack;
};

// What all views share. Its node has a CanvasGroup.
class CardView : public BehaviourV2, public ICardUI {
    DESCRIBED
public:
    Ref<Picture> CoinIcon() const override { return nullptr; }
    Ref<BaseCardModel> Model() const override { return nullptr; }
    Node& CardRect() const override { return *cardContainer; }
    bool InputEnable() const override { return inputEnable; }
    void SetInputEnable(bool on) override { inputEnable = on; }
    Sequence& AnimateIn() override { return animator->AnimateIn(*this, *bus); }
    Sequence& SpecialAnimateIn() override { return animator->SpecialAnimateIn(*this, *bus); }
    Sequence& AnimateOut() override { return animator->AnimateOut(*this, *bus); }
    void SetNewCoinValue(int) override {}
    void SetVisible(bool on) override { node->Get<CanvasGroup>()->alpha = on; }

protected:
    void AfterAwake() override;
    virtual void OnTap() {}  // while input is enabled
    void PublishTapped();
    void PlaySound(std::string_view clip);

private:
    Ref<Node> cardContainer;  // a button, unless the view is only a picture on the reel
    Ref<BaseCardAnimator> animator;
    bool inputEnable = false;
};

}  // namespace Kelmo::App::CardMission
