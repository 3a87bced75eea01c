#include "questions/blanks/blanks_onboarding_manager.h"
#include "engine/scene/setting.h"
#include "questions/blanks/blanks_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksOnboardingManager,
    inject<&T::babel, &T::onboardingManager>(),
    property<&T::exampleText>(),
    on<&T::OnStart>(SignalsFillInTheBlanks::cmd_Onboarding_Done))

void FillInBlanksOnboardingManager::ApplyModel(const std::string& type) {
    onboarding_type = type;
    if (!onboardingManager->NeedsOnboarding(type)) return node->SetActive(false);
    exampleText->text = babel->GetText("Kelmo makes learning");
    node->Get<OnboardingQT>()->ApplyModel({.title = babel->GetText("Drag the answers to the right place"),
                                           .button_text = babel->GetText("Start"),
                                           .button_command = std::string(SignalsFillInTheBlanks::cmd_Onboarding_Done)});
}

void FillInBlanksOnboardingManager::OnStart() {
    onboardingManager->OnOnboardingDone(onboarding_type);
    node->SetActive(false);
}

}  // namespace Kelmo::App::Mission
