// An error that slides in from below with "Stop" and "Retry", for screens without a router.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class ErrorMessagePanel : public BehaviourV2 {
    DESCRIBED
public:
    // What is empty stays as it is: the last message, or "Stop" and "Retry".
    void Show(const std::string& message, const std::string& first_command, const std::string& second_command);
    void HideAction(const std::string& source);
    void SetMessageText(const std::string& message) { messageText->text = message; }
    void SetMessageImage(int resCode) { QIcon->sprite = resCode == 0 ? satelliteQ : dizzyQ; }

    void SetIsFirstEnabled(bool);
    void SetIsSecondEnabled(bool);

private:
    void OnEnabled() override;
    void SocketConnected();
    void ApplyButton(ModelButton&, std::string_view text, const std::string& command, std::string_view skin);

    Ref<Babel> babel;
    Ref<TheButton> firstButton, secondButton;
    Ref<Text> messageText;
    Ref<Sprite> dizzyQ, satelliteQ;
    Ref<Picture> QIcon, backgroundImage;
    Ref<Node> background, panel;
    bool isFirstEnabled = false, isSecondEnabled = true;
    Ref<Sequence> showSequence, hideSequence;
    int delayRetry = 0;
};

}  // namespace Kelmo
