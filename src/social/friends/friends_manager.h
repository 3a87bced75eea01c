// Loads the friends, searches for more, and carries out what a child has confirmed on a message box.
#pragma once

#include "core/bus.h"
#include "core/config/url_configuration.h"
#include "core/i18n/babel.h"
#include "home/content/home_models.h"
#include "home/shell/student_tabs_model.h"
#include "home/unlocking/feature_unlock_manager.h"
#include "navigation/route.h"
#include "net/data/data_manager.h"
#include "social/friends/friends_models.h"

namespace Kelmo {

class FriendsManager : public Object {
    DESCRIBED
public:
    static constexpr const char* FriendPostParameterName = "friend_user_id";

    explicit FriendsManager(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }

    bool CanBattle() const;  // whether this child may challenge its friends

private:
    using Friend = Ref<FriendItemModel>;

    void PullData();
    void OnFriendsDataReceived();
    void SearchFriends(const std::string& text);

    void OnFriendItemClicked(const Friend&);
    void SendFriendRequest(const Friend& user) { ExecuteUserAcceptAction(user); }  // each says yes to the other
    void RevokeFriendRequest(const Friend& user) { Act(user, 0, "txn://friends/action/revoke"); }
    void ExecuteUserAcceptAction(const Friend& user) { Act(user, 0, "txn://friends/action/accept"); }
    void ExecuteUserDenyAction(const Friend& user) { Act(user, 1, "txn://friends/action/deny"); }
    void RemoveFriendRequest(const Friend& user) { Act(user, 0, "txn://friends/action/remove"); }
    void SayNo(const Friend&);
    void Act(const Friend&, std::size_t action, const char* transaction);
    Ref<Route> OutcomeFor(const FriendItemModel&, std::size_t action) const;  // the box that brings news, if any

    SmartLogger& logger = SmartLogger::GetLogger<FriendsManager>();
    const Ref<Bus> bus;
    Ref<KelmoURLConfiguration> urlConfiguration;
    Ref<IDataManager> dataManager;
    Ref<Babel> babel;
    Ref<FriendsPageModel> model;
    Ref<StudentTabsModel> tabs;
    Ref<App::FeatureUnlocking::FeatureUnlockManager> unlocking;
    Ref<App::Mission::LexoraStandaloneHomeModel> languageHome;

    bool search_primed = false;  // a search waits for its result
    bool hasAsked = true;        // on a box, which closes then
    bool isActing = false;       // a second tap would close a second screen
};

}  // namespace Kelmo
