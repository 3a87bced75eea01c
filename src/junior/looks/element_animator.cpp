#include "junior/looks/element_animator.h"
#include "engine/objects/random.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior {

DESCRIBE(ElementAnimator, extends<Component>())

void ElementAnimator::OnCreated() {
    look = node->Get<ElementLook>();
    clips = node->stage.assets.Get<ElementClips>("element_clips");
    limbs.push_back({"all", look->Joint("all")});
    for (const LookRecord::Place& part : look->Record().parts) {
        const Ref<Node> joint = look->Joint(part.name);
        limbs.push_back(
            {part.name, joint, joint->position.y, part.name.starts_with("arm-") ? look->Record().armReach : 1});
    }
    CrossFade(idle, 0);
}

const ElementAnimator::NamedClip& ElementAnimator::Find(const std::string& clip) const {
    const auto found = clips->clips.find(clip == idle ? look->Record().idle : clip);
    if (found == clips->clips.end()) throw std::invalid_argument("there is no clip " + clip);
    return *found;
}

void ElementAnimator::CrossFade(const std::string& clip, float seconds, bool repeats) {
    const NamedClip& next = Find(clip);
    if (&next == current && next.second.loop) return;
    Enter(next, seconds);
    loops |= repeats;
    if (&next == &Find(idle)) time = Random::Between(0, next.second.seconds);  // so that not all blink together
}

void ElementAnimator::Play(const std::string& clip) {
    Enter(Find(clip), 0);
    Pose();
}

void ElementAnimator::Enter(const NamedClip& next, float fadeSeconds) {
    current = &next;
    loops = next.second.loop;
    time = 0;
    fade = fadeLeft = fadeSeconds;
    for (Limb& limb : limbs) limb.fadesFrom = limb.pose;
    tracks.clear();
    for (const ElementClip::Track& track : next.second.tracks)
        if (const auto limb = std::ranges::find(limbs, track.part, &Limb::name); limb != limbs.end())
            tracks.emplace_back(&*limb, &track);
    look->ShowFace(next.second.face);
}

void ElementAnimator::OnUpdate(float seconds) {
    const ElementClip& clip = current->second;
    const auto stepsTaken = [&] { return static_cast<int>(time / clip.seconds * clip.steps); };
    const int stepsBefore = stepsTaken();
    time += seconds * speed;
    fadeLeft = std::max(fadeLeft - seconds, 0.0f);
    if (stepsTaken() > stepsBefore) stepped();

    if (time >= clip.seconds && loops)
        time = std::fmod(time, clip.seconds);
    else if (time >= clip.seconds)
        CrossFade(idle, 0.2f);
    Pose();
}

void ElementAnimator::Pose() {
    const float old = fadeLeft > 0 ? fadeLeft / fade : 0;
    for (Limb& limb : limbs) {
        const PartPose& from = limb.fadesFrom;
        limb.pose = {from.turn * old, from.lift * old, from.stretch * old, from.height * old};
    }
    const float share = time / current->second.seconds;
    for (const auto& [limb, track] : tracks) limb->pose.*track->move += track->ValueAt(share) * (1 - old);

    for (const Limb& limb : limbs) {
        limb.joint->position.y = limb.restHeight + limb.pose.lift;
        limb.joint->rotation.z = limb.pose.turn * limb.reach;
        limb.joint->scale = {1 - limb.pose.stretch, 1 + limb.pose.stretch + limb.pose.height, 1};
    }
}

}  // namespace Kelmo::Junior
