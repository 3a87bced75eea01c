#include "account/users/user_manager_impl.h"
#include "core/signals/locale_signals.h"
#include "core/signals/user_signals.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(UserManager_Impl,
    singleton(),
    constructor<T, Ref<Bus>, Ref<UserLiteManager>, Named<Ref<IImageDownloader>, "AvatarCache">, Ref<Preferences>,
                Ref<IRoutineManager>>(),
    on<&T::WhenLocaleChanged>(LocaleSignals::model_CurrentLocale),
    on<&T::WhenAvatarChanged>(UserSignals::cmd_AvatarChange))

UserManager_Impl::UserManager_Impl(Ref<Bus> bus, Ref<UserLiteManager> rows,
                                   Named<Ref<IImageDownloader>, "AvatarCache"> images, Ref<Preferences> preferences,
                                   Ref<IRoutineManager> routines)
    : bus(std::move(bus)),
      userLiteManager(std::move(rows)),
      imageDownloader(images),
      preferences(std::move(preferences)),
      routines(std::move(routines)) {
    this->bus->Register(*this);
}

// ---- who is there ----

void UserManager_Impl::WhenLocaleChanged(const KelmoLocale& current) {
    logger.Info("(Re)Initializing UserManager for {0}", current);
    locale = current;
    ready = false;
    LoadUsers();
}

void UserManager_Impl::LoadUsers() {
    users.clear();
    for (UserLite& row : userLiteManager->QueryByCounty(locale.Name)) {
        if (row.secure)
            userLiteManager->Decrypt(row);
        else
            userLiteManager->Update(row);  // earlier versions stored tokens as they are
        users.push_back(BaseUser::DeserializeFromUserLite(bus, row));
    }
    for (const Ref<BaseUser>& user : users)
        if (auto* child = dynamic_cast<ChildUser*>(user.Get())) AddChildToParent(*child);
    logger.Info("Total users available: '{0}'", users.size());
    PrepareAvatars();
    routines->StartRoutine([](Weak<UserManager_Impl> self) -> Routine {
        constexpr float patience = 2;  // without a network, the app opens without the avatars
        co_await Seconds(patience);
        if (self.Get()) self.Get()->AnnounceReady();
    }(Ref<UserManager_Impl>(*this)));
}

std::vector<Ref<BaseUser>> UserManager_Impl::GetUsersByCurrentLocale() {
    std::vector<Ref<BaseUser>> accounts;
    for (const Ref<BaseUser>& user : users) {
        if (!user->avatar || user->avatarName != user->AvatarImageUrl()) PrepareAvatar(user, nullptr);
        if (!user->is_guest_account) accounts.push_back(user);
    }
    return accounts;
}

Ref<BaseUser> UserManager_Impl::GetUserById(const std::string& userId) const {
    const auto found = std::ranges::find_if(users, [&](const Ref<BaseUser>& user) { return user->id == userId; });
    return found != users.end() ? *found : nullptr;
}

Ref<BaseUser> UserManager_Impl::GetGuestByCurrentLocale() const {
    const auto found = std::ranges::find_if(users, [](const Ref<BaseUser>& user) { return user->is_guest_account; });
    return found != users.end() ? *found : nullptr;
}

// ---- who comes and goes ----

Ref<BaseUser> UserManager_Impl::CreateUser(const Json& meResp, const Json& tokenResp, bool is_guest_user) {
    logger.Info("------------Creating new user");
    const Ref<BaseUser> fresh = BaseUser::DeserializeFromJson(bus, meResp, std::string(locale.Name));
    if (!fresh) return nullptr;
    fresh->token = Make<OAuth2Token>(tokenResp);
    fresh->is_guest_account = is_guest_user;
    logger.Info("------------ UserName: '{0}', DisplayName: '{1}', UserType: '{2}'", fresh->username,
                fresh->display_name, fresh->user_type);

    Ref<BaseUser> user = GetUserById(fresh->id);
    if (user) {
        user->CopySelf(*fresh);
        if (!fresh->token->access_token.empty()) user->token = fresh->token;  // the old one may be from a clock ahead
        user->is_guest_account &= is_guest_user;  // a guest whose parent has signed up is one no longer
        userLiteManager->Update(user->GetUserLite());
    } else {
        user = fresh;
        userLiteManager->Add(user->GetUserLite());
        users.push_back(user);
    }
    if (auto* child = dynamic_cast<ChildUser*>(user.Get())) AddChildToParent(*child);
    if (user->IsParent()) CreateChildUsers(meResp);
    PrepareAvatars();
    return user;
}

void UserManager_Impl::CreateChildUsers(const Json& meResp) {
    const auto children = meResp.find("children");
    if (children == meResp.end() || !children->is_array()) return;
    for (const Json& entry : *children) {
        if (!entry.is_object() || !entry.contains("user") || !entry.contains("token")) continue;
        const Ref<BaseUser> created = CreateUser(entry.at("user"), entry.at("token"), false);
        if (auto* child = dynamic_cast<ChildUser*>(created.Get()))
            child->is_own_child = ValueAt(entry, "is_own_child", false);
    }
}

void UserManager_Impl::AddChildToParent(const Ref<ChildUser>& child) const {
    auto* const parent = dynamic_cast<ParentUser*>(GetUserById(child->parent_id).Get());
    if (!parent) return;
    std::erase_if(parent->children, [](const Ref<ChildUser>& known) { return known->id.empty(); });  // from the reply
    if (std::ranges::find(parent->children, child) == parent->children.end()) parent->children.push_back(child);
}

void UserManager_Impl::UpdateUser(const Ref<BaseUser>& user, const Json& meResp) {
    const Ref<BaseUser> fresh = BaseUser::DeserializeFromJson(bus, meResp, std::string(locale.Name));
    if (fresh) user->CopySelf(*fresh);
    userLiteManager->Update(user->GetUserLite());
    if (auto* child = dynamic_cast<ChildUser*>(user.Get())) AddChildToParent(*child);
    if (user->IsParent()) CreateChildUsers(meResp);
    PrepareAvatars();
    bus->Publish(UserSignals::model_CurrentUserDataChanged);
}

void UserManager_Impl::UpdateUser(const Ref<BaseUser>& user) {
    userLiteManager->Update(user->GetUserLite());
    bus->Publish(UserSignals::model_CurrentUserDataChanged);
}

std::vector<Ref<BaseUser>> UserManager_Impl::DeleteUser(const Ref<BaseUser>& user) {
    userLiteManager->Delete(user->GetUserLite());
    std::erase(users, user);
    if (auto* const child = dynamic_cast<ChildUser*>(user.Get()))
        if (auto* const parent = dynamic_cast<ParentUser*>(GetUserById(child->parent_id).Get()))
            std::erase(parent->children, Ref<ChildUser>(*child));
    return GetUsersByCurrentLocale();
}

// ---- avatars ----

void UserManager_Impl::Download(std::vector<std::string> urls, std::function<void()> onComplete) {
    imageDownloader->Download(Make<Batch>(urls, std::move(onComplete), "avatars"));
}

void UserManager_Impl::TakeAvatar(BaseUser& user) const {
    user.avatarName = user.AvatarImageUrl();
    user.avatar = user.avatarName.empty() ? nullptr : imageDownloader->GetImage(user.avatarName);
}

void UserManager_Impl::PrepareAvatar(const Ref<BaseUser>& user, std::function<void()> onComplete) {
    Download({user->AvatarImageUrl()}, [self = Weak<UserManager_Impl>(*this), user, onComplete] {
        if (self.Get()) self.Get()->TakeAvatar(*user);
        if (onComplete) onComplete();
    });
}

void UserManager_Impl::PrepareAvatarSprites() {
    for (const Ref<BaseUser>& user : users)
        PrepareAvatar(user, [bus = bus, user] { bus->Publish(UserSignals::cmd_UpdateLoginTileAvatar, user); });
}

void UserManager_Impl::PrepareAvatars() {
    std::vector<std::string> urls;
    for (const Ref<BaseUser>& user : users) urls.push_back(user->AvatarImageUrl());
    Download(std::move(urls), Guarded(*this, [this] { OnAvatarBatchComplete(); }));
}

void UserManager_Impl::OnAvatarBatchComplete() {
    for (const Ref<BaseUser>& user : users) TakeAvatar(*user);
    AnnounceReady();
}

void UserManager_Impl::AnnounceReady() {
    if (std::exchange(ready, true)) return;
    logger.Info("UserManager is ready");
    bus->Publish(UserSignals::model_UserManagerUpdated, true);
}

}  // namespace Kelmo
