// Asks for the missions that the server proposes.
#pragma once

#include "home/content/home_widgets.h"

namespace Kelmo::App::Mission {

class FeaturedMissionsManager : public Object {
    DESCRIBED
public:
    using Callback = std::function<void(const Ref<FeaturedTrainers>&)>;

    FeaturedMissionsManager(Ref<Bus> bus, Ref<IDataManager> dataManager)
        : bus(std::move(bus)), dataManager(std::move(dataManager)) {}

    // Publishes the command with them once they are there, then calls back.
    void FetchTrainers(const std::string& url, Callback, bool no_cache);

private:
    void FindMissions(FeaturedTrainers&) const;

    SmartLogger& logger = SmartLogger::GetLogger<FeaturedMissionsManager>();
    const Ref<Bus> bus;
    const Ref<IDataManager> dataManager;
};

}  // namespace Kelmo::App::Mission
