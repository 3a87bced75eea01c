// A child's friends, its invitations, and whom it might invite.
#pragma once

#include "core/bus.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"
#include "ui/avatars/avatar_item_model.h"

namespace Kelmo {

std::string WithoutMarkup(std::string name);  // of another child, for a text in which tags count

class FriendItemModel : public Object {
    DESCRIBED
public:
    Ref<Kelmo::AvatarItemModel> AvatarItemModel() const;  // for its card on a message box

    int id = 0;
    std::string username, first_name, school_name, education_class_name;
    std::string avatar_url, avatar_3d_name;
    bool is_friend = false;
    std::string status;                   // "no_friend", "requested", "received" or "confirmed"
    std::vector<Ref<ApiAction>> actions;  // that go with the status
};

class FriendGroupsModel : public Object {
    DESCRIBED
public:
    std::string title;
    std::vector<Ref<FriendItemModel>> users;
};

using FriendGroups = std::vector<Ref<FriendGroupsModel>>;

// Whether other lists invite the child to look for friends, and in which words.
class FriendsAddModel : public Object {
    DESCRIBED
public:
    bool show = false;
    std::string text;
};

class FriendSearchModel : public Object, public IDataModel {
    DESCRIBED
public:
    explicit FriendSearchModel(const Ref<Bus>& bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("FriendSearchResult"); }

    void OnModelized(const Json&) override;
    bool ContainsSearchResults() const;
    FriendGroups GetSortedSearchResults() const { return ContainsSearchResults() ? searchResults : FriendGroups(); }
    void ClearSearchResults() { searchResults.clear(); }

    Ref<FriendGroupsModel> education_class_search_results, other_search_results, school_search_results;

private:
    FriendGroups searchResults;
};

class FriendsPageModel : public Object, public IDataModel {
    DESCRIBED
public:
    explicit FriendsPageModel(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("FriendsPage"); }

    void OnModelized(const Json&) override;
    void OnAllModelized() override;
    const FriendGroups& GetAllFriendModelsAsList();  // in the order of the tab; some may have nobody
    bool ContainsSearchResults() const { return FriendsSearchModel->ContainsSearchResults(); }

    Ref<ApiAction> search_friends, send_invite, accept_invite, reject_invite, revoke_invite, remove_friend;
    Ref<FriendGroupsModel> received_invitations, confirmed_friends, sent_invitations;
    Ref<FriendGroupsModel> suggested_education_class_friends, suggested_school_friends;

private:
    void SetApiActions();
    void Forget();

    const Ref<Bus> bus;
    Ref<FriendSearchModel> FriendsSearchModel;
    std::map<std::string, std::vector<Ref<ApiAction>>> statusToActionType;
    FriendGroups friendGroupsList;
};

}  // namespace Kelmo
