// Plays the clips of element_clips.json on the parts of the ElementLook beside it. "Idle" is the clip that the element
// rests with; one that does not loop leads back there.
#pragma once

#include "engine/objects/event.h"
#include "junior/looks/element_look.h"

namespace Kelmo::Junior {

class ElementAnimator : public Component {
    DESCRIBED
public:
    static inline const std::string idle = "Idle";

    void CrossFade(const std::string& clip, float seconds, bool repeats = false);  // one that loops already goes on
    void Play(const std::string& clip);  // at once, from its start
    float LengthOf(const std::string& clip) const { return Find(clip).second.seconds; }
    const std::string& CurrentClip() const { return current->first; }

    float speed = 1;
    Event<> stepped;  // a foot has come down

private:
    using NamedClip = std::pair<const std::string, ElementClip>;

    struct Limb {
        std::string name;
        Ref<Node> joint;
        float restHeight = 0;
        float reach = 1;
        PartPose pose = {}, fadesFrom = {};
    };

    void OnCreated() override;
    void OnUpdate(float seconds) override;
    std::string InWords() const override { return CurrentClip(); }
    const NamedClip& Find(const std::string& clip) const;
    void Enter(const NamedClip&, float fadeSeconds);
    void Pose();

    Ref<ElementLook> look;
    Ref<ElementClips> clips;
    std::vector<Limb> limbs;
    const NamedClip* current = nullptr;
    std::vector<std::pair<Limb*, const ElementClip::Track*>> tracks;  // of the current clip, for the parts it has
    bool loops = false;
    float time = 0;
    float fade = 0, fadeLeft = 0;  // seconds
};

}  // namespace Kelmo::Junior
