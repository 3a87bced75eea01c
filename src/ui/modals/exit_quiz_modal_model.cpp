/*
 * Fetches the question about leaving, prepares its sounds and carries out the answer. Ask requests
 * the model and opens its screen; once the JSON is read, OnModelized gives the buttons their
 * commands and starts the download, which fills in the clips when it is done. The commands for
 * continuing and stopping come back over the bus to ContinueQuiz and ExitQuiz, which move the
 * screen stack.
 */
#include "ui/modals/exit_quiz_modal_model.h"
#include "core/signals/mission_signals.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

DESCRIBE(ExitQuizModalModel,
    singleton(),
    extends<GenericModalModel>(),
    constructor<T, Ref<Bus>>(),
    inject<&T::screenRouter>(),
    json<&T::header_audio_url>(),
    tells<&T::ProvideSpec>(),
    on<&T::ContinueQuiz>(ExitQuizModalSignals::cmd_Exit_Quiz_Modal_Continue),
    on<&T::ExitQuiz>(ExitQuizModalSignals::cmd_Exit_Quiz_Modal_Stop))

ExitQuizModalModel::ExitQuizModalModel(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }

void ExitQuizModalModel::Ask(RefTarget& asker, const Ref<Bus>& bus, IDataManager& dataManager, const std::string& href,
                             const std::string& session) {
    const auto request = Make<GETRequest>(href);
    request->onAbort = [bus] { bus->Publish(MissionSignals::cmd_mission_aborted); };
    dataManager.GET<ExitQuizModalModel>(request, Guarded(asker, [bus, session](const auto& question) {
                                            const auto route = Make<Route>(Type);
                                            // The session is part of the key, so questions of
                                            // different sessions have different keys.
                                            route->variationKey = "exit_quiz_modal" + session;
                                            route->model = question;
                                            bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
                                        }));
}

static std::string_view CommandFor(std::string_view action_type) {
    if (action_type == "exit_quiz") return ExitQuizModalSignals::cmd_Exit_Quiz_Modal_Stop;
    if (action_type == "continue_quiz") return ExitQuizModalSignals::cmd_Exit_Quiz_Modal_Continue;
    // Unknown actions just go back, so a button is never without a command.
    return ScreenStackSignals::cmd_Back;
}

void ExitQuizModalModel::OnModelized(const Json&) {
    // An answer may come without buttons, which is why each use of them asks first.
    if (buttons)
        for (const Ref<ButtonModel>& button : *buttons) button->command = CommandFor(button->action_type);
    Download();
}

// Begins long before anybody sees the box.
void ExitQuizModalModel::Download() {
    const Ref<IAudioDownloader> audioDownloader = ObjectGraph::main->GetOrDefault<IAudioDownloader>("Questions");
    // Without a downloader the clips stay empty, IsAudioReady stays false and the modal is silent.
    if (!audioDownloader) return logger.Error("No audioDownloader");
    std::vector<std::string> urls{header_audio_url};
    if (buttons)
        for (const Ref<ButtonModel>& button : *buttons) urls.push_back(button->audio_url);
    // The callback holds the downloader itself, as the clips are taken from it after this method
    // has returned.
    const auto take = Guarded(*this, [this, audioDownloader] { TakeClips(*audioDownloader); });
    audioDownloader->Download(Make<Batch>(urls, take));
}

void ExitQuizModalModel::TakeClips(IAudioDownloader& audioDownloader) {
    HeaderAudioClip = audioDownloader.GetAudioClip(header_audio_url);
    if (buttons)
        for (const Ref<ButtonModel>& button : *buttons)
            button->AudioClip = audioDownloader.GetAudioClip(button->audio_url);
}

bool ExitQuizModalModel::IsAudioReady() const {
    // One missing clip holds back the whole reading, as the routine uses the length of each
    // without asking. Without buttons, the header's clip is enough.
    return HeaderAudioClip && (!buttons || std::ranges::all_of(*buttons, [](const auto& button) {
        return button->AudioClip != nullptr;
    }));
}

// One step back closes the box and uncovers the mission.
void ExitQuizModalModel::ContinueQuiz() { bus->Publish(ScreenStackSignals::cmd_Back); }

// To the place on the learning path that the mission came from, or else just out of the mission.
void ExitQuizModalModel::ExitQuiz() {
    const std::string path = "MissionTrainerNode";
    if (screenRouter->RouteHrefTypeExists(Route(path))) return bus->Publish(ScreenStackSignals::cmd_BackTo, path);
    // The first step closes the box, the second leaves the mission below it.
    bus->Publish(ScreenStackSignals::cmd_Back);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

}  // namespace Kelmo
