// What the server tells a parent: how the children are doing, and what it recommends.
#pragma once

#include "account/users/base_user.h"
#include "home/player/banner_tile_model.h"
#include "parent/rating/nps_models.h"
#include "ui/buttons/button_model.h"

namespace Kelmo {

class ParentHomeModel;

namespace ParentSignals {
inline constexpr Command<> cmd_AccountOverview{"cmd://parent/account-overview"};
inline constexpr Command<> cmd_SplashBattle_Click{"cmd://parent-home/splashbattle-button/click"};
inline constexpr Command<Ref<ParentHomeModel>> model_HomeReady{"model://parent-home/ready"};
}  // namespace ParentSignals

class ParentHomeChildModel : public Object {
    DESCRIBED
public:
    Ref<Kelmo::ButtonModel> ButtonModel() const;  // that opens its report

    std::string id, display_name, avatar_url;
    Ref<Sprite> avatar_url_sprite;
    std::string report_message, overview_url;
    std::string href, href_type, type, formatted_total_xp;
    std::string dictavo_provider_chooser_url;  // empty once its reading programme is chosen
    int current_onboarding_step = 0;
    bool should_set_password = false;
};

class ParentHomeMgMDiscountCodeModel : public Object {
    DESCRIBED
public:
    std::string title, code, share_message;
};

// "Member gets member": codes to pass on to other families.
class ParentHomeMgMModel : public Object {
    DESCRIBED
public:
    std::string description, instruction;
    std::vector<Ref<ParentHomeMgMDiscountCodeModel>> children_codes;
};

class ParentHomeModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ParentHomeModel";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    std::vector<Ref<ParentHomeChildModel>> GetLexoraNoProviderChildren() const;

    bool splash_battle_enabled = false;
    Ref<NPSActionModel> nps;
    std::vector<Ref<ParentHomeChildModel>> children;
    std::string add_child_url;
    std::string promotions;  // the title above banners and codes
    std::vector<Ref<BannerTileModel>> banners;
    Ref<ParentHomeMgMModel> friendship_discount;
    Ref<ApiAction> edit_child_profile, notification_settings, privacy;
    Ref<ParentUser> parent;  // not of the reply
};

}  // namespace Kelmo
