// Lets templates and animations publish bus commands without code of their own.
//
//     ZeroQBroker commandMaps=anim://out:cmd://closed       # publishes the second in place of the first
#pragma once

#include "core/bus.h"
#include "engine/animation/animator.h"

namespace Kelmo {

struct CommandMap {
    std::string source, target;
};

class ZeroQBroker : public Component {
    DESCRIBED
public:
    void Publish(const std::string& command);
    void SendCommand(const std::string& command);  // whatever the table says
    void PlaySoundFX(const std::string& clipName);

private:
    void OnCreated() override;

    std::vector<CommandMap> commandMaps;
    Ref<Bus> bus;
};

// Publishes a command when its state begins, and another one when it ends.
class StateTransitionBroker : public StateBehaviour {
    DESCRIBED
    void OnEnter(Animator& animator) override { Publish(animator, enterCommand); }
    void OnExit(Animator& animator) override { Publish(animator, exitCommand); }
    void Publish(Animator&, const std::string& command);

    std::string enterCommand, exitCommand;
    std::optional<Ref<ZeroQBroker>> broker;  // of the animated node; looked up once
};

void Read(const Setting&, CommandMap&);

}  // namespace Kelmo
