#include "home/content/featured_missions_manager.h"
#include "core/signals/content_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeaturedMissionsManager, singleton(), constructor<T, Ref<Bus>, Ref<IDataManager>>())

void FeaturedMissionsManager::FetchTrainers(const std::string& url, Callback callback, bool no_cache) {
    const auto request = Make<GETRequest>(url);
    request->no_cache = no_cache;
    request->background = true;
    const auto show = Guarded(*this, [this, callback](const Ref<FeaturedTrainers>& featured) {
        FindMissions(*featured);
        bus->Publish(ContentSignals::model_content_root_featured_trainers, featured);
        if (callback) callback(featured);
    });
    dataManager->GET<FeaturedTrainers>(request, show);
}

void FeaturedMissionsManager::FindMissions(FeaturedTrainers& featured) const {
    featured.trainerModels.clear();
    for (const Ref<FeaturedTrainerLite>& item : featured.trainer_urls) {
        const bool isMission = item->href_type == MissionTrainerModel::Type || item->href_type == "CardMissionNode";
        const auto trainer = isMission ? dataManager->CacheOnly_GET<MissionTrainerModel>(item->href) : nullptr;
        if (!trainer) {
            logger.Error("Could not find in cache quiz in feature missions of: \"{0}\"", item->href);
            continue;
        }
        trainer->href_type = item->href_type;
        trainer->href = item->href;
        featured.trainerModels.push_back(trainer);
    }
}

}  // namespace Kelmo::App::Mission
