#include "junior/world_behaviours/leaving_behaviours.h"
#include "core/utilities/extensions.h"
#include "junior/actions/move_action_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/client/reaction_model.h"
#include "junior/common/app_controller.h"
#include "junior/common/scene_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/games/learning_game_controller.h"
#include "junior/travel/world_api_controller.h"
#include "junior/video/fade_to_black_controller.h"
#include "junior/video/video_player_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(VisitedBehaviour, extends<ElementBehaviour>())
DESCRIBE(LoadWorldBehaviour, extends<VisitedBehaviour>(), json<&T::goThroughPortalAudioClip>())
DESCRIBE(PlayGameBehaviour, extends<VisitedBehaviour>())
DESCRIBE(PlayVideoBehaviour, extends<VisitedBehaviour>(), json<&T::inactiveVideoSprite>())

// A second visit while the first is being served would open a second game, or fetch the world twice.
bool VisitedBehaviour::IsNewVisit(const ElementBehaviourManager& interactor) const {
    return interactor.Model().IsRelatedToOrIs(EElementId::MainCharacter) && Element().CurrentBehaviour().Get() != this;
}

// ---- doors ----

void LoadWorldBehaviour::TriggerTargetInteracted(ElementBehaviourManager& interactor) {
    if (!IsNewVisit(interactor)) return;
    visitor = interactor;
    Request();
}

void LoadWorldBehaviour::StartBehaviour() {
    Use<AppController>().ToggleEventSystem(false);
    if (!pendingLoad) pendingLoad = Start(CheckLoadWorld());
}

Routine LoadWorldBehaviour::CheckLoadWorld() {
    co_await Seconds(2.2f);
    WorldReferenceController& world = Use<WorldReferenceController>();
    if (world.IsIn(EWorldType::home)) world.MostRecentEntryPortalPosition = visitor->Position();
    AnimateVisitor();
    co_await Until([this] { return !sequence; });
    co_await Use<AudioController>().WaitForSilence();
    LoadWorld();
}

void LoadWorldBehaviour::AnimateVisitor() {
    const Vec3 door = Element().Position();
    Element().PlaySound(goThroughPortalAudioClip);
    Use<MoveActionController>().Cancel(*visitor);
    sequence = Animate(EndsWhen::SwitchedOff)
                   .Delay(0.4f)
                   .Append(visitor->MoveTo(door + way::up * 5, 1, ease::OutQuad))
                   .Join(By<&Node::rotation, &Vec3::y>(*visitor->node, 720, 1))
                   .Append(visitor->MoveTo(door + way::up, 0.8f, ease::InQuad))
                   .Join(visitor->ScaleTo(0, 0.8f, ease::InQuad))
                   .Join([this] { Use<FadeToBlackController>().FadeToBlack(); });
}

void LoadWorldBehaviour::LoadWorld() {
    pendingLoad = nullptr;
    Completed(Succeeded);
    Use<AppController>().ToggleEventSystem(true);
    const IWorldLoader* const loader = Element().Model().As<IWorldLoader>();
    if (loader && loader->next_world_href) return Use<WorldApiController>().FetchWorld(loader->next_world_href);
    Log().Error("LoadWorldBehaviour: Model is not IWorldLoader");
    Use<SceneController>().LoadKelmoJunior();
}

void LoadWorldBehaviour::OnBehaviourStopped() {
    Use<AppController>().ToggleEventSystem(true);
    SafeKill(sequence);
}

// The load is abandoned with it.
void LoadWorldBehaviour::OnDisabled() {
    if (pendingLoad) Completed(Interrupted);
}

// ---- games ----

void PlayGameBehaviour::RequestGame(ElementBehaviourManager& interactor) {
    if (IsNewVisit(interactor)) Request();
}

void PlayGameBehaviour::StartBehaviour() {
    if (!Sphere()) {
        Log().Error("Model is not a Game Sphere model");
        return Completed(Interrupted);
    }
    Use<AppController>().ToggleEventSystem(false);
    hasGameBegun = false;
    LearningGameController& games = Use<LearningGameController>();
    games.OnStartGame.Add(*this, [this] { hasGameBegun = true; });
    games.OnExitGame.Add(*this, [this](bool success) { CompleteBehaviour(success); });
    Use<FadeToBlackController>().FadeToBlack(Then(&PlayGameBehaviour::FadeCompleted));
}

void PlayGameBehaviour::FadeCompleted() {
    Use<LearningGameController>().StartLearningGame(Sphere()->feature_type, Sphere()->DataHref);
}

// A game that could not be fetched earns nothing, and the sphere stays for another try.
void PlayGameBehaviour::CompleteBehaviour(bool success) {
    Use<LearningGameController>().OnStartGame.Remove(*this);
    Use<LearningGameController>().OnExitGame.Remove(*this);
    Use<FadeToBlackController>().FadeOut();
    if (!hasGameBegun) {
        Completed(Interrupted);
        return Use<VoiceLines>().SayNotNow();
    }
    Completed(success ? Succeeded : UserCancelled);
    Element().Look().ShowState("done");
    CreateReward();
}

void PlayGameBehaviour::CreateReward() const {
    const Ref<ReactionModel>& reaction = Sphere()->ReactionModel;
    if (!reaction || !reaction->target_element_id) return;
    Vec3 place;
    if (const Ref<ElementBehaviourManager> source = Sphere()->triggeredTargetManager.Lock())
        place = Use<MoveActionController>().LastPointOnGround(PlaceInSight(*source), PlaceInSight(*source) + way::back);
    const auto reward = Use<ElementMapperController>().CreateElementFromId(*reaction->target_element_id, place);
    if (reward) ComeIntoSight(*reward);
}

// ---- films ----

void PlayVideoBehaviour::RequestVideo(ElementBehaviourManager& interactor) {
    if (IsNewVisit(interactor)) Request();
}

void PlayVideoBehaviour::StartBehaviour() {
    const IVideoLoader* const loader = Element().Model().As<IVideoLoader>();
    if (!loader) {
        Log().Error("no video loader");
        return Completed(Interrupted);
    }
    if (loader->VideoUrl.empty()) {
        Log().Error("video url null or empty");
        return Completed(UserCancelled);
    }
    VideoPlayerController& player = Use<VideoPlayerController>();
    player.OnVideoClosed.Add(*this, [this](bool watched) { OnVideoClosed(watched); });
    player.Play(loader->VideoUrl);
}

void PlayVideoBehaviour::OnVideoClosed(bool watched) {
    Use<VideoPlayerController>().OnVideoClosed.Remove(*this);
    Completed(watched ? Succeeded : UserCancelled);
    Element().Look().Show(inactiveVideoSprite);
}

}  // namespace Kelmo::Junior
