#include "core/brokers/bus_brokers.h"
#include "core/audio/audio_signals.h"
#include "core/object_graph.h"
#include "core/smart_logger.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ZeroQBroker,
    property<&T::commandMaps>(),
    action<&T::Publish, &T::SendCommand, &T::PlaySoundFX>())
DESCRIBE(StateTransitionBroker, extends<StateBehaviour>(), property<&T::enterCommand, &T::exitCommand>())

void ZeroQBroker::OnCreated() {
    if (!ObjectGraph::main) return SmartLogger::GetLogger<ZeroQBroker>().Error("ObjectGraph is not initialized.");
    bus = ObjectGraph::main->Get<Bus>();
    for (const CommandMap& map : commandMaps)
        if (std::ranges::count(commandMaps, map.source, &CommandMap::source) > 1)
            throw std::invalid_argument(map.source + " stands for two commands");
}

void ZeroQBroker::Publish(const std::string& command) {
    const auto map = std::ranges::find(commandMaps, command, &CommandMap::source);
    SendCommand(map == commandMaps.end() ? command : map->target);
}

void ZeroQBroker::SendCommand(const std::string& command) {
    if (bus) bus->Publish(command);
}

void ZeroQBroker::PlaySoundFX(const std::string& clipName) {
    if (bus) bus->Publish(AudioSignals::cmd_Sfx_Play, clipName);
}

void StateTransitionBroker::Publish(Animator& animator, const std::string& command) {
    if (!broker) broker = animator.node->Get<ZeroQBroker>();
    if (command.empty()) return;
    if (*broker)
        (*broker)->Publish(command);
    else if (ObjectGraph::main)
        ObjectGraph::main->Get<Bus>()->Publish(command);
}

// "anim://out:cmd://closed"
void Read(const Setting& setting, CommandMap& map) {
    const std::size_t scheme = setting.text.find("://"), colon = setting.text.find(':', scheme + 1);
    if (colon == std::string_view::npos)
        throw std::invalid_argument("\"" + std::string(setting.text) + "\" is not two commands with a colon between");
    map = {std::string(setting.text.substr(0, colon)), std::string(setting.text.substr(colon + 1))};
}

}  // namespace Kelmo
