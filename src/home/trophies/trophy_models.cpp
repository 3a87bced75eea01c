#include "home/trophies/trophy_models.h"
#include "engine/objects/json.h"

namespace Kelmo {

DESCRIBE(TrophyModel,
    modelize(),
    json<&T::id, &T::achieved, &T::title, &T::description, &T::image_url, &T::significance>(),
    json<&T::significance_skin_code, &T::skin_code, &T::achievement_progress, &T::reward_coins>(),
    json<&T::reward_collected, &T::collect_coins_reward, &T::show_trophy>(),
    tells<&T::ProvideSpec>())
DESCRIBE(AchievementSignificanceBadgeModel, json<&T::skin_code, &T::significance>())
DESCRIBE(AchievementsModel, json<&T::show_more>(), tells<&T::ProvideSpec>())

// The next trophy is not to inherit what its reply leaves out.
void TrophyModel::Release() {
    achieved = false;
    title = description = image_url = significance = significance_skin_code = skin_code = "";
    achievement_progress = -1;
    reward_coins = 0;
    reward_collected = true;
    collect_coins_reward = nullptr;
}

void AchievementsModel::OnModelized(const Json& reply) {
    const auto listed = reply.find("achievements");
    if (listed == reply.end()) return;
    achievements.clear();
    for (const Json& trophy : *listed) achievements.push_back(modelizer->Modelize<TrophyModel>(trophy));
}

Ref<TrophyModel> AchievementsModel::Nearest() const {
    Ref<TrophyModel> nearest;
    float most = 50;
    for (const Ref<TrophyModel>& trophy : achievements) {
        if (trophy->achieved || trophy->achievement_progress <= most) continue;
        nearest = trophy;
        most = trophy->achievement_progress;
    }
    return nearest;
}

}  // namespace Kelmo
