/*
 * Leads from one world to the next in stages: FetchWorld tells the listeners, clears what belonged
 * to the old world and asks for the new one; its model becomes the current world, and once its
 * reactions have come the scene opens. Each fetch starts a new journey, and answers guarded by an
 * earlier one are dropped. A failure opens the home seen last from memory, or goes on asking for
 * one if there is none. Music loads beside all this and holds nothing up.
 */
#include "junior/travel/world_api_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/building/building_block_controller.h"
#include "junior/cache/runtime_asset_controllers.h"
#include "junior/client/event_logger_controller.h"
#include "junior/client/progress_reports.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/common/app_controller.h"
#include "junior/common/http_exchange.h"
#include "junior/common/scene_controller.h"
#include "junior/progress/curiosity_controller.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/travel/reaction_spawn_controller.h"
#include "junior/video/video_player_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/reference_inventory_controller.h"

namespace Kelmo::Junior {

void WorldApiController::OnLoaded() {
    Use<AreaController>().OnAreaUnlocked.Add(*this, [this](const Ref<AreaModel>& area) { SendAreaUnlocked(*area); });
    Use<ReactionSpawnController>();  // only listens, so nobody else asks for it
}

// Travelling stops first, or an answer still under way could fill in again what is cleared here.
// Without lastHome, a later failure cannot show the former child's home.
void WorldApiController::ResetWorldController() {
    StopTravelling();
    lastHome = Use<WorldReferenceController>().CurrentWorld = nullptr;
    Use<WorldReferenceController>().MostRecentEntryPortalPosition = {};
}

// Ends the jobs of this controller, then swaps the journey, so that answers guarded by the old one
// find it gone. Music is guarded by the controller instead and may still arrive.
void WorldApiController::StopTravelling() {
    stage.jobs.EndAllOf(this);
    journey = Make<RefTarget>();
}

// ---- leaving ----

void WorldApiController::FetchWorld(const Ref<Href>& worldHref) {
    OnExitingWorld();
    if (CurrentWorld()) Use<AppController>().ToggleEventSystem(false);  // before, there is only the way out to touch
    Use<WorldReactionsAPIController>().ResetReactions();
    ResetWorldState();

    // Replaced before the link is even looked at: whatever an earlier fetch still has under way
    // must not overtake this one.
    journey = Make<RefTarget>();
    if (!worldHref) return HandleFailure("there is no link to it");
    if (worldHref->data_type == "Cinema") Use<CuriosityController>().SendCompletedHrefForCinema();
    // The request is made from the callback and not beside it, so it waits for the reports, and is
    // dropped if another journey has begun by then.
    Use<ProgressReports>().SendWaiting(Guarded(*journey, [this, worldHref] { RequestWorld(*worldHref); }));
}

void WorldApiController::RequestWorld(const Href& link) {
    const std::string url = Use<URLConfigController>().UrlOf(link);
    const auto onError = Guarded(*journey, [this](const std::string& error) { HandleFailure(error); });
    WebRequestController& web = Use<WebRequestController>();
    // A cinema answers with a HouseModel, which takes the longer way through SetHouseModel; both
    // kinds share one failure handler.
    if (link.data_type == "Cinema")
        web.Get<HouseModel>(url, Guarded(*journey, [this](const auto& house) { SetHouseModel(house); }), onError);
    else
        web.Get<WorldModel>(url, Guarded(*journey, [this](const auto& world) { SetWorldModel(world); }), onError);
}

// A token that has run out opens no door any more: a new start gets another one, or leads to the login page.
void WorldApiController::HandleFailure(const std::string& error) {
    Log().Error("Failed to fetch world: {0}", error);
    // The comparison is by text, so the error has to arrive here just as ErrorOf words it.
    // Everything else, a missing link included, goes home.
    error == ErrorOf({.code = 401}) ? Use<SceneController>().LoadKelmoJunior() : ReturnHome();
}

void WorldApiController::ResetWorldState() {
    Use<WorldReferenceController>().isWorldCompleted = false;
    Use<CuriosityController>().ResetCuriosity();
    Use<VideoPlayerController>().ResetVideoController();
    Use<PowerSpawnController>().ResetSpawnController();
    Use<ReferenceInventoryController>().ResetInventory();
}

// The child has waited long enough for the server, so this is the home as it was seen last, and without reactions.
void WorldApiController::ReturnHome() {
    constexpr float pause = 3;
    // With no home to fall back on, the home is asked for again after three seconds. A failure of
    // that request ends up here too, so the tries repeat until a home arrives, a 401 comes or
    // travelling is stopped.
    if (!lastHome) {
        Animate().Wait(pause).Call([this] { FetchHomeWorld(); });
        return OnHomeOutOfReach();
    }
    // The kept model is used again without being fetched, so it is changed in place to suit a
    // return.
    lastHome->first_time_visit_home = false;
    for (const Ref<AreaModel>& area : lastHome->areas) area->KeepChosenCoord();
    MakeCurrent(lastHome);
    DataReadyToLoadWorld();
    LoadMusic(lastHome);
    Animate().Wait(1).Call([this] { Use<VoiceLines>().SayNotNow(); });  // to a child that sees where it is
}

// ---- arriving ----

void WorldApiController::SetHouseModel(const Ref<HouseModel>& house) {
    // Stored first, so listeners to OnModelSet have the room before it becomes the current world.
    Use<HouseController>().SetModel(house);
    SetWorldModel(house);
}

// The world is current from here on, though the old scene stays until the reactions are there.
void WorldApiController::SetWorldModel(const Ref<WorldModel>& world) {
    MakeCurrent(world);
    Use<WorldReactionsAPIController>().FetchReactions(world->reactions_href,
                                                      Guarded(*journey, [this] { DataReadyToLoadWorld(); }));
    LoadMusic(world);
}

// OnWorldUnloaded goes out while CurrentWorld is still the old one, so its listeners can look at
// both the argument and the reference. Only homes are remembered for ReturnHome.
void WorldApiController::MakeCurrent(const Ref<WorldModel>& world) {
    if (const Ref<WorldModel> previous = CurrentWorld()) {
        OnWorldUnloaded(previous);
        Use<ElementMapperController>().CancelSpawnAwaitable();
    }
    Use<WorldReferenceController>().CurrentWorld = world;
    Use<EventLoggerController>().worldType = NameOf(world->WorldType());
    if (world->WorldType() == EWorldType::home) lastHome = world;
}

void WorldApiController::DataReadyToLoadWorld() {
    const Ref<WorldModel> world = CurrentWorld();
    if (!world) return;
    ResetWorldState();  // once more: the old scene has gone on meanwhile
    Use<AppController>().ToggleEventSystem(true);
    LoadScene(world->WorldType());
    // The scene itself changes only at the end of the frame, so these calls and the listeners run
    // before its objects exist.
    Use<BuildingBlockController>().OnWorldLoaded(*world);
    OnWorldLoaded(world);
    Use<WorldReactionsAPIController>().HandleWorldIntro();
}

void WorldApiController::LoadScene(EWorldType type) {
    SceneController& scenes = Use<SceneController>();
    // Several types share a scene; a type without a case here would load none.
    switch (type) {
        case EWorldType::home: return scenes.LoadHomeHubWorld();
        case EWorldType::tutorial:
        case EWorldType::regular: return scenes.LoadWorldScene();
        case EWorldType::cinema:
        case EWorldType::orvanta:
        case EWorldType::house: return scenes.LoadMivoHouse();
    }
}

void WorldApiController::LoadMusic(const Ref<WorldModel>& world) {
    if (world->sfx_background_audio_url.empty()) return;
    // Guarded by the controller and not by the journey: a late clip is still kept in its own
    // world, but plays only if that world is the current one.
    const auto play = Guarded(*this, [this, world](const Ref<AudioClip>& clip) {
        if (!clip) return Log().Error("Failed to download world audio");
        world->sfx_background_audio_clip = clip;
        if (world == CurrentWorld()) Use<AudioController>().PlayMusic(nullptr, clip, nullptr, true);
    });
    // Loading can throw as well as hand over a null clip. Caught here, missing music does not keep
    // ReturnHome from its spoken line.
    try {
        Use<RuntimeAudioController>().Load(world->sfx_background_audio_url, play);
    } catch (const std::exception& error) {
        Log().Error("[Audio] Failed to load background: {0}\n{1}", world->sfx_background_audio_url, error.what());
    }
}

// ---- a new area ----

void WorldApiController::SendAreaUnlocked(const AreaModel& area) {
    // An area without a link is not reported at all.
    if (area.unlock_area_href)
        Use<ProgressReports>().Send(*area.unlock_area_href, {{"coordinate", {area.Coord().Q(), area.Coord().R()}}});
}

}  // namespace Kelmo::Junior
