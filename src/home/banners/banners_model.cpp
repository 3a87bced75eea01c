#include "home/banners/banners_model.h"
#include "core/signals/content_signals.h"
#include "core/signals/login_signals.h"
#include "engine/objects/json.h"
#include "engine/objects/parse_json.h"
#include "engine/time/moment.h"
#include "net/request/requests.h"

namespace Kelmo::App::Mission {

DESCRIBE(BannerEvents, json<&T::href, &T::max_events_in_cache, &T::cache_ttl_in_minutes>())
DESCRIBE(BannersModel,
    singleton(), constructor<T, Ref<Bus>, Ref<Preferences>>(), inject<&T::dataManager>(),
    json<&T::top_ranking, &T::middle_ranking, &T::bottom_ranking, &T::a, &T::title, &T::type>(),
    json<&T::banners, &T::banner_events>(),
    on<&T::BannerViewed>(SignalsBanner::cmd_Viewed),
    on<&T::BannerClicked>(SignalsBanner::cmd_Clicked),
    on<&T::Leave>(LoginSignals::cmd_Logout),
    tells<&T::ProvideSpec>())

using Ticks = std::chrono::duration<std::int64_t, std::ratio<1, 10'000'000>>;

static constexpr std::pair<const char*, std::vector<BannerEvent> BannerPackage::*> eventLists[] = {
    {"clicked", &BannerPackage::clicked}, {"viewed", &BannerPackage::viewed}};

static Ticks TicksNow() { return std::chrono::floor<Ticks>(Now().time_since_epoch()); }

// ---- counts ----

void BannerPackage::AddEvent(std::vector<BannerEvent>& events, int id, int count) {
    const auto known = std::ranges::find(events, id, &BannerEvent::banner_id);
    if (known == events.end()) return events.push_back({id, count});
    known->count += count;
}

int BannerPackage::TotalEvents() const {
    int total = 0;
    for (const auto& [name, list] : eventLists)
        for (const BannerEvent& event : this->*list) total += event.count;
    return total;
}

BannerPackage BannerPackage::FromJson(const Json& json) {
    BannerPackage package;
    for (const auto& [name, list] : eventLists)
        for (const Json& event : ValueAt<Json>(json, name))
            AddEvent(package.*list, ValueAt<int>(event, "banner_id"), ValueAt<int>(event, "count"));
    return package;
}

Json BannerPackage::ToJson() const {
    Json json;
    for (const auto& [name, list] : eventLists) {
        json[name] = Json::array();
        for (const auto& [id, count] : this->*list) json[name].push_back({{"banner_id", id}, {"count", count}});
    }
    return json;
}

TextMap BannerPackage::ToForm() const {
    TextMap form;
    for (const auto& [name, list] : eventLists)
        for (int i = 0; const auto& [id, count] : this->*list) {
            const std::string entry = name + ("-" + std::to_string(i++));
            form[entry + "-banner_id"] = std::to_string(id);
            form[entry + "-count"] = std::to_string(count);
        }
    return form;
}

// ---- the model ----

BannersModel::BannersModel(Ref<Bus> bus, Ref<Preferences> stored)
    : bus(std::move(bus)), preferences(std::move(stored)),
      cached(BannerPackage::FromJson(ParseJson(preferences->Text(CachedEventsKey, "{}")))),
      lastApiCallTick(std::max(0ll, std::atoll(preferences->Text(LastTimeKey).c_str()))) {
    this->bus->Register(*this);
}

void BannersModel::OnAllModelized() {
    bus->Publish(ContentSignals::cmd_content_tree_banners, Ref<BannersModel>(*this));
}

// Nobody hears any more whether the last report has arrived.
void BannersModel::Leave() {
    top_ranking = middle_ranking = bottom_ranking = 0;
    isSending = false;
}

void BannersModel::Count(std::vector<BannerEvent>& events, const BannerTileModel& banner) {
    if (banner.id == 0 || !banner_events) return;
    BannerPackage::AddEvent(events, banner.id, 1);
    SaveCache();
    CheckCachedEvents();
}

void BannersModel::SaveCache() {
    logger.Info("Caching events| Clicked: {0}, Viewed: {1}", cached.clicked.size(), cached.viewed.size());
    preferences->Set(CachedEventsKey, ToText(cached.ToJson()));
}

void BannersModel::CheckCachedEvents() {
    if (isSending || banner_events->href.empty()) return;
    const bool isFull = cached.TotalEvents() >= banner_events->max_events_in_cache;
    const bool isOld = TicksNow() - Ticks(lastApiCallTick) >= std::chrono::minutes(banner_events->cache_ttl_in_minutes);
    if (isFull || isOld) Send(std::exchange(cached, {}));
}

void BannersModel::Send(const BannerPackage& batch) {
    isSending = true;
    const auto request = Make<POSTRequest>(Make<ApiAction>(banner_events->href));
    request->postParameters = batch.ToForm();
    request->background = request->semiOffline = true;  // no dialog about the network: the child may be in a game
    request->onSuccess = Guarded(*this, [this](const Json&) {
        isSending = false;
        lastApiCallTick = TicksNow().count();
        SaveCache();
        preferences->Set(LastTimeKey, std::to_string(lastApiCallTick));
    });
    request->onError = Guarded(*this, [this, batch](int status, const Json& reply) {
        logger.Error("Banner events were refused with {0}: {1}. Adding back the events to the cache", status,
                     ToText(reply));
        TakeBack(batch);
    });
    request->onAbort = Guarded(*this, [this, batch] { TakeBack(batch); });
    dataManager->POST(request);
}

void BannersModel::TakeBack(const BannerPackage& batch) {
    if (!std::exchange(isSending, false)) return;
    for (const auto& [id, count] : batch.clicked) cached.AddClicked(id, count);
    for (const auto& [id, count] : batch.viewed) cached.AddViewed(id, count);
}

}  // namespace Kelmo::App::Mission
