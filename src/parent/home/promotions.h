// What stands on the parent's home besides the children: a banner, codes to share, and a battle to start.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "core/signals/log_stat_model.h"
#include "engine/text/text.h"
#include "home/banners/banner_tile.h"
#include "net/device/share_manager.h"
#include "parent/home/parent_home_model.h"

namespace Kelmo {

struct ParentHomeMgMStatShare : LogStatModel {
    ParentHomeMgMStatShare() : LogStatModel{"member-invite-sent"} {}
};

class ParentHomeMgMDiscountCode : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ParentHomeMgMDiscountCodeModel&);

private:
    void AfterAwake() override;
    void Share();

    Ref<ShareManager> shareManager;
    Ref<Text> description, code;
    std::string share_message;
};

class ParentHomeMgM : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ParentHomeMgMModel&);

private:
    Ref<Text> description, instruction;
    Ref<ListBuilder> codes;
};

class ParentHomePromotionsSection : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ParentHomeModel&);

private:
    Ref<Text> title;
    Ref<BannersGroup> banners;
    Ref<ParentHomeMgM> referral;
};

class ParentSplashBattleBanner : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<ParentHomeModel>&);

private:
    Ref<Text> header, label;
};

}  // namespace Kelmo
