// Counts what the child discovers. Each new thing that a kind of element does is a point, and enough of them complete
// the newest area.
#pragma once

#include "junior/elements/element_behaviour.h"
#include "junior/world/world_model.h"

#include <set>

namespace Kelmo::Junior {

using Discovery = std::pair<EElementId, EBehaviourId>;

class CuriosityController : public Service {
public:
    using Service::Service;

    // What an earlier visit has earned. The points are those beyond the areas that the server counts as completed.
    void Restore(const std::vector<Discovery>&, int points);

    // For a world that has just been laid out, in this order.
    void CheckIfWorldCompletedOnWorldLoaded(const AreaModel& latest);
    void SetInitialCuriosity(const std::vector<Ref<AreaModel>>& unlocked);

    void SendCompletedHref(const AreaModel&) const;  // unless the server counts it as completed already
    void SendCompletedHrefForCinema();               // going in is all that the cinema's area asks
    void ResetCuriosity();

    int CurrentCuriosity() const { return currentCuriosity; }
    bool ThresholdReached() const { return thresholdReached; }  // nothing counts until the next area is there

    std::set<Discovery> UniqueCompleted;
    Event<> OnDiscovered;                 // what counts
    Event<> OnCuriosityThresholdReached;  // once the voice has finished

private:
    void OnLoaded() override;
    void HandleBehaviourStarted(const ElementBehaviour&);
    void HandleBehaviourCompleted(const ElementBehaviour&, EBehaviourCompletedEvent);
    void ResetThreshold() { thresholdReached = false; }

    bool TryCount(const ElementBehaviour&);
    void CheckIfWeHaveEnoughCuriosity();
    Routine AnnounceWhenQuiet();
    bool HasCompletedWorld(const AreaModel& latest) const;
    Ref<AreaModel> LatestArea() const;

    int currentCuriosity = 0;  // of the whole world
    bool thresholdReached = false;
    Ref<RoutineJob> waitForVoiceOverBeforeCompletingWorld;
};

}  // namespace Kelmo::Junior
