// Shows the skinned meshes of a model, bent by its skeleton. The joints are no nodes. An Animator beside it plays in
// each state the clip of the same name:
//
//     Run: loops=true fade=0.1
#pragma once

#include "engine/animation/animator.h"
#include "engine/models/models.h"

namespace Engine {

class Figure : public MeshRenderer, public ClipPlayer {
    DESCRIBED
public:
    // The clips may be those of another file. Joints that a clip does not move keep the model's own pose.
    void SetModel(ModelHandle model, ModelHandle clips);

    // From its start, fading over from the present pose. Returns its length: 0 where there is no such clip.
    float Play(std::string_view clip, float fadeSeconds = 0);
    void SetTime(float seconds);  // in the clip

    std::span<const Transform> Joints() override;  // from the model at rest to the present pose; allocates nothing
    Transform PlaceOf(std::string_view joint);     // in the node's coordinates; throws std::invalid_argument

    std::string InWords() const override { return clip ? clip->name : ""; }

private:
    void Prepare() override;
    std::optional<Tween> ClipOf(const Animation::State&) override;
    Bounds3 OwnBounds() const override;
    void UpdatePose();
    void Apply(const ModelClip::Track&, const LocalPose& before, LocalPose&) const;

    ModelHandle model, clips;
    const ModelClip* clip = nullptr;
    std::vector<int> partOfTrack;
    float time = 0, fadeSeconds = 0;
    float faded = 1;  // the clip's share in the pose

    bool isDirty = true;
    std::vector<LocalPose> pose, poseBefore;  // of each part
    std::vector<Transform> places;            // likewise
    std::vector<Transform> joints;
};

}  // namespace Engine
