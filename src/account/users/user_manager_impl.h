#pragma once

#include "account/users/user_lite_manager.h"
#include "account/users/user_manager.h"
#include "net/request/routine_manager.h"
#include "engine/database/preferences.h"
#include "net/assets/downloaders.h"

namespace Kelmo {

class UserManager_Impl : public Object, public IUserManager {
    DESCRIBED
public:
    static constexpr const char* kCurrentUserId = "current_user_id";

    UserManager_Impl(Ref<Bus>, Ref<UserLiteManager>, Named<Ref<IImageDownloader>, "AvatarCache">, Ref<Preferences>,
                     Ref<IRoutineManager>);

    Ref<BaseUser> LoggedinUser() const override { return GetUserById(preferences->Text(kCurrentUserId)); }
    void SetLoginUser(const BaseUser& user) override { preferences->Set(kCurrentUserId, user.id); }
    void RemoveLoggedinUser() override { preferences->Remove(kCurrentUserId); }
    std::vector<Ref<BaseUser>> GetUsersByCurrentLocale() override;
    Ref<BaseUser> GetUserById(const std::string& userId) const override;
    Ref<BaseUser> GetGuestByCurrentLocale() const override;
    Ref<BaseUser> CreateUser(const Json& meResp, const Json& tokenResp, bool is_guest_user) override;
    void UpdateUser(const Ref<BaseUser>&, const Json& meResp) override;
    void UpdateUser(const Ref<BaseUser>&) override;
    std::vector<Ref<BaseUser>> DeleteUser(const Ref<BaseUser>&) override;
    void PrepareAvatar(const Ref<BaseUser>&, std::function<void()> onComplete) override;
    void PrepareAvatarSprites() override;

private:
    void WhenLocaleChanged(const KelmoLocale&);
    void WhenAvatarChanged(const Ref<BaseUser>& user) { userLiteManager->Update(user->GetUserLite()); }
    void LoadUsers();
    void PrepareAvatars();
    void OnAvatarBatchComplete();
    void AnnounceReady();
    void Download(std::vector<std::string> urls, std::function<void()> onComplete);
    void TakeAvatar(BaseUser&) const;
    void CreateChildUsers(const Json& meResp);
    void AddChildToParent(const Ref<ChildUser>&) const;

    SmartLogger& logger = SmartLogger::GetLogger<UserManager_Impl>();
    const Ref<Bus> bus;
    const Ref<UserLiteManager> userLiteManager;
    const Ref<IImageDownloader> imageDownloader;
    const Ref<Preferences> preferences;
    const Ref<IRoutineManager> routines;
    KelmoLocale locale;
    std::vector<Ref<BaseUser>> users;
    bool ready = false;
};

}  // namespace Kelmo
