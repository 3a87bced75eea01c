/*
 * Makes elements from the catalogue's templates, finds places for them, and keeps the list of
 * those that are switched on. The ways of making meet in Instantiate, which needs the host node
 * that ElementHost sets when it is created. Elements call RegisterElement and UnregisterElement
 * themselves as they go on and off, and that is also when their behaviours' events are tied to the
 * mapper's own and released. Powers take a detour through the routine SpawnPower, which may wait
 * before it makes anything.
 */
#include "junior/elements/element_mapper_controller.h"
#include "engine/objects/random.h"
#include "junior/audio/audio_controller.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/element_assembly.h"
#include "junior/elements/hop_beside.h"
#include "junior/games/learning_game_controller.h"
#include "junior/video/video_player_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(ElementHost, extends<Component>())

void ElementHost::OnCreated() { Use<ElementMapperController>().host = *node; }

// ---- templates ----

void ElementMapperController::BuildLookup() {
    for (const ElementTemplate& entry : ElementCatalogue::Of(stage)->templates) {
        // A template without a model is logged and skipped, so one bad entry does not cost the
        // others. With two templates of the same id, emplace keeps the first.
        if (!entry.model)
            Log().Warning("The template {0} or its model is null", entry.name);
        else if (entry.model->id > EElementId::None)
            templateMap.emplace(entry.model->id, &entry);
    }
}

const ElementTemplate* ElementMapperController::GetTemplateByElementId(EElementId id) {
    // Built on the first question. As long as the catalogue yields nothing usable, the map stays
    // empty and is built again each time.
    if (templateMap.empty()) BuildLookup();
    const auto found = templateMap.find(id);
    return found == templateMap.end() ? nullptr : found->second;
}

// ---- making ----

static bool MeansAnywhere(Vec3 position) { return Dot(position, position) < 1e-10f; }

Ref<ElementBehaviourManager> ElementMapperController::Instantiate(const ElementTemplate* entry, Vec3 position) const {
    if (entry && host) return AssembleElement(*entry, *host, position);
    // When both are lacking, the template is the one named.
    Log().Error("Cannot create an element without {0}", entry ? "a world" : "a template");
    return {};
}

Ref<ElementBehaviourManager> ElementMapperController::CreateElementFromId(EElementId id, Vec3 position) {
    return CreateElement(GetTemplateByElementId(id), position);
}

Ref<ElementBehaviourManager> ElementMapperController::CreateElement(const ElementTemplate* entry, Vec3 spawnPosition,
                                                                    bool createdByArea) {
    // Zero means a squared length below 1e-10: {0.001, 0, 0} has 1e-6 and is taken as it is, while
    // the exact origin cannot be asked for.
    const Element element = Instantiate(entry, MeansAnywhere(spawnPosition) ? GetSpawnPosition() : spawnPosition);
    if (element) OnElementInstantiated(*element, createdByArea);
    return element;
}

Ref<ElementBehaviourManager> ElementMapperController::CreateElementAtElement(const ElementTemplate* entry,
                                                                             Vec3 sourceElementPosition,
                                                                             Vec3 position) {
    // Chosen before the element exists, so that it cannot take up room itself.
    if (MeansAnywhere(position)) position = GetSpawnPosition();
    const Element element = Instantiate(entry, sourceElementPosition);
    if (!element) return {};
    element->node->scale = {};
    // Assembly has already started its first behaviour, which would otherwise run on during the
    // hop.
    element->DisableElementInteractivity();
    // Growing and jumping run side by side, and the call comes after both. Only then can it be
    // tapped, and only where it has landed can ComeIntoSight judge whether something hides it.
    element->Animate()
        .Append(element->ScaleTo(1, 0.3f))
        .Join(JumpBy<&Node::LocalPosition, &Node::SetLocalPosition>(*element->node, position - sourceElementPosition,
                                                                    0.8f, 0.9f, 3, ease::Linear))
        .Call([&landed = *element] {
            landed.EnableElementInteractivity();
            ComeIntoSight(landed);
        });
    // Listeners get it at its source, before it has landed and with its input still off.
    OnElementInstantiated(*element, false);
    return element;
}

// Not beyond the window's edge, nor behind the backpack.
bool ElementMapperController::IsInReach(Vec3 ground) const {
    constexpr float margin = 60;
    const Ref<WorldCamera>& camera = Use<WorldReferenceController>().Camera;
    // Without a camera there is nothing to judge by, and any ground will do.
    if (!camera) return true;
    const Vec2 seen = camera->WorldToStage(ground);
    if (!stage.Root().Bounds().Without({margin, margin, margin, margin}).Contains(seen)) return false;
    // What is drawn on top there must be the ground itself; anything else would lie over the new
    // element.
    const Ref<Node> touched = stage.TopmostAt(seen);
    return !touched || touched->LayerInEffect() == Layer("Ground");
}

// As far from all others as there is room, not to stand in front of a door or of Mivo. Where nothing in the child's
// reach is free, another spot will do, and else a taken one; but never one in the water, as nobody could walk there.
Vec3 ElementMapperController::GetSpawnPosition() const {
    constexpr float rooms[] = {2.5f, 1.8f, 1.2f, 0.5f};
    constexpr int tries = 45;  // a grown island is crowded, and a block behind a tree is never found
    constexpr float above = 10;
    const Ref<Node>& character = Use<WorldReferenceController>().MainCharacter;
    // The result is then the origin, which Instantiate takes literally.
    if (!character) return {};

    // The character's own place, brought down to height 0, makes sure that `others` is never
    // empty, which others.back() at the end relies on.
    const Vec3 middle = character->StagePosition() * Vec3{1, 0, 1};
    std::vector<Vec3> inReach, others{middle};
    for (int i = 0; i < tries; ++i) {
        // With a spawnRange of 5 and the character at x 6.5, x falls between 1.5 and 11.5. The ray
        // runs from height 10 down to -10, and a try that meets no ground is dropped.
        const Vec3 way{Random::Between(-spawnRange, spawnRange), above, Random::Between(-spawnRange, spawnRange)};
        if (const auto ground = RaycastGround(*character, {middle + way, way::down}, 2 * above, GroundLayer()))
            (IsInReach(ground->point) ? inReach : others).push_back(ground->point);
    }
    // Reach goes before room: a spot in reach with 0.5 around it beats one out of reach with 2.5.
    // At most 46 spots are tested against 4 rooms, which makes 184 checks.
    for (const std::vector<Vec3>* const spots : {&inReach, &others})
        for (const float room : rooms)
            for (const Vec3 spot : *spots)
                if (!IsTakenByUpright(*character, spot, room, LayerMask::Of({"Elements"}))) return spot;
    return inReach.empty() ? others.back() : inReach.back();
}

// ---- powers ----

void ElementMapperController::TryCreatePower(const ElementTemplate* entry, Element sourceElement, Vec3 position,
                                             OnCreated onCompleted) {
    Start(SpawnPower({entry, sourceElement, position, std::move(onCompleted)}, true));
}

void ElementMapperController::ForceSpawnPower(const ElementTemplate* entry, Element sourceElement, Vec3 position,
                                              OnCreated onCompleted) {
    Start(SpawnPower({entry, sourceElement, position, std::move(onCompleted)}, false));
}

bool ElementMapperController::IsChildBusy() const {
    return Use<PowerSpawnController>().IsBlockingPowers() || Use<AudioController>().IsVoiceLinePlaying() ||
           IsWorldCovered();
}

bool ElementMapperController::IsWorldCovered() const {
    return Use<VideoPlayerController>().VideoIsPlaying() || Use<LearningGameController>().IsGamePlaying() ||
           Use<WorldReferenceController>().AreSettingsOpen();
}

Routine ElementMapperController::SpawnPower(PowerRequest request, bool waitsForQuiet) {
    // Remembers the world of the request, since host may name another one by the time the waiting
    // is over. It is checked again below, so that nothing is made for a world that is gone.
    const Ref<Node> world = host;
    // Even a forced power comes after the caller has finished its own work of this frame.
    co_await NextFrame();
    while (waitsForQuiet && world && IsChildBusy()) co_await Seconds(1);
    if (!world) co_return;

    // Without a source element the place is left to CreateElement, which looks for a free spot.
    const Element power =
        request.sourceElement
            ? CreateElementAtElement(request.elementToSpawn, request.sourceElement->Position(), request.position)
            : CreateElement(request.elementToSpawn);
    if (!power) co_return;
    if (request.onCompleted) request.onCompleted(*power);
    // The second such event for this element: the first came from RegisterElement, before
    // onCompleted had filled it. Listeners have to cope with both.
    OnElementRegistered(*power);
}

// ---- finding ----

std::vector<Ref<ElementBehaviourManager>> ElementMapperController::GetActiveElementsWithID(EElementId id) const {
    // A copy, which stays as it is when elements go on or off while the caller walks through it;
    // AllActiveElements gives the live list.
    std::vector<Element> found = allActiveElements;
    std::erase_if(found, [id](const Element& element) { return !element->Model().IsRelatedToOrIs(id); });
    return found;
}

Ref<ElementBehaviourManager> ElementMapperController::MainCharacterElement() const {
    const Ref<Node>& character = Use<WorldReferenceController>().MainCharacter;
    return character ? character->Get<ElementBehaviourManager>() : nullptr;
}

// The element's own manager listens first, so a completion is passed on after the start of what follows it.
void ElementMapperController::RegisterElement(ElementBehaviourManager& element) {
    // A second registration would add the listeners below again.
    if (std::ranges::count(allActiveElements, Element(element))) return;
    allActiveElements.push_back(element);
    OnElementRegistered(element);

    for (const Ref<ElementBehaviour>& behaviour : element.Behaviours()) {
        // Drags are passed on here, although the element's own manager does not log them.
        if (behaviour->Type == EBehaviourType::Idle || behaviour->behaviour_id == EBehaviourId::MoveOnTap) continue;
        // std::cref ties in the mapper's own event and not a copy, so whoever subscribes later is
        // reached as well.
        behaviour->OnStarted.Add(*this, std::cref(OnBehaviourStarted));
        behaviour->OnStopped.Add(*this, std::cref(OnBehaviourStopped));
        behaviour->OnCompleted.Add(*this, std::cref(OnBehaviourCompleted));
    }
}

void ElementMapperController::UnregisterElement(ElementBehaviourManager& element) {
    std::erase(allActiveElements, Element(element));
    // Needed for switching on again: the list no longer holds the element then, so RegisterElement
    // would add to listeners that had been left.
    for (const Ref<ElementBehaviour>& behaviour : element.Behaviours()) {
        behaviour->OnStarted.Remove(*this);
        behaviour->OnStopped.Remove(*this);
        behaviour->OnCompleted.Remove(*this);
    }
}

}  // namespace Kelmo::Junior
