#include "cardmission/rules/card_session_modules.h"
#include "cardmission/rules/counting_sessions.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardSessionModules, inject<&T::bus, &T::modelizer, &T::bossCard, &T::timeSession>())

Ref<BaseCardSession> CardSessionModules::Resolve(std::string_view cardType) {
    const Ref<BaseCardSession> rule = Find(cardType);
    if (!rule) return nullptr;
    rule->bus = bus;
    rule->modelizer = modelizer;
    return rule;
}

Ref<BaseCardSession> CardSessionModules::Find(std::string_view cardType) {
    if (cardType == CardTypes::CorrectAnswers) return Make<CorrectQuestionsSession>();
    if (cardType == CardTypes::CorrectInARow) return Make<StreakQuestionsSession>();
    if (cardType == CardTypes::PlayQuestions) return Make<PlayQuestionsSession>();
    if (cardType == CardTypes::OneShot) return Make<OneshotQuestionsSession>();
    if (cardType == CardTypes::Onboarding) return Make<OnboardingCardSession>();
    if (cardType == CardTypes::Boss) return bossCard.Get();
    if (cardType == CardTypes::Timed) return timeSession.Get();
    return nullptr;
}

}  // namespace Kelmo::App::CardMission
