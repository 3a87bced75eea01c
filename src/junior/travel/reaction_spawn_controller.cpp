#include "junior/travel/reaction_spawn_controller.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/hop_beside.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/video/video_player_controller.h"

namespace Kelmo::Junior {

void ReactionSpawnController::OnLoaded() {
    WorldReactionsAPIController& reactions = Use<WorldReactionsAPIController>();
    reactions.OnOutputPlayed.Add(*this, [this](const auto& output, const Target& target) {
        TrySpawnReactionOutput(output, target);
    });
    reactions.OnOutputRestored.Add(*this, [this](const auto& output, const Target& target) {
        ForceSpawnReactionOutput(output, target);
    });
    Use<ElementMapperController>().OnElementDestroyed.Add(
        *this, [this](const ElementBehaviourManager& element) { spheresBeside.erase(&element); });
}

static ElementMapperController::OnCreated GivesVideo(const ReactionOutputModel& output) {
    return [url = output.video_data->url](ElementBehaviourManager& sphere) {
        if (IVideoLoader* const loader = sphere.Model().As<IVideoLoader>()) loader->VideoUrl = url;
    };
}

static ElementMapperController::OnCreated GivesGame(const ReactionOutputModel& output,
                                                    Weak<ElementBehaviourManager> target) {
    return [game = output.learning_experience_data, target](ElementBehaviourManager& sphere) {
        ILearningExperienceData* const data = sphere.Model().As<ILearningExperienceData>();
        if (!data) return;
        data->ReactionModel = game->trigger_on_result ? game->trigger_on_result->reaction : nullptr;
        data->triggeredTargetManager = target;
        data->DataHref = game->data_href;
        data->feature_type = game->feature_type;
    };
}

// Grey once the child is done with it, also in later visits.
static ElementMapperController::OnCreated Remembers(const Ref<ReactionOutputModel>& output,
                                                    ElementMapperController::OnCreated fill) {
    return [output, fill = std::move(fill)](ElementBehaviourManager& sphere) {
        fill(sphere);
        if (output->is_done) sphere.Look().ShowState("done");
        sphere.OnAnyBehaviourCompleted.Add(*output, [&done = output->is_done](ElementBehaviour&) { done = true; });
    };
}

void ReactionSpawnController::TrySpawnReactionOutput(const Output& output, const Target& target) {
    output->is_done = false;  // it may bring another one each time
    ElementMapperController& elements = Use<ElementMapperController>();
    const auto spawn = [&](EElementId sphere, ElementMapperController::OnCreated fill) {
        elements.TryCreatePower(elements.GetTemplateByElementId(sphere), target, {},
                                Remembers(output, std::move(fill)));
    };
    if (output->HasVideo() && output->VideoPlayMode() == VideoPlayModes::Auto)
        Use<VideoPlayerController>().Play(output->video_data->url);
    else if (output->HasVideo())
        spawn(EElementId::VideoSphere, GivesVideo(*output));
    if (output->HasGame()) spawn(EElementId::GameSphere, GivesGame(*output, target));
}

// Beside its element, but the main character has yet to land: then any free spot will do.
void ReactionSpawnController::ForceSpawnReactionOutput(const Output& output, const Target& target) {
    ElementMapperController& elements = Use<ElementMapperController>();
    const bool hasPlace = target && target != elements.MainCharacterElement();
    const auto spawn = [&](EElementId sphere, ElementMapperController::OnCreated fill) {
        const Vec3 position = hasPlace ? NextPlaceBeside(*target) : Vec3();
        elements.ForceSpawnPower(elements.GetTemplateByElementId(sphere), target, position,
                                 Remembers(output, std::move(fill)));
    };
    if (output->HasVideo()) spawn(EElementId::VideoSphere, GivesVideo(*output));
    if (output->HasGame()) spawn(EElementId::GameSphere, GivesGame(*output, target));
}

// Each has a spot of its own, where land is, and leaves the element itself to be touched.
Vec3 ReactionSpawnController::NextPlaceBeside(const ElementBehaviourManager& element) {
    constexpr Vec3 spots[] = {{1.6f, 0, -0.3f}, {-1.6f, 0, -0.3f}, {0.9f, 0, -1.8f}, {-0.9f, 0, -1.8f}, {0, 0, 1.8f}};
    const Vec3 middle = PlaceInSight(element);
    std::size_t& next = spheresBeside[&element];
    while (next < std::size(spots)) {
        const Vec3 spot = middle + spots[next++];
        if (RaycastGround(*element.node, {spot + way::up, way::down}, 2, GroundLayer())) return spot;
    }
    return middle;
}

}  // namespace Kelmo::Junior
