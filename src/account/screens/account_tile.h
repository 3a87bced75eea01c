// One account of this device. A tap logs in; in delete mode the tile can be taken away.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "core/signals/login_signals.h"
#include "engine/text/text.h"
#include "ui/images/content_image.h"
#include "ui/skins/bevel_skinner.h"

namespace Kelmo {

class AccountTile : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BaseUser>&);
    void ApplySkin(const std::string& skin_code);
    void SetDeleteMode();
    const Ref<BaseUser>& Model() const { return model; }

private:
    void AfterAwake() override;
    void OnDisabled() override;
    void LeaveDeleteMode();
    void WhenTapped();
    void WhenAvatarComes(const Ref<BaseUser>&);
    void AllowTap() { userChosen = false; }

    float punchValue = 3;  // degrees
    int vibration = 3;     // wiggles a second
    float hideDelayTime = 4;
    Ease ease = ease::OutQuad;
    std::string command{LoginSignals::cmd_TileLogin};

    Ref<Babel> babel;
    Ref<ContentImage> avatar;
    Ref<Text> displayName, grade;
    Ref<Node> Warning, deleteButton;
    Ref<BaseUser> model;
    Ref<Sequence> deleteMode;
    bool userChosen = false;  // one tap is enough
};

}  // namespace Kelmo
