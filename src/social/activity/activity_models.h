// The activity tab and its rankings, as the server sends them.
#pragma once

#include "core/bus.h"
#include "home/profile/profile_child_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"
#include "social/friends/friends_models.h"

namespace Kelmo {

class ActivityHomeModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ActivityHome";
    explicit ActivityHomeModel(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    void LogScreenViewed();
    void WhenUserLogout() { achievements_recent = rankings_close_to_you = nullptr; }

    Ref<ShowMoreApiAction> achievements_recent, rankings_close_to_you;

private:
    const Ref<Bus> bus;
};

class LeaderboardRankingModel : public Object {
    DESCRIBED
public:
    bool IsWinner() const { return position == "1" && xp_number != "0"; }

    std::string position, username, avatar_url;
    std::string xp_number;  // of this week
    std::string xp_level;
    bool is_current_user = false, is_friend = false;
};

class RankingLeaderboardData : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("RankingList"); }

    std::vector<Ref<LeaderboardRankingModel>> rankings;
};

class LeaderboardDrpDwnItemModel : public Object {
    DESCRIBED
public:
    std::string label, href;
    bool is_selected = false;
};

class LeaderboardsModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "Leaderboard";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    Ref<ApiAction> rankings_close_to_you, friends_rankings, global_rankings;
    std::vector<Ref<LeaderboardDrpDwnItemModel>> subjects;
    Ref<FriendsAddModel> show_friends_search;
};

}  // namespace Kelmo
