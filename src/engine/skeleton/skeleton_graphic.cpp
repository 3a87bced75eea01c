/*
 * Moves the current playback on, tells of events, finished rounds and ends, and brings in waiting
 * playbacks when they are due. The pose then follows from the current playback, and drawing turns
 * the placed bones and visible slots into textured rectangles. Listeners may change the queue
 * during any call, so the playing loops hold a reference to their playback and compare it with the
 * current one after telling.
 */
#include "engine/skeleton/skeleton_graphic.h"
#include "engine/scene/setting.h"

namespace Engine {

DESCRIBE(SkeletonGraphic, extends<Graphic>(),
    property<&T::asset, &T::initialSkin, &T::startingAnimation, &T::startingLoops, &T::timeScale, &T::showsParts>())

// ---- the skeleton ----

void SkeletonGraphic::Initialize() {
    waiting.clear();
    // Taken out before anything is rebuilt, so that setting the starting animation ends nothing,
    // and told of its end last, when listeners already find the new skeleton.
    const Ref<Playback> last = std::exchange(current, nullptr);
    posed.reset();
    shown = asset;
    if (shown) {
        posed.emplace(shown->data);
        posed->SetSkin(initialSkin);
        posed->scale = Vec2{1, 1} * (shown->scale / SkeletonAsset::usualScale);
    }
    if (!startingAnimation.empty()) SetAnimation(startingAnimation, startingLoops ? Plays::InALoop : Plays::Once);
    ShowPose();
    rebuilt();
    if (last) End(*last);
}

const Skeleton::Bone* SkeletonGraphic::FindBone(std::string_view name) const {
    const std::optional<std::size_t> index = posed ? posed->data.FindBone(name) : std::nullopt;
    return index ? &posed->bones[*index] : nullptr;
}

const SkeletonAnimation* SkeletonGraphic::FindAnimation(std::string_view name) const {
    return posed ? posed->data.FindAnimation(name) : nullptr;
}

float SkeletonGraphic::SecondsOf(std::string_view name) const {
    const SkeletonAnimation* const animation = FindAnimation(name);
    return animation ? animation->seconds : 0;
}

std::string SkeletonGraphic::InWords() const {
    if (!shown) return {};
    return current ? shown->name + " " + current->name : shown->name;
}

// ---- the queue ----

Ref<Playback> SkeletonGraphic::MakePlayback(const std::string& name, Plays plays) const {
    constexpr float shortestLoop = 0.01f;  // shorter ones would complete without end
    const auto playback = Make<Playback>();
    playback->name = name;
    playback->asset = shown;
    playback->animation = FindAnimation(name);
    playback->length = SecondsOf(name);
    // A missing animation has length 0, so it plays once even when a loop is asked for, and then
    // makes way for the next.
    playback->loops = plays == Plays::InALoop && playback->length >= shortestLoop;
    return playback;
}

Playback& SkeletonGraphic::SetAnimation(const std::string& name, Plays plays) {
    Replace(nullptr);
    waiting.clear();  // also what those have asked for who heard of the end
    current = MakePlayback(name, plays);
    return *current;
}

Playback& SkeletonGraphic::AddAnimation(const std::string& name, Plays plays, float delay) {
    if (!current && delay <= 0) return SetAnimation(name, plays);
    // With nothing playing, a nameless playback of length 0 counts the seconds of the delay and is
    // what the new one starts after.
    if (!current) current = Make<Playback>();
    const Playback& last = waiting.empty() ? *current : *waiting.back();
    const Ref<Playback> next = MakePlayback(name, plays);
    // Counted from the beginning of the last one: a loop of 2 s in its fourth round gives 6 + 2 =
    // 8. One that still waits has no rounds behind it, so its length alone counts.
    next->start = delay > 0 ? delay : last.RoundStart() + last.length;
    waiting.push_back(next);
    return *next;
}

void SkeletonGraphic::SetToSetupPose() {
    waiting.clear();
    if (posed) posed->SetToSetupPose();
    Replace(nullptr);
    ShowPose();
}

void SkeletonGraphic::Replace(Ref<Playback> next) {
    // The next one is in place before the end is told, so a listener that sets an animation
    // replaces the next one, not the last.
    if (const Ref<Playback> last = std::exchange(current, std::move(next))) End(*last);
}

void SkeletonGraphic::End(const Playback& playback) const {
    if (playback.IsPause()) return;
    playback.ended();
    ended(playback);
}

// ---- playing: each listener may set another animation ----

void SkeletonGraphic::Update(float seconds) {
    PlayOn(seconds);
    ShowPose();
}

// Splits the time where playbacks change. If a playback of 1 s stands at 0.5 and 2 s pass, the
// goal is 2.5; it is played to 1, and the next one gets the remaining 1.5 s.
void SkeletonGraphic::PlayOn(double seconds) {
    while (const Ref<Playback> playback = current) {
        const double goal = playback->seconds + seconds;
        const bool isNextDue = !waiting.empty() && waiting.front()->start <= goal + aHair;
        // The maximum keeps time from running backwards when the start of the next one has already
        // passed, as when it is added after the last one is over.
        PlayTo(playback, isNextDue ? std::max(playback->seconds, waiting.front()->start) : goal);
        // A listener has put something else in its place, which begins with the next update; the
        // rest of this time is dropped.
        if (current != playback) return;
        if (!playback->animation && waiting.empty()) return Replace(nullptr);
        if (!isNextDue) return;
        seconds = std::max(0.0, goal - playback->seconds);
        Ref<Playback> next = std::move(waiting.front());
        waiting.pop_front();
        Replace(std::move(next));
    }
}

// Sets the time at once, then catches up round by round: a loop of 2 s that goes from 1 to 5
// completes twice and stands 1 s into its third round. The events of a round come before its
// completion.
void SkeletonGraphic::PlayTo(const Ref<Playback>& playback, double seconds) {
    playback->seconds = seconds;
    while (current == playback && !playback->IsOver()) {
        FireEvents(playback);
        if (current != playback || playback->IsOver()) return;
        if (playback->seconds + aHair < playback->RoundStart() + playback->length) return;
        // Counted before anyone is told, so that listeners see the round as complete, and a
        // playback that plays once is over.
        ++playback->rounds;
        playback->nextEvent = 0;
        if (playback->IsPause()) return;
        playback->completed();
        completed(*playback);
    }
}

void SkeletonGraphic::FireEvents(const Ref<Playback>& playback) {
    if (!playback->animation) return;
    const auto& events = playback->animation->events;
    while (current == playback && !playback->IsOver() && playback->nextEvent < events.size()) {
        const auto& [time, event] = events[playback->nextEvent];
        if (playback->seconds + aHair < playback->RoundStart() + time) return;
        // Moved on before the listeners hear, so that an update from within one of them does not
        // fire the same event again.
        ++playback->nextEvent;
        playback->fired(event);
        fired(event);
    }
}

void SkeletonGraphic::ShowPose() {
    if (!posed) return;
    if (current && current->animation) posed->Pose(*current->animation, current->TimeInRound());
    // Comes after the animation has set the bones and before they are placed, so that changes by
    // listeners are neither overwritten nor left out. Without a current animation, the last pose
    // stays.
    animated(*posed);
    posed->PlaceBones();
}

// ---- drawing ----

static void AddAttachments(Mesh& mesh, const Skeleton& skeleton, Color tint) {
    for (std::size_t i = 0; i < skeleton.slots.size(); ++i) {
        const SkeletonData::Attachment* const attachment = skeleton.ShownIn(skeleton.slots[i]);
        const Color own = skeleton.slots[i].color;
        if (!attachment || own.a == 0) continue;
        const std::size_t first = mesh.size();
        AddRectangle(mesh, attachment->place, attachment->uv,
                     Color{own.r * tint.r, own.g * tint.g, own.b * tint.b, own.a * tint.a});
        const Transform& toSkeleton = skeleton.bones[skeleton.data.slots[i].bone].toSkeleton;
        // Moves only the corners just added from the space of their bone to that of the skeleton;
        // those of earlier slots have been moved already.
        for (Vertex& vertex : std::span(mesh).subspan(first)) vertex.position = toSkeleton * vertex.position;
    }
}

void SkeletonGraphic::Draw(Painter& painter) {
    if (!posed || !showsParts) return;
    // At less than half their size, the regions of the picture would bleed into each other.
    const float scale = painter.PixelsPerUnit(node->toStage) * std::abs(posed->scale.y) > 0.625f ? 1 : 0.5f;
    // The choice of scale takes the absolute height because a flipped skeleton has a negative one.
    // At 0.5 pixels per unit and a height of 1, the picture is asked for at half size.
    const Sprites::Pixels pixels = node->stage.Shared<Sprites>().PixelsOf(*shown->picture, scale, false);
    if (!pixels.texture) return;
    quads.clear();
    AddAttachments(quads, *posed, color);
    DrawMesh(painter, quads, {.texture = pixels.texture, .area = pixels.area}, true);
}

}  // namespace Engine
