#include "questions/blanks/blanks_onboarding_manager.h"
#include "engine/scene/setting.h"
#include "questions/blanks/blanks_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(FillInBlanksOnboardingManager,
    inject<&T::babel, &T::onboardingManager, &T::localeManager>(),
    property<&T::animation, &T::exampleText>(),
    on<&T::OnStart>(SignalsFillInTheBlanks::cmd_Onboarding_Done))

struct LocaleAnimation {
    std::string_view locale, skin;
};

static constexpr LocaleAnimation localeAnimations[] = {
    {"nl-NL", "OnboardingFillBlanks-NL"}, {"pl-PL", "OnboardingFillBlanks-PL"}, {"de-DE", "OnboardingFillBlanks-DE"}};

void FillInBlanksOnboardingManager::ApplyModel(const std::string& type) {
    onboarding_type = type;
    if (!onboardingManager->NeedsOnboarding(type)) return node->SetActive(false);
    ShowExample();
    node->Get<OnboardingQT>()->ApplyModel({.title = babel->GetText("Drag the answers to the right place"),
                                           .button_text = babel->GetText("Start"),
                                           .button_command = std::string(SignalsFillInTheBlanks::cmd_Onboarding_Done)});
}

// In any other language the chip has no word on it.
void FillInBlanksOnboardingManager::ShowExample() {
    exampleText->text = babel->GetText("Kelmo makes learning");
    const auto* const own = std::ranges::find(localeAnimations, localeManager->Locale().Name, &LocaleAnimation::locale);
    animation->initialSkin = own != std::end(localeAnimations) ? own->skin : "";
    animation->Initialize();
}

void FillInBlanksOnboardingManager::OnStart() {
    onboardingManager->OnOnboardingDone(onboarding_type);
    node->SetActive(false);
}

}  // namespace Kelmo::App::Mission
