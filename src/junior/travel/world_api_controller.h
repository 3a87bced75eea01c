// The way from one world to the next: leaves the current one, fetches the other, and opens the scene that shows it.
// Nothing else fetches worlds.
#pragma once

#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

class WorldApiController : public Service {
public:
    using Service::Service;

    // Touches are off until the next world is there. One that cannot be had leads home.
    void FetchWorld(const Ref<Href>& worldHref);
    void FetchHomeWorld() { FetchWorld(HomeWorldHref); }
    Ref<Href> HomeWorldHref;

    void SetWorldModel(const Ref<WorldModel>&);
    void SetHouseModel(const Ref<HouseModel>&);
    void ResetWorldController();  // forgets all that was the last child's
    void StopTravelling();        // no world comes any more, also when it is on its way

    // Still the old one while the next is being fetched; null before the first.
    const Ref<WorldModel>& CurrentWorld() const { return Use<WorldReferenceController>().CurrentWorld; }
    EBuildType CurrentBuildType() const { return Use<WorldReferenceController>().CurrentBuildType(); }
    bool IsWorldCompleted() const { return Use<WorldReferenceController>().isWorldCompleted; }
    void SetWorldCompleted() { Use<WorldReferenceController>().isWorldCompleted = true; }

    Event<> OnHomeOutOfReach;                       // the first one, and there is no world yet; it goes on trying
    Event<> OnExitingWorld;                         // while all of it is still as the child has left it
    Event<const Ref<WorldModel>&> OnWorldUnloaded;  // the next one has arrived
    Event<const Ref<WorldModel>&> OnWorldLoaded;    // its scene comes at the end of the frame

private:
    void OnLoaded() override;
    void RequestWorld(const Href&);
    void HandleFailure(const std::string& error);
    void ResetWorldState();
    void MakeCurrent(const Ref<WorldModel>&);
    void DataReadyToLoadWorld();
    void LoadScene(EWorldType);
    void LoadMusic(const Ref<WorldModel>&);
    void ReturnHome();
    void SendAreaUnlocked(const AreaModel&);

    Ref<WorldModel> lastHome;
    Ref<RefTarget> journey = Make<RefTarget>();  // to the next world; what belongs to an earlier one comes too late
};

// The room of Mivo's house that has been fetched last.
class HouseController : public Service {
public:
    using Service::Service;

    void SetModel(const Ref<Junior::HouseModel>& model) { OnModelSet(houseModel = model); }
    const Ref<Junior::HouseModel>& HouseModel() const { return houseModel; }

    Event<const Ref<Junior::HouseModel>&> OnModelSet;

private:
    Ref<Junior::HouseModel> houseModel;
};

}  // namespace Kelmo::Junior
