// Tells how a type of question is played, before the child meets it. Whether it is needed, and when it goes, is up to
// the screen that owns it.
#pragma once

#include "ui/buttons/the_button.h"

namespace Kelmo::App::Mission {

struct OnboardingQTModel {
    std::string title;
    std::string button_text, button_command;
};

class OnboardingQT : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const OnboardingQTModel&);  // and shows it

private:
    void OnResized() override;

    Ref<Text> headerText;
    Ref<TheButton> btnStart;
    Ref<Sprite> startImage;  // left of the words on the button; may be null
};

}  // namespace Kelmo::App::Mission
