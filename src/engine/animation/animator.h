// Plays an animation on its node and on what lies below. animation.h tells how these are written.
//
// No flow hangs on missing art: a state that does not exist is over with the next step of tweens, and so is
// a trigger that leads nowhere in the whole animation.
#pragma once

#include "engine/animation/animation.h"
#include "engine/objects/event.h"
#include "engine/scene/node.h"

#include <set>

namespace Engine {

class Animator;

// Code that an animation attaches to a state. Each animator makes its own.
class StateBehaviour : public Object {
    DESCRIBED
public:
    virtual void OnEnter(Animator&) {}
    virtual void OnUpdate(Animator&) {}
    virtual void OnExit(Animator&) {}  // not when the animator is switched off
};

// A component beside the animator that has clips of its own, such as a skeleton. A state lasts as long as its clip.
struct ClipPlayer {
    virtual std::optional<Tween> ClipOf(const Animation::State&) = 0;  // asked when the state is entered
};

class Animator : public Component {
    DESCRIBED
public:
    void SetTrigger(const std::string& name);  // stays until it has led somewhere or is cleared
    void ClearTrigger(const std::string& name) { triggers.erase(name); }
    void SetBool(const std::string& name, bool on) { SetInt(name, on); }
    void SetInt(const std::string& name, int value) { SetFloat(name, static_cast<float>(value)); }
    void SetFloat(const std::string& name, float value) { values[name] = value; }
    float Value(const std::string& name, float unset = 0) const;

    // From its start. The call is made once: when the state is over, or gives way to another one.
    void Play(const std::string& state, std::function<void()> whenOver = {});
    void Update(float seconds);  // moves on at once; by 0, it shows how the state begins
    void Reset();                // to the default pose and the first state, without triggers and values
    void SetSpeed(float);

    std::string State() const { return state ? state->name : ""; }
    float Progress() const { return sequence ? sequence->Progress() : 1; }  // of the state
    Event<const std::string&> over;                                        // with the state's name

    float StateSeconds() const;  // that its moves take
    struct Passage {
        float seconds = 0, progress = 0;
    };
    Passage left;  // of the state before this one, when it gave way

    std::vector<Ref<StateBehaviour>> Behaviours();  // of all states

private:
    struct Pose {
        const Object* target;
        const Member* property;
        std::function<void(float progress)> back;  // by 0
    };

    void Prepare() override;
    void OnEnabled() override;
    void OnUpdate(float) override;
    void OnDisabled() override;

    void FindTarget(const Animation::Move&);
    Ref<Object> TargetOf(const Animation::Move&) const;
    StateBehaviour& Made(const Animation::Behaviour&);

    void Begin();
    void Enter(const Animation::State&, std::function<void()> whenOver = {});
    void Fill(Sequence&);
    void Call(const Animation::Call&);
    void End();

    void Decide();
    bool IsOpen(const Animation::Way&) const;
    void Follow(const Animation::Way&);

    std::string animation;
    float speed = 1;
    bool inRealTime = false;  // whatever the game's time scale
    const Animation* data = nullptr;
    std::map<const Animation::Move*, Weak<Object>> targets;  // without those that have none
    std::map<const Animation::Behaviour*, Ref<StateBehaviour>> behaviours;
    std::vector<Pose> pose;

    const Animation::State* state = nullptr;
    Ref<Sequence> sequence;  // that shows it
    std::function<void()> whenOver;
    std::set<std::string> triggers;
    std::map<std::string, float> values;
};

}  // namespace Engine
