#include "home/profile/child_profile_manager.h"
#include "core/signals/user_signals.h"

namespace Kelmo {

DESCRIBE(ChildProfileManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IDataManager>, Ref<ProfileChildModel>, Ref<IUserManager>,
                Ref<KelmoURLConfiguration>>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::OnGradeSelectionChanged>(UserSignals::cmd_ChangeGrade),
    on<&T::OnAvatarChanged>(UserSignals::cmd_AvatarChange))

ChildProfileManager::ChildProfileManager(const Ref<Bus>& bus, Ref<IDataManager> dataManager,
                                         Ref<ProfileChildModel> profile, Ref<IUserManager> users,
                                         Ref<KelmoURLConfiguration> urls)
    : bus(bus), dataManager(std::move(dataManager)), profile(std::move(profile)), users(std::move(users)),
      urls(std::move(urls)) {
    bus->Register(*this);
}

void ChildProfileManager::WhenUserChanged(const Ref<BaseUser>& user) {
    child = user.As<ChildUser>();
    if (child) currentGradeId = child->grade_id;
}

void ChildProfileManager::GetProfile(std::function<void(const Ref<ProfileChildModel>&)> callback) {
    dataManager->GET<ProfileChildModel>(Make<GETRequest>(urls->profile), std::move(callback));
}

void ChildProfileManager::OnGradeSelectionChanged(int index) {
    if (!child || index < 0 || index >= std::ssize(profile->grades)) return;
    const Ref<GradeSelectionItemModel> item = profile->grades[index];
    if (item->id == child->grade_id) return;
    bus->Publish(UserSignals::cmd_GradeChanged);
    logger.Info("Posting new grade to Api. new grade={0}", item->grade);
    ChangeGrade(item);
}

void ChildProfileManager::ChangeGrade(const Ref<GradeSelectionItemModel>& item) {
    if (!child || !CanChangeGrades()) return;
    const auto choose = [child = child, profile = profile](int grade_id) {
        child->grade_id = profile->grade_id = grade_id;
    };
    const auto takeBack = [choose, before = child->grade_id, bus = bus] {
        choose(before);
        bus->Publish(UserSignals::cmd_GradeChanged);
    };
    choose(item->id);
    const auto request = Make<POSTRequest>(profile->change_grade);
    request->postParameters["grade_id"] = std::to_string(item->id);
    request->onSuccess = Guarded(*this, [this, child = child, item](const Json&) { GradeHasChanged(child, *item); });
    request->onError = [takeBack](int, const Json&) { takeBack(); };
    request->onAbort = takeBack;
    dataManager->POST(request);
}

void ChildProfileManager::GradeHasChanged(const Ref<ChildUser>& user, const GradeSelectionItemModel& item) {
    user->grade = profile->grade = item.grade;
    user->grade_id = currentGradeId = item.id;
    users->UpdateUser(user);
    bus->Publish(UserSignals::cmd_GradeChanged);
}

void ChildProfileManager::OnAvatarChanged(const Ref<BaseUser>& user) {
    profile->avatar_url = user->avatar_url;
    if (profile->avatar) profile->avatar->avatar_3d_name = user->avatar_3d_name;
}

}  // namespace Kelmo
