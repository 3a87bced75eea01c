// The settings over a world: music, the way home, and logging out after a question that is also spoken.
#pragma once

#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "junior/common/button.h"

namespace Kelmo::Junior {

class SettingsModal : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
    void Show(const Ref<Node>& box);  // none closes it
    void LetOpenerRest();
    void ShowSettings();
    void GoHome();

    Ref<Button> opener, close, goHome, askToLogOut, stay;
    Ref<Node> settings, confirmation;
    Ref<Text> versionText;
    double restsUntil = 0;
};

// These two stand beside a Button.
class MusicButton : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
    void OnEnabled() override { ShowState(); }
    void ToggleBackgroundMusic();
    void ShowState();

    Ref<Picture> icon;
    Ref<Sprite> musicOnSprite, musicOffSprite;
};

class LogoutButton : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
    void Logout();
};

// Speaks its line while it is switched on, once nobody else is speaking.
class ConfirmationModalVoiceover : public JuniorComponent {
    DESCRIBED
    void OnEnabled() override { Start(Speak()); }
    void OnDisabled() override;
    Routine Speak();

    std::string voiceover;  // one of the VoiceLines
};

}  // namespace Kelmo::Junior
