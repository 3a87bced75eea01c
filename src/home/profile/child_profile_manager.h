// Changes the grade of the child that is logged in, which changes what it gets to learn.
#pragma once

#include "account/users/user_manager.h"
#include "core/config/url_configuration.h"
#include "core/smart_logger.h"
#include "home/profile/profile_child_model.h"
#include "net/data/data_manager.h"

namespace Kelmo {

class ChildProfileManager : public Object {
    DESCRIBED
public:
    ChildProfileManager(const Ref<Bus>&, Ref<IDataManager>, Ref<ProfileChildModel>, Ref<IUserManager>,
                        Ref<KelmoURLConfiguration>);

    int CurrentGrade() const { return currentGradeId; }
    bool CanChangeGrades() const { return bool(profile->change_grade); }
    void GetProfile(std::function<void(const Ref<ProfileChildModel>&)>);

    // Right away; taken back when the server refuses or the child gives up.
    void ChangeGrade(const Ref<GradeSelectionItemModel>&);

private:
    void WhenUserChanged(const Ref<BaseUser>&);
    void OnGradeSelectionChanged(int index);
    void OnAvatarChanged(const Ref<BaseUser>&);
    void GradeHasChanged(const Ref<ChildUser>&, const GradeSelectionItemModel&);

    SmartLogger& logger = SmartLogger::GetLogger<ChildProfileManager>();
    const Ref<Bus> bus;
    const Ref<IDataManager> dataManager;
    const Ref<ProfileChildModel> profile;
    const Ref<IUserManager> users;
    const Ref<KelmoURLConfiguration> urls;
    Ref<ChildUser> child;  // null while a parent is logged in
    int currentGradeId = 0;
};

}  // namespace Kelmo
