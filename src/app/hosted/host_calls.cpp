#include "app/hosted/host_calls.h"

#include "engine/scene/setting.h"
#include "minigames/bouncy/screen/external_communication.h"
#include "minigames/climber/game/external_communication.h"
#include "minigames/dancedj/game/external_communication.h"
#include "minigames/runner/game/external_communication.h"

namespace Kelmo {

namespace {

template <auto operation>
void CallWithText(ExternalCommunicationBase& base, std::string_view text) {
    using Operation = detail::Traits<decltype(operation)>;
    auto& entry = dynamic_cast<typename Operation::Class&>(base);
    if constexpr (Operation::arity == 0) {
        (entry.*operation)();
    } else {
        typename Operation::Payload argument{};
        Read(Setting{text, *entry.node}, argument);
        (entry.*operation)(argument);
    }
}

struct HostCall {
    std::string_view game;  // empty for all
    std::string_view name;
    void (*make)(ExternalCommunicationBase&, std::string_view argument);
};

template <auto operation>
constexpr HostCall CallOf(std::string_view game) {
    return {game, memberName<operation>, CallWithText<operation>};
}

constexpr std::string_view anyGame, runner = "runner", climber = "climber", dj = "dance_dj", bouncy = "bouncy_sums";

constexpr HostCall hostCalls[] = {
    CallOf<&Runner::ExternalCommunication::Init>(runner),
    CallOf<&Runner::ExternalCommunication::StartRunner>(runner),
    CallOf<&Runner::ExternalCommunication::SetAvatar>(runner),
    CallOf<&App::Climber::ExternalCommunication::Init>(climber),
    CallOf<&App::Climber::ExternalCommunication::LoadClimberLevel>(climber),
    CallOf<&App::Climber::ExternalCommunication::StartClimber>(climber),
    CallOf<&App::Climber::ExternalCommunication::ClimberEndGame>(climber),
    CallOf<&App::Climber::ExternalCommunication::SetAvatar>(climber),
    CallOf<&App::Climber::ExternalCommunication::RecalculateCameraFrustum>(climber),
    CallOf<&App::DanceDJ::ExternalCommunication::Init>(dj),
    CallOf<&App::DanceDJ::ExternalCommunication::StartQuiz>(dj),
    CallOf<&App::DanceDJ::ExternalCommunication::CheckIfAllAudioIsDownloaded>(dj),
    CallOf<&BouncySums::ExternalCommunication::BouncySumsStartGame>(bouncy),
    CallOf<&BouncySums::ExternalCommunication::BouncySumsCancelGame>(bouncy),
    CallOf<&BouncySums::ExternalCommunication::GoToOtherTables>(bouncy),
    CallOf<&ExternalCommunicationBase::PauseApplication>(anyGame),
    CallOf<&ExternalCommunicationBase::VolumeChange>(anyGame),
    CallOf<&ExternalCommunicationBase::CaptureAllKeyboardInput>(anyGame),
};

}  // namespace

std::vector<std::string> HostCalls::Games() {
    return {std::string(runner), std::string(climber), std::string(dj), std::string(bouncy)};
}

HostCalls::HostCalls(Stage& stage, std::string name) : stage(stage), game(std::move(name)) {
    stage.scenes.Load("scene_hosted_" + game);
}

std::vector<std::string_view> HostCalls::Operations() const {
    std::vector<std::string_view> names;
    for (const HostCall& call : hostCalls)
        if (call.game == game || call.game == anyGame) names.push_back(call.name);
    return names;
}

void HostCalls::Take(std::string_view text) { waiting += text; }

std::string HostCalls::Deliver() try {
    const std::size_t end = waiting.find('\n');
    const auto entry = end == std::string::npos ? nullptr : stage.Root().GetBelow<ExternalCommunicationBase>();
    if (!entry) return {};
    const std::string line = waiting.substr(0, end), name = line.substr(0, line.find(' '));
    waiting.erase(0, end + 1);
    if (name.empty()) return {};
    for (const HostCall& call : hostCalls)
        if (call.name == name && (call.game == game || call.game == anyGame))
            return call.make(*entry, std::string_view(line).substr(std::min(line.size(), name.size() + 1))), "";
    return "there is no call " + name;
} catch (const std::exception& error) {
    return error.what();
}

}  // namespace Kelmo
