// Behaviours decide, and action controllers act. A controller serves all elements, each with one action at a time.
// Execute calls back once: when the action has ended, or right after a failure has been logged. After Cancel it never
// does.
#pragma once

#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

using OnComplete = std::function<void()>;

// The agent brings its model and its animator along. A speed multiplier of 0 reads as 1.
struct ActionEvent {
    Ref<ElementBehaviourManager> Agent;
    std::string AnimationClip = {};
    bool Loop = false;  // until it is cancelled
    float SpeedMultiplier = 0;
};

struct MoveEvent {
    Ref<ElementBehaviourManager> Agent;
    std::optional<Vec3> TargetPosition = {};
    Ref<IInteractableTarget> TargetInteractable = {};   // wins over the position
    std::optional<LayerMask> AllowedGroundLayers = {};  // else "Ground" alone
    bool Loop = false;                                  // follows until it is cancelled
    float SpeedMultiplier = 0;
};

constexpr float crossFadeSeconds = 0.2f;

inline float SpeedOf(const auto& event) { return event.SpeedMultiplier == 0 ? 1 : event.SpeedMultiplier; }

inline Vec3 OnTheGround(Vec3 place) { return {place.x, 0, place.z}; }

// These two leave alone an element that has no animator, and so does a clip without a name.
inline void SetAnimatorSpeed(const ElementBehaviourManager& element, float speed) {
    if (element.Animator()) element.Animator()->speed = speed;
}

inline void CrossFade(const ElementBehaviourManager& element, const std::string& clip,
                      float seconds = crossFadeSeconds) {
    if (element.Animator() && !clip.empty()) element.Animator()->CrossFade(clip, seconds);
}

inline void CallBack(const OnComplete& onComplete) {
    if (onComplete) onComplete();
}

// What a controller keeps for each element, for as long as that lives.
template <class Work>
class PerElement {
public:
    Work* Find(const ElementBehaviourManager& element) {
        const auto found = entries.find(&element);
        return found == entries.end() ? nullptr : &found->second.work;
    }
    void Put(ElementBehaviourManager& element, Work work) {
        std::erase_if(entries, [](const auto& entry) { return !entry.second.element.Get(); });
        entries.insert_or_assign(&element, Entry{Ref<ElementBehaviourManager>(element), std::move(work)});
    }
    Work Take(const ElementBehaviourManager& element) {  // an empty one where there is none
        auto entry = entries.extract(&element);
        return entry ? std::move(entry.mapped().work) : Work();
    }

private:
    struct Entry {
        Weak<ElementBehaviourManager> element;  // keeps its address from being used again
        Work work;
    };

    std::map<const ElementBehaviourManager*, Entry> entries;
};

}  // namespace Kelmo::Junior
