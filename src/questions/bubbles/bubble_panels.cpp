#include "questions/bubbles/bubble_panels.h"
#include "engine/drawing/sprites.h"
#include "engine/scene/setting.h"
#include "questions/extreme/extreme_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo::App::Mission {

DESCRIBE(BubblePopperStartScreenManager,
    inject<&T::babel>(),
    child<&T::speaker>(), child<&T::question>(), child<&T::liveText>(), child<&T::continueButton>("continue"),
    property<&T::continueIcon>())
DESCRIBE(BubblePopperSplashAmount, child<&T::amount>())
DESCRIBE(BubblePopperOnboardingManager,
    inject<&T::babel, &T::onboardingManager>(),
    on<&T::OnStart>(ExtremeMultiSelectSignals::ONBOARDINGDONE))

void BubblePopperStartScreenManager::ApplyModel(const ContentModel& asked) {
    node->SetActive(true);
    question->text = asked.text;
    hasBeenRead = false;
    speaker->node->SetActive(bool(asked.audio_url_clip));
    speaker->onFinishedCallback = [this] { hasBeenRead = true; };
    speaker->ApplyModel({.clip = asked.audio_url_clip, .skin_code = "ux_audio_button"});
    liveText->text = babel->GetText("You're allowed 2 mistakes. Good luck!");

    const auto start = ButtonFor(babel->GetText("Start"), ExtremeMultiSelectSignals::STARTQUESTION);
    start->image = continueIcon;
    continueButton->ApplyModel(start);
}

void BubblePopperStartScreenManager::Read() {
    if (speaker->node->IsActive()) speaker->Play();
}

void BubblePopperOnboardingManager::ApplyModel(const std::string& onboarding_type) {
    type = onboarding_type;
    if (!onboardingManager->NeedsOnboarding(type)) return node->SetActive(false);
    node->Get<OnboardingQT>()->ApplyModel({.title = babel->GetText("Tap the bubbles to answer the question"),
                                           .button_text = babel->GetText("Start Popping"),
                                           .button_command = std::string(ExtremeMultiSelectSignals::ONBOARDINGDONE)});
}

void BubblePopperOnboardingManager::OnStart() {
    onboardingManager->OnOnboardingDone(type);
    node->SetActive(false);
}

}  // namespace Kelmo::App::Mission
