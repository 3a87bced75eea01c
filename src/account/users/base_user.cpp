#include "account/users/base_user.h"
#include "core/modelizer.h"
#include "core/signals/user_signals.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(BaseUser,
    constructor<T, Ref<Bus>>(),
    json<&T::id, &T::username, &T::display_name, &T::user_type, &T::user_subtype, &T::grade, &T::grade_id>(),
    json<&T::avatar_url, &T::avatar_url_hq, &T::avatar_3d_name, &T::formatted_total_coins, &T::formatted_total_xp>(),
    json<&T::total_coins, &T::total_xp, &T::xp_level, &T::xp_to_next_level, &T::percentage_ratio_to_next_level>(),
    json<&T::percentage_to_next_level, &T::segmentation, &T::has_beta_permission, &T::current_onboarding_step>(),
    json<&T::should_set_password, &T::landscape_feature, &T::fun_navigation, &T::engagement_challenge>(),
    json<&T::guided_demo, &T::extra_features>(),
    tells<&T::ProvideSpec>())
DESCRIBE(ChildUser, extends<BaseUser>(), json<&T::parent_id, &T::is_own_child>())
DESCRIBE(ParentUser, extends<BaseUser>(), json<&T::children, &T::profile_url, &T::onboarding_url>())

static Ref<BaseUser> MakeUser(const Ref<Bus>& bus, const std::string& user_type) {
    if (user_type == "parent") return Make<ParentUser>(bus);
    return Make<ChildUser>(bus);
}

Ref<BaseUser> BaseUser::DeserializeFromJson(const Ref<Bus>& bus, const Json& json, const std::string& country_id) {
    const auto type = json.find("user_type");
    if (type == json.end()) return nullptr;
    const Ref<BaseUser> user = MakeUser(nullptr, type->is_string() ? type->get<std::string>() : "");
    Modelizer().Modelize(*user, json);
    user->country_id = country_id;
    user->bus = bus;  // not before: a parent's children would announce themselves as the current user
    return user;
}

void BaseUser::OnAllModelized() {
    if (bus) bus->Publish(UserSignals::cmd_CurrentUser, Ref<BaseUser>(*this));
}

// ---- rows ----

Ref<BaseUser> BaseUser::DeserializeFromUserLite(const Ref<Bus>& bus, const UserLite& row) {
    const Ref<BaseUser> user = MakeUser(bus, row.user_type);
    user->AssignFrom(row);
    return user;
}

void BaseUser::AssignFrom(const UserLite& stored) {
    token = Make<OAuth2Token>(stored.access_token, stored.refresh_token, stored.Expiry());
    token->token_type = "Bearer";
    id = stored.user_id;
    country_id = stored.country_id;
    user_type = stored.user_type;
    avatar_url = stored.avatar_url;
    avatar_3d_name = stored.avatar_3d_name;
    display_name = stored.display_name;
    grade = stored.grade;
    username = stored.username;
    is_guest_account = stored.is_guest_account == 1;
    row = stored;
}

UserLite& BaseUser::GetUserLite() {
    if (!row) row = {.user_id = id, .country_id = country_id, .user_type = user_type};
    row->is_guest_account = is_guest_account;
    row->avatar_url = avatar_url;
    row->avatar_3d_name = avatar_3d_name;
    row->display_name = display_name;
    row->grade = grade;
    row->username = username;
    row->last_updated = TextOfMoment(Engine::Now());
    if (token) {
        row->refresh_token = token->refresh_token;
        row->access_token = token->access_token;
        row->SetExpiry(token->expires_at);
    }
    return *row;
}

void ChildUser::AssignFrom(const UserLite& stored) {
    BaseUser::AssignFrom(stored);
    parent_id = stored.parent_user_id;
}

UserLite& ChildUser::GetUserLite() {
    UserLite& row = BaseUser::GetUserLite();
    row.parent_user_id = parent_id;
    return row;
}

UserLite& ParentUser::GetUserLite() {
    UserLite& row = BaseUser::GetUserLite();
    row.parent_user_id.clear();
    return row;
}

// ---- news from the server ----

void BaseUser::CopySelf(const BaseUser& newer) {
    const auto take = [&](auto... fields) { ((this->*fields = newer.*fields), ...); };
    take(&BaseUser::avatar_url, &BaseUser::avatar_url_hq, &BaseUser::avatar_3d_name, &BaseUser::country_id,
         &BaseUser::display_name, &BaseUser::formatted_total_coins, &BaseUser::formatted_total_xp, &BaseUser::grade,
         &BaseUser::grade_id, &BaseUser::id, &BaseUser::percentage_ratio_to_next_level,
         &BaseUser::percentage_to_next_level, &BaseUser::total_coins, &BaseUser::total_xp, &BaseUser::username,
         &BaseUser::user_subtype, &BaseUser::user_type, &BaseUser::has_beta_permission, &BaseUser::segmentation,
         &BaseUser::current_onboarding_step, &BaseUser::should_set_password, &BaseUser::extra_features,
         &BaseUser::landscape_feature, &BaseUser::fun_navigation, &BaseUser::guided_demo, &BaseUser::xp_level,
         &BaseUser::xp_to_next_level);
    if (!token || (newer.token && newer.token->expires_at > token->expires_at)) token = newer.token;
}

void ChildUser::CopySelf(const BaseUser& newer) {
    BaseUser::CopySelf(newer);
    const auto* const child = dynamic_cast<const ChildUser*>(&newer);
    if (!child) return;
    parent_id = child->parent_id;
    is_own_child = child->is_own_child;
}

void ParentUser::CopySelf(const BaseUser& newer) {
    BaseUser::CopySelf(newer);
    if (const auto* const parent = dynamic_cast<const ParentUser*>(&newer)) profile_url = parent->profile_url;
}

// ---- the avatar ----

static bool IsSize(std::string_view segment) {
    const auto isNumber = [](std::string_view part) {
        return !part.empty() && std::ranges::all_of(part, [](char c) { return c >= '0' && c <= '9'; });
    };
    const std::size_t x = segment.find('x');
    return x != segment.npos && isNumber(segment.substr(0, x)) && isNumber(segment.substr(x + 1));
}

// The largest one: where the path has a size in it, the server makes it for us.
std::string BaseUser::AvatarImageUrl() const {
    if (!avatar_url_hq.empty()) return avatar_url_hq;
    std::string url = avatar_url;
    for (std::size_t begin = url.find('/'); begin != url.npos; begin = url.find('/', begin + 1)) {
        const std::size_t end = url.find('/', begin + 1);
        if (end != url.npos && IsSize(std::string_view(url).substr(begin + 1, end - begin - 1)))
            url.replace(begin + 1, end - begin - 1, "512x512");
    }
    return url;
}

}  // namespace Kelmo
