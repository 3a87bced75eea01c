#include "engine/models/figure.h"
#include "engine/scene/setting.h"

#include <bit>

namespace Engine {

DESCRIBE(Figure, extends<MeshRenderer>(), property<&T::model, &T::clips>())

void Figure::Prepare() {
    if (model) SetModel(model, clips);
}

void Figure::SetModel(ModelHandle shown, ModelHandle moves) {
    model = std::move(shown);
    clips = moves ? std::move(moves) : model;
    submeshes.clear();
    for (const Model3D::Part& part : model->parts)
        if (part.isSkinned) submeshes.insert(submeshes.end(), part.submeshes.begin(), part.submeshes.end());
    pose.resize(model->parts.size());
    poseBefore.resize(model->parts.size());
    places.resize(model->parts.size());
    joints.resize(model->joints.size());
    clip = nullptr;
    faded = 1;
    isDirty = true;
}

// Clips play on the spot, and reach no further than this from the model at rest.
Bounds3 Figure::OwnBounds() const {
    const Bounds3 atRest = MeshRenderer::OwnBounds();
    if (atRest.IsEmpty()) return {};
    const Vec3 reach = Vec3{1, 1, 1} * (atRest.Size().Length() / 2);
    return {atRest.min - reach, atRest.max + reach};
}

// ---- clips ----

float Figure::Play(std::string_view name, float fade) {
    const ModelClip* const next = model ? clips->FindClip(name) : nullptr;
    if (!next) return 0;
    UpdatePose();
    poseBefore = pose;
    fadeSeconds = clip ? fade : 0;
    faded = fadeSeconds > 0 ? 0 : 1;
    clip = next;
    partOfTrack.clear();
    for (const ModelClip::Track& track : clip->tracks) partOfTrack.push_back(model->IndexOf(track.joint));
    SetTime(0);
    return clip->seconds;
}

// A clip that begins again does not fade in again.
void Figure::SetTime(float seconds) {
    faded = seconds >= fadeSeconds ? 1 : std::max(faded, seconds / fadeSeconds);
    time = seconds;
    isDirty = true;
}

std::optional<Tween> Figure::ClipOf(const Animation::State& state) {
    const float seconds = Play(state.name, state.fade);
    if (seconds <= 0) return {};
    return FromTo(0.0f, seconds, seconds, Guarded(*this, [this](float at) { SetTime(at); }), ease::Linear);
}

// ---- the pose ----

// Straight, and then back to length 1: between near rotations as good as the arc, and several times as quick.
static Quaternion Mixed(Quaternion a, Quaternion b, float share) {
    const float rest = 1 - share, own = a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w < 0 ? -share : share;
    const Quaternion sum{a.x * rest + b.x * own, a.y * rest + b.y * own, a.z * rest + b.z * own,
                         a.w * rest + b.w * own};
    const float scale = 1 / std::sqrt(sum.x * sum.x + sum.y * sum.y + sum.z * sum.z + sum.w * sum.w);
    return {sum.x * scale, sum.y * scale, sum.z * scale, sum.w * scale};
}

static LocalPose Mixed(const LocalPose& a, const LocalPose& b, float share) {
    return {Between(a.translation, b.translation, share), Mixed(a.rotation, b.rotation, share),
            Between(a.scale, b.scale, share)};
}

void Figure::Apply(const ModelClip::Track& track, const LocalPose& before, LocalPose& joint) const {
    const std::size_t after = std::ranges::upper_bound(track.times, time) - track.times.begin();
    const std::size_t from = after > 0 ? after - 1 : 0, to = std::min(after, track.times.size() - 1);
    const bool isBetween = from != to && !track.isStepped;
    const float share = isBetween ? (time - track.times[from]) / (track.times[to] - track.times[from]) : 0;
    const float weight = track.isStepped ? 1 : faded;
    const ModelClip::Track::Value &a = track.values[from], &b = track.values[to];

    using enum ModelClip::Track::Property;
    if (track.property == Rotation) {
        const Quaternion rotation = Mixed(std::bit_cast<Quaternion>(a), std::bit_cast<Quaternion>(b), share);
        joint.rotation = weight < 1 ? Mixed(before.rotation, rotation, weight) : rotation;
    } else {
        const auto part = track.property == Translation ? &LocalPose::translation : &LocalPose::scale;
        joint.*part = Between(before.*part, Between(Vec3{a[0], a[1], a[2]}, Vec3{b[0], b[1], b[2]}, share), weight);
    }
}

void Figure::UpdatePose() {
    if (!model || !std::exchange(isDirty, false)) return;
    const std::vector<Model3D::Part>& parts = model->parts;
    for (std::size_t i = 0; i < parts.size(); ++i)
        pose[i] = faded < 1 ? Mixed(poseBefore[i], parts[i].pose, faded) : parts[i].pose;
    for (std::size_t i = 0; clip && i < clip->tracks.size(); ++i)
        if (const int part = partOfTrack[i]; part != Model3D::none)
            Apply(clip->tracks[i], poseBefore[part], pose[part]);
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const Transform local = TransformOf(pose[i].translation, pose[i].rotation, pose[i].scale);
        places[i] = parts[i].parent == Model3D::none ? local : places[parts[i].parent] * local;
    }
    for (std::size_t i = 0; i < joints.size(); ++i)
        joints[i] = places[model->joints[i].part] * model->joints[i].inverseBind;
}

std::span<const Transform> Figure::Joints() {
    UpdatePose();
    return joints;
}

Transform Figure::PlaceOf(std::string_view joint) {
    const int part = model ? model->IndexOf(joint) : Model3D::none;
    if (part == Model3D::none) throw std::invalid_argument("the figure has no joint " + std::string(joint));
    UpdatePose();
    return places[part];
}

}  // namespace Engine
