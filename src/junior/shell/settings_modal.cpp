#include "junior/shell/settings_modal.h"
#include "engine/scene/setting.h"
#include "junior/audio/audio_controller.h"
#include "junior/audio/voice_lines.h"
#include "junior/client/configuration.h"
#include "junior/games/learning_game_controller.h"
#include "junior/shell/app_manager.h"
#include "junior/travel/world_api_controller.h"
#include "junior/video/fade_to_black_controller.h"
#include "junior/video/video_player_controller.h"

namespace Kelmo::Junior {

DESCRIBE(SettingsModal,
    child<&T::opener>(), child<&T::close>(), child<&T::goHome>(), child<&T::askToLogOut>(), child<&T::stay>(),
    child<&T::settings>(), child<&T::confirmation>(), child<&T::versionText>())
DESCRIBE(MusicButton, child<&T::icon>(), property<&T::musicOnSprite, &T::musicOffSprite>())
DESCRIBE(LogoutButton)
DESCRIBE(ConfirmationModalVoiceover, property<&T::voiceover>())

void SettingsModal::OnCreated() {
    Use<WorldReferenceController>().Settings = *settings->Parent();
    Use<LearningGameController>().OnExitGame.Add(*this, [this](bool) { LetOpenerRest(); });
    Use<VideoPlayerController>().OnVideoClosed.Add(*this, [this](bool) { LetOpenerRest(); });
    versionText->text = VersionLine(node->stage);
    opener->clicked.Add(*this, [this] { ShowSettings(); });
    goHome->clicked.Add(*this, [this] { GoHome(); });
    askToLogOut->clicked.Add(*this, [this] { Show(confirmation); });
    close->clicked.Add(*this, [this] { Show(nullptr); });
    stay->clicked.Add(*this, [this] { Show(nullptr); });
}

void SettingsModal::Show(const Ref<Node>& box) {
    settings->SetActive(box == settings);
    confirmation->SetActive(box == confirmation);
    settings->Parent()->SetActive(box != nullptr);
    if (!box) return;
    box->scale = {0.8f, 0.8f, 1};
    Animate().Append(To<&Node::scale>(*box, {1, 1, 1}, 0.3f, ease::OutBack));
}

// It stands where the button was that closed them, and a child taps more than once.
void SettingsModal::LetOpenerRest() { restsUntil = node->stage.clock.game + 1; }

void SettingsModal::ShowSettings() {
    if (node->stage.clock.game < restsUntil) return LetOpenerRest();
    const bool isAway = !Use<WorldReferenceController>().IsIn(EWorldType::home);
    goHome->node->SetActive(isAway && !Use<LearningGameController>().IsGamePlaying());
    Show(settings);
}

// An island that is not finished has no door.
void SettingsModal::GoHome() {
    Show(nullptr);
    Use<FadeToBlackController>().FadeToBlack([this] { Use<WorldApiController>().FetchHomeWorld(); });
}

void MusicButton::OnCreated() {
    node->Get<Button>()->clicked.Add(*this, [this] { ToggleBackgroundMusic(); });
}

void MusicButton::ToggleBackgroundMusic() {
    Use<AudioController>().ToggleBackgroundMusic();
    ShowState();
}

void MusicButton::ShowState() {
    icon->sprite = Use<AudioController>().IsBackgroundMusicOn() ? musicOnSprite : musicOffSprite;
}

void LogoutButton::OnCreated() {
    node->Get<Button>()->clicked.Add(*this, [this] { Logout(); });
}

void LogoutButton::Logout() { AppManager::LogOut(node->stage); }

Routine ConfirmationModalVoiceover::Speak() {
    co_await Use<AudioController>().WaitForSilence();
    Use<AudioController>().PlayVoice(this, Use<VoiceLines>().Clip(voiceover));
}

void ConfirmationModalVoiceover::OnDisabled() {
    Use<AudioController>().StopSpecificAudio(this, Use<VoiceLines>().Clip(voiceover), EAudioType::Voice);
}

}  // namespace Kelmo::Junior
