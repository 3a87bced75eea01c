// Three rankings of one subject: among friends, around the child, and at the top.
#pragma once

#include "account/users/base_user.h"
#include "core/i18n/babel.h"
#include "engine/text/text.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "net/request/requests.h"
#include "social/activity/activity_models.h"
#include "social/activity/leaderboard_ranking_list.h"
#include "social/friends/friends_add_panel.h"
#include "ui/dropdown/the_dropdown.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo {

class LeaderboardScreen : public RouteScreen {
    DESCRIBED
public:
    void Preload();  // only the spinner, until there is a model
    void ApplyModel(const Ref<LeaderboardsModel>&);

private:
    using Option = Ref<TheDropdown::OptionData>;
    using Receiver = void (LeaderboardScreen::*)(const RankingLeaderboardData&);

    void AfterAwake() override;
    void ShowContent(bool on);
    void FillDropdown();
    void LoadLeaderboards();
    void Load(const Ref<ApiAction>&, Receiver);
    void OnRankingsCloseToYou(const RankingLeaderboardData&);
    void OnFriendsRankingLoaded(const RankingLeaderboardData&);
    void OnGlobalRankings(const RankingLeaderboardData&);
    void OnSubjectDropValueChanged(const Option&);
    void WhenUser(const Ref<BaseUser>&);

    Ref<Babel> babel;
    Ref<IDataManager> dataManager;
    Ref<TheDropdown> subjectDropDown;
    Ref<Text> txtTitleYouAndYourFriend, txtTitlePlayersWithSamePoints, txtTitleTopTen;
    Ref<LeaderboardRankingList> listYouAndYourFriend, listPlayersWithSamePoints, listTopTen;
    Ref<Node> scrollContainer, dropdownPlace;
    Ref<FriendsAddPanel> friendsSearchPanel;
    Ref<LocalSpinner> localSpinner;

    Ref<LeaderboardsModel> leaderboardsModel;
    Option lastOptionData;
};

}  // namespace Kelmo
