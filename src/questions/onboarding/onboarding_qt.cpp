#include "questions/onboarding/onboarding_qt.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(OnboardingQT, property<&T::headerText, &T::btnStart>())

void OnboardingQT::ApplyModel(const OnboardingQTModel& model) {
    headerText->text = model.title;
    const auto start = Make<ButtonModel>();
    start->text = model.button_text;
    start->command = model.button_command;
    btnStart->ApplyModel(start);
    node->SetActive(true);
}

}  // namespace Kelmo::App::Mission
