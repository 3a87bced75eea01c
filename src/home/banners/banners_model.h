// The banners of the home. Counts how often each is seen and tapped, keeps that over a restart, and tells the server
// in batches.
#pragma once

#include "core/bus.h"
#include "core/laizy.h"
#include "engine/database/preferences.h"
#include "home/player/banner_tile_model.h"
#include "net/data/data_manager.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

namespace SignalsBanner {  // with a BannerTileModel
inline constexpr Command<Ref<BannerTileModel>> cmd_Viewed{"cmd://banners/viewed"};
inline constexpr Command<Ref<BannerTileModel>> cmd_Clicked{"cmd://banners/clicked"};
}  // namespace SignalsBanner

struct BannerEvent {
    int banner_id = 0, count = 0;
};

struct BannerPackage {
    static BannerPackage FromJson(const Json&);
    static void AddEvent(std::vector<BannerEvent>&, int id, int count);

    Json ToJson() const;
    TextMap ToForm() const;
    void AddViewed(int id, int count) { AddEvent(viewed, id, count); }
    void AddClicked(int id, int count) { AddEvent(clicked, id, count); }
    int TotalEvents() const;

    std::vector<BannerEvent> viewed, clicked;
};

class BannerEvents : public Object {  // where and when to tell
    DESCRIBED
public:
    std::string href;
    int max_events_in_cache = 0, cache_ttl_in_minutes = 0;
};

class BannersModel : public Object, public IDataModel {
    DESCRIBED
public:
    static constexpr const char *CachedEventsKey = "banner_event_events", *LastTimeKey = "banner_event_ttl";

    BannersModel(Ref<Bus>, Ref<Preferences>);
    static DataSpec ProvideSpec() { return DataSpec("Banners"); }

    void OnAllModelized() override;
    bool HasBanners() const { return !banners.empty(); }

    int top_ranking = 0, middle_ranking = 0, bottom_ranking = 0;  // 0 hides that one
    bool a = false;
    std::string title, type;
    std::vector<Ref<BannerTileModel>> banners;
    Ref<BannerEvents> banner_events;

private:
    void BannerViewed(const Ref<BannerTileModel>& banner) { Count(cached.viewed, *banner); }
    void BannerClicked(const Ref<BannerTileModel>& banner) { Count(cached.clicked, *banner); }
    void Leave();
    void Count(std::vector<BannerEvent>&, const BannerTileModel&);
    void SaveCache();
    void CheckCachedEvents();
    void Send(const BannerPackage&);
    void TakeBack(const BannerPackage&);

    SmartLogger& logger = SmartLogger::GetLogger<BannersModel>();
    const Ref<Bus> bus;
    const Ref<Preferences> preferences;
    Laizy<IDataManager> dataManager;

    BannerPackage cached;
    std::int64_t lastApiCallTick = 0;  // in 100 ns
    bool isSending = false;
};

}  // namespace Kelmo::App::Mission
