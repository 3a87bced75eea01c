// Trophies, which a child wins by playing and whose coins it collects by hand.
#pragma once

#include "core/laizy.h"
#include "core/modelizer.h"
#include "core/pool_manager.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo {

class AchievementsModel;
class TrophyModel;

namespace ActivitySignals {
inline constexpr Command<Ref<AchievementsModel>> model_Recent_Ready{"model://activity/achievements/recent/ready"};
inline constexpr Command<Ref<AchievementsModel>> model_Achievements_Ready{"model://activity/achievements/ready"};
inline constexpr Command<> cmd_Achievements_Update{"cmd://activity/achievements/update"};
inline constexpr Command<> cmd_Trophies_Update{"cmd://activity/trophies/update"};
inline constexpr Command<Ref<AchievementsModel>> cmd_Trophies_Show{"cmd://activity/trophies/show"};
inline constexpr Command<Ref<TrophyModel>> cmd_Cabinet_Show{"cmd://achievements/cabinet/show"};
inline constexpr Command<Ref<TrophyModel>> cmd_Modal_Show{"cmd://activity/achievement-modal/show"};
inline constexpr Command<Ref<TrophyModel>> cmd_Modal_Achieved_Show{"cmd://activity/achievement-modal-achieved/show"};
inline constexpr Command<> cmd_Collect_Clicked{"cmd://trophy/collect/clicked"};
inline constexpr Command<Ref<TrophyModel>> cmd_Collect{"cmd://trophy/collect"};
inline constexpr Command<> cmd_Collected{"cmd://trophy/collected"};
inline constexpr Command<> cmd_Leaderboard_Show{"cmd://activity/leaderboard/show"};
}  // namespace ActivitySignals

// There is one object for each, in whichever lists and messages it stands.
class TrophyModel : public Object, public IPoolableObject {
    DESCRIBED
public:
    static constexpr const char* Type = "Trophy";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    void Release() override;
    bool IsWaiting() const { return achieved && !reward_collected; }

    int id = 0;
    bool achieved = false;
    std::string title, description, image_url;
    std::string significance, significance_skin_code;  // how rare it is
    std::string skin_code;                             // "yellow" is very rare, "purple" rare
    float achievement_progress = -1;                   // up to 100
    int reward_coins = 0;
    bool reward_collected = true;
    Ref<ApiAction> collect_coins_reward;
    Ref<ApiAction> show_trophy = Make<ApiAction>("/v3/activity/achievements/recent");
};

// Trophies and their rarity, for those who hold them outside a list of the server.
struct TrophiesModel {
    std::string achievements_collected;
    std::vector<Ref<TrophyModel>> achievements;
};

struct AchievementsWidgetScreenModel {
    std::vector<Ref<TrophyModel>> achievements;
};

class AchievementSignificanceBadgeModel : public Object {
    DESCRIBED
public:
    std::string skin_code, significance;
};

class AchievementsModel : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr const char* Type = "AchievementList";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    void OnModelized(const Json&) override;
    Ref<TrophyModel> Nearest() const;  // the next to be won, if more than half is done

    std::vector<Ref<TrophyModel>> achievements;
    Ref<ApiAction> show_more;  // the cabinet
    const TextMap eventData = {{"event_name", "achievement-cabinet-seen"}};

private:
    Laizy<IModelizer> modelizer;
};

}  // namespace Kelmo
