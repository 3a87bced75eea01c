// What stands around a spoken answer: the word to say, the button, and the sheet that tells what has gone wrong.
#pragma once

#include "core/i18n/babel.h"
#include "mission/question/content_model.h"
#include "questions/tiles/audio_button_bevel.h"
#include "ui/buttons/command_buttons.h"
#include "ui/buttons/the_button.h"

namespace Kelmo::App::Mission {

// It is heard once by itself, after the question.
class SpeechToTextWordToRepeat : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ContentModel&, std::function<void()> onPlay, std::function<void()> onFinished);

private:
    void OnAudioClipFinished();
    void OnRecordingStarted();
    void OnRecordingStopped() { audioButton->SetInteractable(true); }

    Ref<Node> textContainer, audioButtonContainer;
    Ref<Text> text;
    Ref<AudioButtonBevel> audioButton;
    bool isDue = false;
};

class SpeechToTextAnswerPanel : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel() { ResetState(); }
    void ResetState();
    void ShowRetryFeedback() { tryAgain->SetActive(true); }  // until the next recording
    void SwapButtonSprite();                                 // between "record" and "stop"
    void EnableRecordButton();
    void DisableRecordButton(bool hide);

private:
    void AfterAwake() override;
    void OnEnabled() override { blockingLayer->catchesTouches = false; }
    void ShowIcon(const Ref<Sprite>&);

    Ref<Babel> babel;
    Ref<Node> recordButtonHolder, tryAgain;
    Ref<ActionButtonIcon> recordButton;
    Ref<Sprite> recordIcon, stopIcon, shownIcon;
    Ref<Graphic> blockingLayer;
    Ref<Text> tryAgainText;
};

struct ErrorModalModel {
    std::string_view errorText, btnText;  // in English
    Command<> btnCommand;
    std::string_view line = {};  // that says the same aloud, by its name
};

class SpeechToTextErrorModal : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ErrorModalModel&, bool offersSkip);  // and shows it

private:
    void OnUpdate(float) override { ShowListenerWhereHeFits(); }
    void OnResized() override { ShowListenerWhereHeFits(); }  // before the sheet is first drawn
    void ShowListenerWhereHeFits();

    Ref<Babel> babel;
    Ref<ILocaleManager> localeManager;
    Ref<Text> errorText;
    Ref<TheButton> button, skipButton;
    Ref<Node> listener, asked;
};

}  // namespace Kelmo::App::Mission
