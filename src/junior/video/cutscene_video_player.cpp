/*
 * Plays the intro and then hands over to whoever asked for it: the skip button, the film's end and
 * a failed opening all lead to SkipToEnd, which runs the stored callback.
 */
#include "junior/video/cutscene_video_player.h"
#include "engine/scene/setting.h"
#include "junior/client/event_logger_controller.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(CutsceneVideoPlayer, child<&T::skip>())

void CutsceneVideoPlayer::OnCreated() {
    FilmScreen::OnCreated();
    skip->clicked.Add(*this, [this] { OnExitPressed(); });
}

void CutsceneVideoPlayer::Prepare(const std::string& address, std::function<void()> callback) {
    onCompleteCallback = std::move(callback);
    Open(address);
}

void CutsceneVideoPlayer::OnPrepared() {
    Animate(EndsWhen::SwitchedOff)
        .Append(To<&CanvasGroup::alpha>(*controlsCanvasGroup, 1, 0.5f).Delay(4))
        .Call([this] { UIExtension::SetVisible(*controlsCanvasGroup, true); });
}

void CutsceneVideoPlayer::OnExitPressed() {
    Use<EventLoggerController>().LogIntroVideoSkipped();
    SkipToEnd();
}

void CutsceneVideoPlayer::SkipToEnd() {
    videoPlayer->Stop();
    // Emptied before it is called, so a second SkipToEnd, even one from within the callback, finds
    // nothing left to call.
    if (const auto callback = std::exchange(onCompleteCallback, nullptr)) callback();
    node->SetActive(false);
}

}  // namespace Kelmo::Junior
