#include "junior/reactions/world_reactions_api_controller.h"
#include "core/utilities/extensions.h"
#include "engine/time/recently.h"
#include "junior/cache/runtime_asset_controllers.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/world/camera_controller.h"
#include "junior/world/references.h"
#include "junior/world/world_reference_controller.h"

#include <ranges>

namespace Kelmo::Junior {

static bool Carries(const ElementBehaviourManager& element, std::optional<int> referenceId) {
    if (!referenceId) return true;
    const Ref<IReference> reference = element.node->Get<IReference>();
    return reference && reference->ReferenceID() == *referenceId;
}

static bool IsSourceOf(const ReactionModel& reaction, const ElementBehaviourManager& element) {
    return !reaction.source_element_id || element.Model().IsRelatedToOrIs(*reaction.source_element_id);
}

static bool IsTask(const ReactionModel& reaction) {
    return std::ranges::count(reaction.reaction_outputs, EAudioPriorityType::Objective, &ReactionOutputModel::type) > 0;
}

static bool IsSaidOnce(const ReactionModel& reaction) {
    return std::ranges::count(reaction.reaction_outputs, RepeatModes::once, &ReactionOutputModel::RepeatMode) > 0;
}

// Whoever plays with an old thing again still has the newest task.
static bool IsOlder(const ReactionOutputModel& line, const ReactionOutputModel& task) {
    return line.place > 0 && line.place < task.place;
}

static bool IsDue(const ReactionOutputModel& output) {
    if (output.RepeatMode() != RepeatModes::once && output.cooldown_seconds &&
        HappenedWithin(std::chrono::seconds(*output.cooldown_seconds), output.LastCalled))
        return false;
    return output.chance.value_or(1) >= 1 || Random::Between(0, 1) <= *output.chance;
}

void WorldReactionsAPIController::OnLoaded() {
    Use<ElementMapperController>().OnElementRegistered.Add(
        *this, [this](ElementBehaviourManager& element) { HandleNewElementCreated(element); });
}

// ---- loading ----

void WorldReactionsAPIController::FetchReactions(const Ref<Href>& link, std::function<void()> callback) {
    if (!link || link->href.empty()) {
        Log().Warning("Reactions href not available.");
        return callback();
    }
    Use<WebRequestController>().Get<ReactionsModel>(
        Use<URLConfigController>().UrlOf(*link),
        [this, callback](const Ref<ReactionsModel>& model) { Start(DownloadAudio(model, callback)); },
        [callback](const std::string& error) {
            callback();
            Log().Error("Failed to fetch reactions: {0}", error);
        });
}

Routine WorldReactionsAPIController::DownloadAudio(Ref<ReactionsModel> model, std::function<void()> callback) {
    const auto missing = std::make_shared<int>(0);
    for (const Ref<ReactionModel>& reaction : model->data)
        for (const Output& output : reaction->reaction_outputs) {
            if (output->audio_url.empty()) continue;
            ++*missing;
            Use<RuntimeAudioController>().Load(output->audio_url, [output, missing](const Ref<AudioClip>& clip) {
                --*missing;
                output->audio_clip = clip;
                if (!clip) Log().Error("[Reactions] Failed to load audio: {0}", output->audio_url);
            });
        }
    if (*missing > 0) co_await Until([&missing] { return *missing == 0; });
    SetActiveReactions(model);
    callback();
}

void WorldReactionsAPIController::SetActiveReactions(const Ref<ReactionsModel>& model) {
    activeHandlers.clear();
    postponed.clear();
    playedEarlier.clear();
    hasResumedTask = false;
    reactionsModel = model;
    if (!model) return;
    int place = 0;
    for (const Ref<ReactionModel>& reaction : model->data) {
        if (!reaction->source_element_id) continue;
        for (const auto& element : Use<ElementMapperController>().GetActiveElementsWithID(*reaction->source_element_id))
            RegisterReactionListener(*element, reaction);
        Recognise(reaction);
        if (worldIntro) ++place;  // with which the story begins
        for (const Output& output : reaction->reaction_outputs) output->place = place;
    }
}

void WorldReactionsAPIController::Recognise(const Ref<ReactionModel>& reaction) {
    const auto is = [&](EElementId source, EBehaviourId behaviour) {
        return reaction->source_element_id == source && reaction->behaviour_id == behaviour;
    };
    if (is(EElementId::World, EBehaviourId::WorldOpened)) worldIntro = reaction;
    if (is(EElementId::Mivo, EBehaviourId::MivoEvolve)) mivoEvolve = reaction;
    if (!is(EElementId::World, EBehaviourId::WorldCompleted)) return;
    worldCompleted = reaction;
    for (const Output& output : reaction->reaction_outputs) {
        output->type = EAudioPriorityType::Overrule;
        output->asked_element_ids = {EElementId::Portal};
    }
}

void WorldReactionsAPIController::ResetReactions() {
    SetActiveReactions(nullptr);
    worldIntro = worldCompleted = mivoEvolve = nullptr;
    objectiveReactionOutputModel = nullptr;
}

// ---- listening ----

void WorldReactionsAPIController::RegisterReactionListener(ElementBehaviourManager& element,
                                                           const Ref<ReactionModel>& reaction) {
    if (!reaction->behaviour_id || reaction->reaction_outputs.empty()) return;
    const Weak<ElementBehaviour> awaited = element.GetBehaviourById(*reaction->behaviour_id);
    if (!awaited.Get()) return;

    std::vector<Ref<Listener>>& listeners = activeHandlers[reaction.Get()];
    std::erase_if(listeners, [&](const Ref<Listener>& old) {  // an element registers each time it is switched on
        return !old->element.Get() || old->element.Refers(element);
    });
    Listener& listener = *listeners.emplace_back(Make<Listener>());
    listener.element = Ref<ElementBehaviourManager>(element);
    auto& event = reaction->Timing() == ETiming::on_end ? element.OnAnyBehaviourCompleted : element.OnBehaviourStarted;
    event.Add(listener, [this, reaction, awaited](ElementBehaviour& behaviour) {
        if (awaited.Refers(behaviour)) OnBehaviour(reaction, behaviour);
    });
}

void WorldReactionsAPIController::OnBehaviour(const Ref<ReactionModel>& reaction, ElementBehaviour& behaviour) {
    if (reaction->target_element_id) {
        const auto* const targeted = dynamic_cast<const ITargetedBehaviour*>(&behaviour);
        if (!targeted) return Log().Info("{0} is not ITargetedBehaviour", behaviour.Class().name);
        const Ref<ElementBehaviourManager> target = targeted->Target();
        if (!target || !target->Model().IsRelatedToOrIs(*reaction->target_element_id)) return;
        if (!Carries(*target, reaction->target_element_reference_id)) return;
        reaction->TargetManager = target;
    }
    HandleReaction(reaction);
}

void WorldReactionsAPIController::HandleNewElementCreated(ElementBehaviourManager& element) {
    if (!reactionsModel) return;
    for (const Ref<ReactionModel>& reaction : reactionsModel->data)
        if (IsSourceOf(*reaction, element)) RegisterReactionListener(element, reaction);
    if (WorldReactionsOnElementCreatedDisabled) return;
    if (std::ranges::count(justSpawned, Ref<ElementBehaviourManager>(element))) return;
    justSpawned.push_back(element);
    Start(HandleSpawn(element));
}

// A sign, a door or a creature tells what to do with it, but not to a child that comes back and has done that.
bool WorldReactionsAPIController::IsBackToOldTasks() const {
    const bool hasJustOpened = stage.clock.frame <= openingFrame + framesToOpen;
    return hasJustOpened && (hasResumedTask || IsNewestAreaCompleted());
}

bool WorldReactionsAPIController::IsNewestAreaCompleted() const {
    const Ref<PlacedAreas> board = Use<WorldReferenceController>().AreaManager;
    const Ref<AreaModel> newest = board ? board->GetLatestUnlockedArea() : nullptr;
    return newest && newest->Unlocked() && newest->IsCompleted();
}

// By the next frame the element has been given its reference.
Routine WorldReactionsAPIController::HandleSpawn(Ref<ElementBehaviourManager> element) {
    const Ref<ReactionsModel> model = reactionsModel;
    co_await NextFrame();
    std::erase(justSpawned, element);
    if (IsBackToOldTasks()) co_return;
    for (const Ref<ReactionModel>& reaction : model->data)
        if (element && model == reactionsModel && reaction->behaviour_id == EBehaviourId::Spawn &&
            IsSourceOf(*reaction, *element) && Carries(*element, reaction->source_element_reference_id))
            HandleReaction(reaction);
}

// ---- playing ----

void WorldReactionsAPIController::HandleWorldIntro() {
    openingFrame = stage.clock.frame;
    Start(PlayIntro(worldIntro));
}

// The scene comes at the end of this frame, and learns in its first one whether the intro has been heard before. What
// the child is to do there may be two lands away from where it has left.
Routine WorldReactionsAPIController::PlayIntro(Ref<ReactionModel> intro) {
    constexpr float untilTheVeilHasLifted = 1.5f;
    co_await Frames(framesToOpen);
    if (intro != worldIntro) co_return;
    HandleReaction(intro);
    co_await Seconds(untilTheVeilHasLifted);
    const bool isBusy = Use<CameraController>().GetCurrentCameraMode() != CameraModes::PlayMode;  // building already
    if (intro == worldIntro && objectiveReactionOutputModel && !isBusy) ShowWhatIsMeant(*objectiveReactionOutputModel);
}

void WorldReactionsAPIController::HandleWorldCompletedReaction() { HandleReaction(worldCompleted); }

void WorldReactionsAPIController::HandleMivoEvolveReaction() { HandleReaction(mivoEvolve); }

void WorldReactionsAPIController::HandleReaction(const Ref<ReactionModel>& reaction) {
    if (!reaction) return;
    if (Use<ElementMapperController>().IsWorldCovered() || CutsIn(*reaction)) return Postpone(reaction);
    std::vector<Output>& outputs = reaction->reaction_outputs;
    const auto found = std::ranges::find_if(outputs, [this](const Output& one) { return IsDue(*one) && TryPlay(one); });
    if (found == outputs.end()) return;

    const Output chosen = *found;
    if (chosen->RepeatMode() == RepeatModes::once) {
        outputs.erase(found);
        OnOnceReactionPlayed(chosen);
    } else {
        chosen->LastCalled = Now();
    }
    OnOutputPlayed(chosen, reaction->TargetManager.Lock());
    if (outputs.empty()) activeHandlers.erase(reaction.Get());
}

// Of several tasks in one moment, as when a child comes back, the last one is meant.
bool WorldReactionsAPIController::CutsIn(const ReactionModel& reaction) const {
    if (!IsTask(reaction)) return false;
    if (!postponed.empty()) return postponed.front().Get() != &reaction;
    const bool isSmallTalk = Use<AudioController>().CanInterrupt(EAudioPriorityType::Standard);
    return !isSmallTalk && !HasJustSpoken();
}

bool WorldReactionsAPIController::HasJustSpoken() const {
    constexpr double aMoment = 0.2;
    return stage.clock.game - lastLineAt <= aMoment;
}

// Small talk is dropped: by then, nobody would know what it is about.
void WorldReactionsAPIController::Postpone(const Ref<ReactionModel>& reaction) {
    const bool matters = IsTask(*reaction) || IsSaidOnce(*reaction) || reaction == worldCompleted;
    if (!matters || std::ranges::count(postponed, reaction)) return;
    const auto isOutdated = [&](const Ref<ReactionModel>& one) {
        return IsOutdatedByANewTask(*one) &&
               !IsOlder(*reaction->reaction_outputs.front(), *one->reaction_outputs.front());
    };
    if (IsTask(*reaction)) std::erase_if(postponed, isOutdated);
    postponed.push_back(reaction);
    if (!catchingUp) catchingUp = Start(PlayPostponed());
}

// What is said only once may bring a game, and nobody but Mivo tells how a world grows.
bool WorldReactionsAPIController::IsOutdatedByANewTask(const ReactionModel& reaction) const {
    return IsTask(reaction) && !IsSaidOnce(reaction) && mivoEvolve.Get() != &reaction;
}

Routine WorldReactionsAPIController::PlayPostponed() {
    while (!postponed.empty()) {
        while (Use<ElementMapperController>().IsWorldCovered() || Use<AudioController>().IsVoiceLinePlaying())
            co_await Seconds(0.1f);
        if (postponed.empty()) break;  // the child has left that world
        const Ref<ReactionModel> next = postponed.front();
        HandleReaction(next);
        std::erase(postponed, next);
    }
}

bool WorldReactionsAPIController::TryPlay(const Output& output) {
    AudioController& audio = Use<AudioController>();
    if (!output->audio_clip) {
        audio.ClearAudioPriority();
        return true;
    }
    if (!audio.CanInterrupt(output->type)) {
        Log().Info("[Reactions] Audio clip of higher priority already playing, skipping: {0}", output->audio_url);
        return false;
    }
    audio.PlayVoice(nullptr, output->audio_clip, nullptr, output->type);
    if (output->type != EAudioPriorityType::Parallel) {
        if (lastLine && HasJustSpoken()) lastLine->LastCalled = {};  // nobody has heard that one, so it is due again
        lastLine = output;
    }
    lastLineAt = stage.clock.game;
    const bool isOld = objectiveReactionOutputModel && IsOlder(*output, *objectiveReactionOutputModel);
    if (output->type >= EAudioPriorityType::Objective && !isOld) SetLatestObjective(output);  // the end leads home
    return true;
}

// Where there is no task, as in the cinema or once all is done, he tells again where the child is.
void WorldReactionsAPIController::ReplayLatestObjective() {
    const Output& objective = objectiveReactionOutputModel;
    AudioController& audio = Use<AudioController>();
    if (!audio.CanInterrupt(EAudioPriorityType::Standard)) return;
    if (!objective) return HandleReaction(Use<WorldReferenceController>().isWorldCompleted ? worldCompleted : worldIntro);
    audio.PlayVoice(nullptr, objective->audio_clip, nullptr, objective->type);
    ShowWhatIsMeant(*objective);
}

// Whoever asks again may not know where that is. Of several things of a kind, the newest is the one.
void WorldReactionsAPIController::ShowWhatIsMeant(const ReactionOutputModel& task) const {
    constexpr float toBeRecognised = 0.7f;
    std::vector<EElementId> meant = task.asked_element_ids;
    if (task.HasGame() && !task.is_done) meant.push_back(EElementId::GameSphere);
    if (task.HasVideo() && !task.is_done) meant.push_back(EElementId::VideoSphere);
    for (const EElementId id : meant) {
        const auto all = Use<ElementMapperController>().GetActiveElementsWithID(id);
        if (all.empty() || IsInSight(*all.back(), toBeRecognised)) continue;
        return Use<CameraController>().RequestCameraToFocusOnElementMode(*all.back()->node);
    }
}

// ---- coming back ----

// The child goes on where it has stopped: reactions are in the order of the world's story, and the last task whose
// thing is there is the one to do. A sign speaks for itself.
void WorldReactionsAPIController::ResumeTask() {
    if (!reactionsModel || IsNewestAreaCompleted()) return;
    for (const Ref<ReactionModel>& reaction : reactionsModel->data | std::views::reverse) {
        const Output task = TaskLeftBy(*reaction);
        if (!task) continue;
        if (reaction->source_element_id == EElementId::Signpost) return;
        hasResumedTask = true;
        SetLatestObjective(task);
        TryPlay(task);
        return OnTaskResumed();
    }
}

// Null where there is none, or where it is done.
WorldReactionsAPIController::Output WorldReactionsAPIController::TaskLeftBy(const ReactionModel& reaction) const {
    const Output played = GetValueOrDefault(playedEarlier, &reaction);
    const bool isAboutAThing = reaction.behaviour_id == EBehaviourId::Spawn && !reaction.reaction_outputs.empty();
    const Output task = played || !isAboutAThing ? played : reaction.reaction_outputs.front();
    if (!task || task->type != EAudioPriorityType::Objective) return {};
    const bool hasGivenSphere = played && (played->HasGame() || played->HasVideo());
    return (hasGivenSphere ? !played->is_done : IsSourceThere(reaction)) ? task : nullptr;
}

// What somebody wears cannot be taken off, and so there is nothing more to do with it.
bool WorldReactionsAPIController::IsSourceThere(const ReactionModel& reaction) const {
    return std::ranges::any_of(Use<ElementMapperController>().AllActiveElements(), [&](const auto& element) {
        return !element->IsAttached() && IsSourceOf(reaction, *element) &&
               Carries(*element, reaction.source_element_reference_id);
    });
}

// The addresses in what was saved may be old: those of today take their place.
void WorldReactionsAPIController::RemoveOnceReactions(const Output& played) {
    if (!reactionsModel || !played->id) return;
    for (const Ref<ReactionModel>& reaction : reactionsModel->data) {
        const auto isIt = [&](const Output& output) { return output->id == played->id; };
        const auto found = std::ranges::find_if(reaction->reaction_outputs, isIt);
        if (found == reaction->reaction_outputs.end()) continue;
        played->video_data = (*found)->video_data;
        played->learning_experience_data = (*found)->learning_experience_data;
        played->audio_clip = (*found)->audio_clip;
        played->asked_element_ids = (*found)->asked_element_ids;
        played->place = (*found)->place;
        playedEarlier[reaction.Get()] = played;
        if (std::erase_if(reaction->reaction_outputs, isIt) > 1)
            Log().Error("[Reactions] Multiple ReactionOutputModels with id {0} found in one ReactionModel. "
                        "This should not happen.", *played->id);
        const auto listeners = activeHandlers.extract(reaction.Get());
        if (listeners && listeners.mapped().back()->element.Get())
            OnOutputRestored(played, listeners.mapped().back()->element.Lock());
    }
}

}  // namespace Kelmo::Junior
