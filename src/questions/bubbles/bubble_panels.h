// What stands around the game: the question before it starts, the count of what is left to pop, and how it is played.
#pragma once

#include "core/i18n/babel.h"
#include "mission/question/content_model.h"
#include "mission/session/onboarding_manager.h"
#include "questions/onboarding/onboarding_qt.h"
#include "questions/tiles/audio_button_bevel.h"

namespace Kelmo::App::Mission {

class BubblePopperStartScreenManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const ContentModel& question);  // and shows it
    void Read();
    bool HasBeenRead() const { return hasBeenRead; }  // to its end

private:
    Ref<Babel> babel;
    Ref<AudioButtonBevel> speaker;
    bool hasBeenRead = false;
    Ref<Text> question, liveText;
    Ref<TheButton> continueButton;
    Ref<Sprite> continueIcon;
};

class BubblePopperSplashAmount : public Component {
    DESCRIBED
public:
    void SetCorrectAmount(int left) { amount->text = std::to_string(left); }

private:
    Ref<Text> amount;
};

// Shows the panel on its node to a child who has not played this yet.
class BubblePopperOnboardingManager : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const std::string& onboarding_type);
    void OnStart();

private:
    Ref<Babel> babel;
    Ref<OnboardingManager> onboardingManager;
    std::string type;
};

}  // namespace Kelmo::App::Mission
