// The digits and the lives of a sum in columns. Its screen drives it over the bus; what is pressed goes to the checker.
#pragma once

#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "net/assets/downloaders.h"
#include "questions/tiles/audio_button_bevel.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

enum class NumpadButtonType { Regular, Backspace, Check };

struct NumpadButtonData {
    std::string text;  // the digit
    NumpadButtonType type = NumpadButtonType::Regular;
};

// Acts as soon as the finger comes down.
class NumpadButton : public BehaviourV2, public PressHandler {
    DESCRIBED
public:
    NumpadButtonData model;

private:
    void AfterAwake() override;
    void OnPointerDown(Pointer&) override;

    Ref<Text> text;  // none on a key with an icon
};

class IMathGridChecker {
public:
    virtual ~IMathGridChecker() = default;

    virtual void ProcessInput(const std::string& key) = 0;
    virtual void Backspace() = 0;
    virtual void CheckTheAnswer(bool calledFromWeb) = 0;
};

class NumpadManager : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr Command<NumpadButtonData> cmd_Click_Numpad{"cmd://numpad/clicknumpad"};
    static constexpr Command<int> cmd_Numpad_Set_Lives{"cmd://numpad/setlives"};
    static constexpr Command<> cmd_Numpad_Animate_Lives{"cmd://numpad/animatelives"};
    static constexpr Command<std::string> cmd_Set_Numpad_Audio{"cmd://numpad/setaudio"};  // address; empty for none
    static constexpr Command<> cmd_Numpad_Initialize{"cmd://numpad/initialize"};

    void Initialize();  // no lives are seen
    void ApplyAudioModel(const std::string& audio_url);
    void ReceivedNumpadInput(const NumpadButtonData&);
    void SetLives(int lives);
    void AnimateLives();  // they pop in, one after the other
    void OfferCheck(bool on) { checkKey->SetInteractable(on); }

    Ref<IMathGridChecker> mathGridChecker;

private:
    void AnimateLostLife(Picture& life);

    Ref<IAudioDownloader> audioDownloader;
    Ref<AudioButtonBevel> audioButtonBevel;
    Ref<IButton> checkKey;
    std::vector<Ref<Picture>> livesImg;
    Color lifeFilled, lifeEmpty;
    Ref<AudioClip> soundGainLife;
    int livesLeft = 3;
    std::vector<Ref<Sequence>> animations;
};

}  // namespace Kelmo
