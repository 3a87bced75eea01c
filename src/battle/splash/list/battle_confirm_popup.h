// Asks before a battle begins, goes on or shows its result.
#pragma once

#include "battle/splash/data/splash_models.h"
#include "battle/splash/list/battle_item_status_set.h"
#include "core/i18n/babel.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo::App::SplashBattle {

class BattleConfirmPopup : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<BattleItemModel>&);

private:
    Ref<Babel> babel;
    Ref<IImageSetManager> imageSet;
    Ref<BattleItemStatusSet> statusSet;
    LaizyComponent statusBadge, water;
};

struct AvatarButtonModel {
    Ref<Sprite> sprite;
    Ref<ButtonModel> button;
};

// An avatar to choose, with a border while it is the chosen one.
class AvatarButton : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const AvatarButtonModel&);
    void SetSelected(bool isSelected) { border->SetActive(isSelected); }
    void WhenClicked();

private:
    void AfterAwake() override;

    Ref<Picture> avatar;
    Ref<Node> border;
    std::string audioClipName{ButtonModel::FORWARD_AUDIO};
    Ref<ButtonModel> button;
};

}  // namespace Kelmo::App::SplashBattle
