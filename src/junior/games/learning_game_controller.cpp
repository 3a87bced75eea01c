/*
 * Fetches a game's data, lays the game over the scene and reports how it ended. StartLearningGame
 * shows the wayOut button and asks for the data; the answer, an error or a tap ends the wait,
 * whichever comes first. CreateGame then makes the manager and hands it the filled model, and
 * GameCompleted takes it down. wayOut is set while waiting and learningGameManager while playing,
 * and OnExitGame follows on either path.
 */
#include "junior/games/learning_game_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/client/url_config_controller.h"
#include "junior/client/web_request_controller.h"
#include "junior/common/app_controller.h"
#include "junior/common/utilities.h"
#include "junior/video/fade_to_black_controller.h"

namespace Kelmo::Junior {

DESCRIBE(LearningGameModel, json<&T::theme, &T::content_type, &T::level, &T::end_href>())

ELearningGameThemeId LearningGameModel::Theme() const { return ParseEnum(theme, ELearningGameThemeId::Autumn); }

ELearningGameType LearningGameController::ParseLearningGameType(const std::string& feature_type) {
    return ParseEnum(feature_type, ELearningGameType::combination_game);
}

void LearningGameController::StartLearningGame(const std::string& feature_type, const Ref<Href>& DataHref) {
    Use<AppController>().EnableEventSystem();
    // A second start stops here, before the type, the button or the sound of the running game is
    // touched.
    if (IsGamePlaying()) return Log().Error("Somehow trying to create another learning game");
    currentLearningGameType = ParseLearningGameType(feature_type);
    Hush();
    wayOut = stage.templates.Instantiate("game_way_out", stage.Root())->Get<Button>();
    wayOut->clicked.Add(*this, [this] { Leave(); });
    Use<WebRequestController>().GetJson(
        Use<URLConfigController>().UrlOf(DataHref ? *DataHref : *Make<Href>()),
        Guarded(*wayOut, [this](const Json& data) { CreateGame(data); }),
        Guarded(*wayOut, [this](const std::string& error) { GiveUp(error); }));
}

// Empties wayOut before its node goes, so only the first caller gets true. CreateGame and Leave
// return on false, so a tap and a late answer cannot both take effect.
bool LearningGameController::StopWaiting() {
    const Ref<Button> last = std::exchange(wayOut, nullptr);
    if (last) last->node->Destroy();
    return last != nullptr;
}

void LearningGameController::CreateGame(const Json& data) {
    if (!StopWaiting()) return;
    // Listeners find IsGamePlaying false here: the button is gone and the manager is not yet made.
    OnStartGame();
    // The template is found by the enumerator's name, such as matching_game, so the two must be
    // renamed together.
    const std::string gameTemplate(NameOf(currentLearningGameType));
    learningGameManager = stage.templates.Instantiate(gameTemplate, stage.Root())->Get<Junior::LearningGameManager>();
    learningGameModel = learningGameManager->MakeModel();
    Log().Info("Trying to Set{0}", learningGameModel->Class().name);
    WebRequestController::FillAndReport(*learningGameModel, data);
    learningGameManager->ApplyData(learningGameModel);
}

// The child is back in its world, and the sphere is still there.
void LearningGameController::GiveUp(const std::string& error) {
    Log().Error("Failed to fetch GameModel: {0}", error);
    Leave();
}

void LearningGameController::Leave() {
    if (!StopWaiting()) return;
    Use<FadeToBlackController>().FadeOut();
    OnExitGame(false);
}

void LearningGameController::GameCompleted(const GameFinishedEvent& result) {
    if (!learningGameManager) return;
    LogCompleted(result);
    Hush();
    // Cleared before OnExitGame is raised, so that a listener can start the next game at once.
    std::exchange(learningGameManager, nullptr)->node->Destroy();
    OnExitGame(result.success);
}

// The world does not speak into the game, nor the game into the world.
void LearningGameController::Hush() const {
    Use<AudioController>().StopAllAudio();
    Use<AudioController>().StartBackgroundMusic();
}

void LearningGameController::LogCompleted(const GameFinishedEvent& result) {
    const Ref<Href>& link = learningGameModel->end_href;
    if (!link || link->href.empty())
        return Log().Error("No End href found in learningGamemodel in LearningGameController");
    // A game broken off after 12 seconds sends duration 12 and state interrupted.
    const Json report{
        {"duration", result.duration}, {"correct_ratio", result.correct_ratio}, {"state", NameOf(result.State())}};
    Use<WebRequestController>().PostJson(
        Use<URLConfigController>().UrlOf(*link), report, nullptr,
        [](const std::string& error) { Log().Error("Failed to send event and got {0}", error); });
}

}  // namespace Kelmo::Junior
