#include "app/hosted/host_calls.h"

#include "core/object_graph.h"
#include "engine/objects/parse_json.h"
#include "engine/scene/setting.h"
#include "minigames/bouncy/screen/external_communication.h"
#include "minigames/climber/game/external_communication.h"
#include "minigames/dancedj/game/external_communication.h"
#include "minigames/runner/game/external_communication.h"
#include "net/assets/downloaders.h"
#include "ui/avatars/external_communication.h"

namespace Kelmo {

namespace {

template <auto operation>
void CallWithText(Component& hosted, std::string_view text) {
    using Operation = detail::Traits<decltype(operation)>;
    auto& entry = dynamic_cast<typename Operation::Class&>(hosted);
    if constexpr (Operation::arity == 0) {
        (entry.*operation)();
    } else {
        typename Operation::Payload argument{};
        Read(Setting{text, *entry.node}, argument);
        (entry.*operation)(argument);
    }
}

using DJEntry = App::DanceDJ::ExternalCommunication;
using AvatarEntry = Essentials3D::ExternalCommunication;

// A line cannot hold a sound, so it names the address. One that cannot be fetched is handed over as silence.
void FetchSound(DJEntry& entry, std::string_view url, std::function<void(const Ref<AudioClip>&)> handOver) {
    if (url.empty()) throw std::invalid_argument("the address of the sound is missing");
    const auto take = [handOver](const std::string&, const Ref<AudioClip>& clip) { handOver(clip); };
    ObjectGraph::main->Get<IAudioDownloader>()->GetAudioClip(std::string(url), *entry.node, Guarded(entry, take));
}

void SetQuestionAudio(Component& hosted, std::string_view url) {
    DJEntry& entry = dynamic_cast<DJEntry&>(hosted);
    FetchSound(entry, url, [&entry](const Ref<AudioClip>& clip) { entry.SetQuestionAudio(clip); });
}

// "ADDRESS INDEX"
void SetAnswerAudio(Component& hosted, std::string_view text) {
    DJEntry& entry = dynamic_cast<DJEntry&>(hosted);
    const std::size_t space = text.rfind(' ');
    if (space == std::string_view::npos) throw std::invalid_argument("the index of the answer is missing");
    int index = 0;
    Read(Setting{text.substr(space + 1), *entry.node}, index);
    FetchSound(entry, text.substr(0, space),
               [&entry, index](const Ref<AudioClip>& clip) { entry.SetAnswerAudio(clip, index); });
}

constexpr std::string_view anyGame, runner = "runner", climber = "climber", dj = "dance_dj", bouncy = "bouncy_sums",
                           avatar = "avatar";  // which is no game: it shows one figure

struct HostCall {
    bool IsFor(std::string_view hosted) const { return game == hosted || (game == anyGame && hosted != avatar); }

    std::string_view game, name;
    void (*make)(Component& entry, std::string_view argument);
};

template <auto operation>
constexpr HostCall CallOf(std::string_view game) {
    return {game, memberName<operation>, CallWithText<operation>};
}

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
    CallOf<&App::Climber::ExternalCommunication::OnCoinEarned>(climber),
    CallOf<&App::Climber::ExternalCommunication::OnHeightReached>(climber),
    CallOf<&DJEntry::Init>(dj),
    CallOf<&DJEntry::StartQuiz>(dj),
    CallOf<&DJEntry::CheckIfAllAudioIsDownloaded>(dj),
    {dj, "SetQuestionAudio", SetQuestionAudio},
    {dj, "SetAnswerAudio", SetAnswerAudio},
    CallOf<&DJEntry::DownloadAudio>(dj),
    CallOf<&DJEntry::AvatarDoneLoading>(dj),
    CallOf<&DJEntry::QuestionTypeOnended>(dj),
    CallOf<&BouncySums::ExternalCommunication::BouncySumsStartGame>(bouncy),
    CallOf<&BouncySums::ExternalCommunication::BouncySumsCancelGame>(bouncy),
    CallOf<&BouncySums::ExternalCommunication::GoToOtherTables>(bouncy),
    CallOf<&AvatarEntry::SetAvatar>(avatar),
    CallOf<&AvatarEntry::EnableInputRotation>(avatar),
    CallOf<&AvatarEntry::SetAnimation>(avatar),
    CallOf<&AvatarEntry::SetScale>(avatar),
    CallOf<&AvatarEntry::SetYRotation>(avatar),
    CallOf<&AvatarEntry::EnableCamera>(avatar),
    CallOf<&AvatarEntry::SetCameraPosition>(avatar),
    CallOf<&AvatarEntry::SetCameraRotation>(avatar),
    CallOf<&ExternalCommunicationBase::PauseApplication>(anyGame),
    CallOf<&ExternalCommunicationBase::VolumeChange>(anyGame),
    CallOf<&ExternalCommunicationBase::CaptureAllKeyboardInput>(anyGame),
};

}  // namespace

std::vector<std::string> HostCalls::Games() {
    return {std::string(runner), std::string(climber), std::string(dj), std::string(bouncy),
            std::string(avatar)};
}

HostCalls::HostCalls(Stage& stage, std::string name) : stage(stage), game(std::move(name)) {
    stage.scenes.Load("scene_hosted_" + game);
}

std::vector<std::string_view> HostCalls::Operations() const {
    std::vector<std::string_view> names;
    for (const HostCall& call : hostCalls)
        if (call.IsFor(game)) names.push_back(call.name);
    return names;
}

void HostCalls::Take(std::string_view text) { waiting += text; }

Ref<Component> HostCalls::Entry() const {
    if (game == avatar) return stage.Root().GetBelow<AvatarEntry>();
    return stage.Root().GetBelow<ExternalCommunicationBase>();
}

std::string HostCalls::Deliver() try {
    const std::size_t end = waiting.find('\n');
    const Ref<Component> entry = end == std::string::npos ? nullptr : Entry();
    if (!entry) return {};
    const std::string line = waiting.substr(0, end), name = line.substr(0, line.find(' '));
    const std::string argument = line.substr(std::min(line.size(), name.size() + 1));
    waiting.erase(0, end + 1);
    if (name.empty()) return {};
    if (argument.starts_with('{') && Engine::ParseJson(argument).is_discarded()) return "this is no JSON: " + argument;
    for (const HostCall& call : hostCalls) {
        if (call.name != name || !call.IsFor(game)) continue;
        call.make(*entry, argument);
        return {};
    }
    return "there is no call " + name;
} catch (const std::exception& error) {
    return error.what();
}

}  // namespace Kelmo
