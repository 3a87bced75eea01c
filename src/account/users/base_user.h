// The accounts that the app knows: children, and parents with their children.
#pragma once

#include "account/users/user_lite.h"
#include "core/bus.h"
#include "core/i18n/locale.h"
#include "engine/drawing/sprite.h"
#include "navigation/route.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/oauth2_token.h"

namespace Kelmo {

class BaseUser : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr const char* FUN_NAVIGATION_CONTROL = "control";
    static constexpr const char* FUN_NAVIGATION = "navigation";
    static constexpr const char* ENGAGAEMENT_CONTROL = "control";
    static constexpr const char* ENGAGAEMENT_VARIATION = "variation";

    BaseUser() = default;
    explicit BaseUser(Ref<Bus> bus) : bus(std::move(bus)) {}

    static DataSpec ProvideSpec() { return DataSpec("Me"); }
    static Ref<BaseUser> DeserializeFromJson(const Ref<Bus>&, const Json&,
                                             const std::string& country_id);  // null for no user
    static Ref<BaseUser> DeserializeFromUserLite(const Ref<Bus>&, const UserLite&);

    virtual void AssignFrom(const UserLite&);
    virtual UserLite& GetUserLite();  // the row of this account, brought up to date
    virtual void CopySelf(const BaseUser& newer);
    void OnAllModelized() override;

    std::string AvatarImageUrl() const;
    bool IsParent() const { return user_type == "parent"; }
    bool IsDutchAndroid() const { return country_id == KelmoLocale::nl_NL.Name; }
    std::string ToString() const { return FormatText("BaseUser: {0} {1}", id, user_type); }

    std::string id;
    std::string username;
    std::string display_name;
    std::string user_type;  // "parent", or else a child
    std::string user_subtype;
    std::string grade;
    int grade_id = 0;
    std::string avatar_url;
    std::string avatar_url_hq;
    std::string avatar_3d_name = "default";
    std::string formatted_total_coins;
    std::string formatted_total_xp;
    int total_coins = 0;
    int total_xp = 0;
    int xp_level = 0;
    int xp_to_next_level = 0;
    float percentage_ratio_to_next_level = 0;
    float percentage_to_next_level = 0;
    std::string segmentation;
    bool has_beta_permission = false;
    int current_onboarding_step = 0;
    bool should_set_password = false;
    std::string landscape_feature = "not_applicable";
    std::string fun_navigation = FUN_NAVIGATION_CONTROL;
    std::string engagement_challenge = ENGAGAEMENT_VARIATION;
    Ref<RouteModel> guided_demo;
    Ref<RouteModel> extra_features;

    bool is_guest_account = false;
    Ref<OAuth2Token> token;
    std::string http401_error_code;  // why the server no longer takes the token
    std::string http401_error_description;
    std::string country_id;
    Ref<Sprite> avatar;
    std::string avatarName;  // the address that it came from

private:
    Ref<Bus> bus;
    std::optional<UserLite> row;
};

class ChildUser : public BaseUser {
    DESCRIBED
public:
    using BaseUser::BaseUser;
    void AssignFrom(const UserLite&) override;
    UserLite& GetUserLite() override;
    void CopySelf(const BaseUser& newer) override;

    std::string parent_id;
    bool is_own_child = false;
};

class ParentUser : public BaseUser {
    DESCRIBED
public:
    using BaseUser::BaseUser;
    UserLite& GetUserLite() override;
    void CopySelf(const BaseUser& newer) override;

    std::vector<Ref<ChildUser>> children;
    std::string profile_url;
    std::string onboarding_url;
};

}  // namespace Kelmo
