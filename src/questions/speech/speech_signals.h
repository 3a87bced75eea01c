// How the screen of a spoken answer and its parts talk to each other.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Kelmo::App::Mission::SpeechToTextSignals {

inline constexpr Command<> cmd_ResetUI{"cmd://speech-to-text/reset-ui"};
inline constexpr Command<std::string> cmd_Result{"cmd://speech-to-text/result"};  // the text of the server's reply

// ---- recording ----

inline constexpr Command<> cmd_RecordButtonClick{"cmd://speech-to-text/record/button/click"};
inline constexpr Command<> cmd_StartRecording{"cmd://speech-to-text/start-recording-audio"};
inline constexpr Command<> cmd_StoppedRecording{"cmd://speech-to-text/stopped-recording-audio"};
inline constexpr Command<bool> cmd_DisableRecordButton{
    "cmd://speech-to-text/disable-record-button"};  // true hides it, too
inline constexpr Command<> cmd_EnableRecordButton{"cmd://speech-to-text/enable-record-button"};
inline constexpr Command<float> anim_ScaleVolumeCircle{"anim://speech-to-text/scale-volume-circle"};  // from 0 to 1

// ---- bubbles ----

inline constexpr Command<> cmd_ShowWaitingBubble{"cmd://speech-to-text/showing-waiting-bubble"};
inline constexpr Command<> cmd_HideWaitingBubble{"cmd://speech-to-text/hide-waiting-bubble"};
inline constexpr Command<std::string> cmd_ShowSpokenAnswer{
    "cmd://speech-to-text/show-spoken-answer"};  // what was understood
inline constexpr Command<> cmd_HideSpokenAnswer{"cmd://speech-to-text/hide-spoken-answer"};
inline constexpr Command<bool> cmd_ShowAnswerFeedback{
    "cmd://speech-to-text/show-answer-feedback"};  // whether it was right
inline constexpr Command<> cmd_HideAnswerFeedback{"cmd://speech-to-text/hide-answer-feedback"};
inline constexpr Command<std::string> cmd_ShowCorrectFeedback{
    "cmd://speech-to-text/show-correct-feedback"};  // the answer
inline constexpr Command<> cmd_HideCorrectFeedback{"cmd://speech-to-text/hide-correct-feedback"};

// ---- Kelmo ----

inline constexpr Command<> cmd_HideAnimation{"cmd://speech-to-text/hide-animation"};
inline constexpr Command<> anim_Listening{"anim://speech-to-text/set-listening-state"};
inline constexpr Command<> anim_StopListening{"anim://speech-to-text/set-stop-listening-state"};
inline constexpr Command<> anim_ShowButton{"anim://speech-to-text/set-show-button-state"};
inline constexpr Command<> anim_LookingAtInput{"anim://speech-to-text/set-looking-at-input-state"};
inline constexpr Command<> anim_CorrectFeedback{"anim://speech-to-text/set-correct-feedback-state"};
inline constexpr Command<> anim_IncorrectFeedback{"anim://speech-to-text/set-incorrect-feedback-state"};
inline constexpr Command<> anim_TryAgain{"anim://speech-to-text/set-try-again-state"};

// ---- what lies over the question ----

inline constexpr Command<> cmd_TryAgain{"cmd://speech-to-text/try-again"};
inline constexpr Command<> cmd_OpenSettings{"cmd://speech-to-text/permissions/open-settings"};
inline constexpr Command<> cmd_Skip{"cmd://speech-to-text/skip"};
inline constexpr Command<> cmd_OnboardingStart{"cmd://speech-to-text/onboarding/set-game-state"};
inline constexpr Command<> cmd_ReadyToStart{"cmd://speech-to-text/onboarding/ready-to-start"};

}  // namespace Kelmo::App::Mission::SpeechToTextSignals
