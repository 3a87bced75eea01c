// Makes a world talk back: listens to the behaviours that its reactions name, and plays one output each time. Behind a
// game, a film or the settings it is silent, and a new task does not cut in: what the child has to know comes
// afterwards.
#pragma once

#include "junior/client/reaction_model.h"
#include "junior/elements/element_mapper_controller.h"

#include <deque>

namespace Kelmo::Junior {

class WorldReactionsAPIController : public Service {
public:
    using Service::Service;
    using Output = Ref<ReactionOutputModel>;

    // Calls back once their lines are there and they are armed, and also when there are none to be had.
    void FetchReactions(const Ref<Href>& reactions_href, std::function<void()> callback);
    void SetActiveReactions(const Ref<ReactionsModel>&);
    void ResetReactions();

    void HandleWorldIntro();  // once the new scene has taken up the child's saved world
    void HandleWorldCompletedReaction();
    void HandleMivoEvolveReaction();
    void HandleReaction(const Ref<ReactionModel>&);

    void ReplayLatestObjective();  // and looks at what it asks for, if that is out of sight
    void SetLatestObjective(const Output& output) { objectiveReactionOutputModel = output; }

    void RemoveOnceReactions(const Output& played);  // in an earlier visit
    void ResumeTask();                               // once all is back that the visit has left
    Event<> OnTaskResumed;                           // which was not to build

    bool WorldReactionsOnElementCreatedDisabled = false;
    Event<const Output&> OnOnceReactionPlayed;

    // For whoever hands out spheres: with the target of the behaviour, which may be null, and with the element beside
    // which what an earlier visit has brought comes back.
    Event<const Output&, const Ref<ElementBehaviourManager>&> OnOutputPlayed, OnOutputRestored;

private:
    // It hears its element for as long as it is kept.
    struct Listener : RefTarget {
        Weak<ElementBehaviourManager> element;
    };

    static constexpr int framesToOpen = 3;

    void OnLoaded() override;
    Routine DownloadAudio(Ref<ReactionsModel>, std::function<void()> callback);
    void Recognise(const Ref<ReactionModel>&);
    void RegisterReactionListener(ElementBehaviourManager&, const Ref<ReactionModel>&);
    void OnBehaviour(const Ref<ReactionModel>&, ElementBehaviour&);
    void HandleNewElementCreated(ElementBehaviourManager&);
    Routine HandleSpawn(Ref<ElementBehaviourManager>);
    bool IsBackToOldTasks() const;
    bool IsNewestAreaCompleted() const;
    bool IsSourceThere(const ReactionModel&) const;
    Output TaskLeftBy(const ReactionModel&) const;
    Routine PlayIntro(Ref<ReactionModel>);
    bool CutsIn(const ReactionModel&) const;
    bool HasJustSpoken() const;
    bool IsOutdatedByANewTask(const ReactionModel&) const;
    void Postpone(const Ref<ReactionModel>&);
    Routine PlayPostponed();
    bool TryPlay(const Output&);
    void ShowWhatIsMeant(const ReactionOutputModel& task) const;

    Ref<ReactionsModel> reactionsModel;
    std::map<const ReactionModel*, std::vector<Ref<Listener>>> activeHandlers;
    std::vector<Ref<ElementBehaviourManager>> justSpawned;
    long openingFrame = 0;
    double lastLineAt = 0;
    Output lastLine;
    std::deque<Ref<ReactionModel>> postponed;
    Ref<RoutineJob> catchingUp;
    Ref<ReactionModel> worldIntro, worldCompleted, mivoEvolve;
    Output objectiveReactionOutputModel;
    std::map<const ReactionModel*, Output> playedEarlier;  // the once-only ones
    bool hasResumedTask = false;
};

}  // namespace Kelmo::Junior
