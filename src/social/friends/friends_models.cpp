#include "social/friends/friends_models.h"
#include "core/signals/login_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"
#include "social/friends/friends_signal.h"

namespace Kelmo {

DESCRIBE(FriendItemModel,
    json<&T::id, &T::username, &T::first_name, &T::school_name, &T::education_class_name>(),
    json<&T::avatar_url, &T::avatar_3d_name, &T::is_friend, &T::status>())
DESCRIBE(FriendGroupsModel, json<&T::title, &T::users>())
DESCRIBE(FriendsAddModel, json<&T::show, &T::text>())
DESCRIBE(FriendSearchModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::education_class_search_results, &T::other_search_results, &T::school_search_results>(),
    on<&T::ClearSearchResults>(FriendsSignal::cmd_Friends_Search_Clear),
    tells<&T::ProvideSpec>())
DESCRIBE(FriendsPageModel,
    singleton(), constructor<T, Ref<Bus>>(),
    inject<&T::FriendsSearchModel>(),
    json<&T::search_friends, &T::send_invite, &T::accept_invite, &T::reject_invite, &T::revoke_invite>(),
    json<&T::remove_friend, &T::received_invitations, &T::confirmed_friends, &T::sent_invitations>(),
    json<&T::suggested_education_class_friends, &T::suggested_school_friends>(),
    on<&T::Forget>(LoginSignals::cmd_Logout),
    tells<&T::ProvideSpec>())

std::string WithoutMarkup(std::string name) {
    for (std::size_t at = name.find('<'); at != name.npos; at = name.find('<', at)) name.replace(at, 1, "‹");
    return name;
}

Ref<AvatarItemModel> FriendItemModel::AvatarItemModel() const {
    const auto avatar = Make<Kelmo::AvatarItemModel>();
    avatar->image_url = avatar_url;
    avatar->avatar_3d_name = avatar_3d_name;
    avatar->IsClickable = false;
    return avatar;
}

void FriendSearchModel::OnModelized(const Json&) {
    searchResults = {other_search_results, school_search_results, education_class_search_results};
    std::erase_if(searchResults, std::logical_not());
}

bool FriendSearchModel::ContainsSearchResults() const {
    return std::ranges::any_of(searchResults,
                               [](const Ref<FriendGroupsModel>& group) { return !group->users.empty(); });
}

// The server also sends the page unasked, when another child has changed it.
void FriendsPageModel::OnModelized(const Json&) {
    statusToActionType = {{"no_friend", {send_invite}},
                          {"requested", {revoke_invite}},
                          {"received", {accept_invite, reject_invite}},
                          {"confirmed", {remove_friend}}};
}

void FriendsPageModel::OnAllModelized() {
    bus->Publish(FriendsSignal::model_Friends_complete, Ref<FriendsPageModel>(*this));
}

const FriendGroups& FriendsPageModel::GetAllFriendModelsAsList() {
    friendGroupsList = FriendsSearchModel->GetSortedSearchResults();
    for (const Ref<FriendGroupsModel>& group : {received_invitations, sent_invitations, confirmed_friends,
                                                suggested_education_class_friends, suggested_school_friends})
        if (group) friendGroupsList.push_back(group);
    SetApiActions();
    return friendGroupsList;
}

void FriendsPageModel::SetApiActions() {
    for (const Ref<FriendGroupsModel>& group : friendGroupsList)
        for (const Ref<FriendItemModel>& user : group->users)
            user->actions = GetValueOrDefault(statusToActionType, user->status);
}

// The next child is not to see them while its own are on their way.
void FriendsPageModel::Forget() {
    received_invitations = confirmed_friends = sent_invitations = nullptr;
    suggested_education_class_friends = suggested_school_friends = nullptr;
}

}  // namespace Kelmo
