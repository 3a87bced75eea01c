#include "minigames/catapult/screen/proxy_screen.h"

#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "minigames/hosting/game_view.h"

namespace Kelmo::Catapult {

template <class Question>
void CatapultProxyScreen::ApplyRouteModel(const Ref<Question>& question) {
    context = missionContextChannel->CurrentContext;
    onboardingType = question->onboarding_type;
    model = choiceModelBuilder->Build(*question);
    Show(question->display_type, *questionTextBuilder->Build(Ref<QuestionLite>(question)));
}

void CatapultProxyScreen::ApplyModel(const Ref<CatapultQuestionModel>& question) { ApplyRouteModel(question); }
void CatapultProxyScreen::ApplyModel(const Ref<CatapultQuestionTextModel>& question) { ApplyRouteModel(question); }

template <class Question>
using Applier = void (CatapultProxyScreen::*)(const Ref<Question>&);

DESCRIBE(CatapultProxyScreen,
    inject<&T::babel, &T::choiceModelBuilder, &T::questionTextBuilder, &T::onboardingManager>(),
    property<&T::onboarding, &T::questionText, &T::missionContextChannel>(),
    child<&T::pull>(),
    applies<static_cast<Applier<CatapultQuestionModel>>(&T::ApplyModel)>(),
    applies<static_cast<Applier<CatapultQuestionTextModel>>(&T::ApplyModel)>(),
    action<&T::ResizeCamera>(),
    on<&T::OnAnswerClicked>(ChoiceQuestionSignals::QUESTION_CLICKED),
    on<&T::OnboardingDone>(SignalsCatapult::cmd_Onboarding_Done),
    on<&T::ShowPull>(SignalsCatapult::cmd_Missed, SignalsCatapult::cmd_Tapped),
    on<&T::GoOn>(MissionSignals::cmd_question_go_on))
DESCRIBE(CatapultOnboardingManager,
    inject<&T::babel, &T::onboardingManager>(),
    on<&T::OnStart>(SignalsCatapult::cmd_Onboarding_Done))

static OnboardingQTModel Explanation(Babel& babel) {
    return {babel.GetText("Aim for the right answer"), babel.GetText("Start"),
            std::string(SignalsCatapult::cmd_Onboarding_Done)};
}

void CatapultProxyScreen::ApplyModel(const Payload& payload, const Ref<MissionContext>& value) {
    const Json question = payload.As<Json>();
    if (!question.contains("question_type") || !question.contains("display_type"))
        throw std::invalid_argument("a question for the catapult needs its question_type and display_type");
    context = value;
    onboardingType = ValueAt<std::string>(question, "onboarding_type");
    model = choiceModelBuilder->Build(question);
    Show(ValueAt<std::string>(question, "display_type"), *questionTextBuilder->Build(question));
}

void CatapultProxyScreen::Show(const std::string& displayType, const ContentModel& question) {
    const bool hasOnboarding = onboardingManager->NeedsOnboarding(onboardingType);
    onboarding->node->SetActive(hasOnboarding);
    pull->SetActive(hasOnboarding);
    if (hasOnboarding) onboarding->ApplyModel(Explanation(*babel));
    questionText->ApplyModel(question);
    played = {displayType, model, hasOnboarding};
    Play();
}

void CatapultProxyScreen::Play() {
    game = Game::Playing;
    bus->Publish(SignalsCatapult::cmd_Play_Game, played);
}

void CatapultProxyScreen::CloseGame() { bus->Publish(SignalsCatapult::cmd_Disable_Game); }

void CatapultProxyScreen::TakeUpGame() {
    if (context && context->answered) return;
    played.hasOnboarding = onboarding->node->IsSwitchedOn();
    Play();
}

void CatapultProxyScreen::OnAnswerClicked(const Ref<ChoiceAnswerModel>& answer) {
    answer->isAnswered() ? model->UserDeselected(*answer) : model->UserAnswered(*answer);
    if (!model->DoesAllAnswered() || !context) return;
    constexpr float timeToLookBack = 1;  // to an answer that the child has not aimed at, while the view returns
    const bool isCorrect = model->isAnsweredCorrect();
    if (!isCorrect) context->ShowsSolutionIn(timeToLookBack);
    context->SetIsCorrect(model->AnsweredText());
    context->AnswerAndNext(isCorrect);
}

void CatapultProxyScreen::OnboardingDone() {
    onboardingManager->OnOnboardingDone(onboardingType);
    onboarding->node->SetActive(false);
    pull->SetActive(false);
    bus->Publish(SignalsCatapult::cmd_Set_Player_Movement_Enabled, true);
}

// The hand makes room for the child's, and the answers for the question.
void CatapultProxyScreen::OnUpdate(float) {
    node->stage.Shared<CatapultGame>().question = questionText->node->Bounds();
    if (!onboarding->node->IsSwitchedOn() && node->stage.pointers.First().isDown) pull->SetActive(false);
}

Routine CatapultProxyScreen::ResizeCameraRects() {
    co_await Frames(2);
    const float taken = questionText->node->Bounds().Size().y / node->stage.Root().Bounds().Size().y;
    for (const Ref<WorldCamera>& camera : node->stage.Shared<CameraStack>().Cameras())
        for (const Ref<WorldCamera>& each : camera->node->GetAllBelow<WorldCamera>()) each->viewport.min.y = taken;
}

// ---- in a scene ----

void CatapultOnboardingManager::OnStarted() { node->Get<OnboardingQT>()->ApplyModel(Explanation(*babel)); }

void CatapultOnboardingManager::ApplyModel(const std::string& type) {
    onboarding_type = type;
    node->Parent()->SetActive(onboardingManager->NeedsOnboarding(type));
}

void CatapultOnboardingManager::OnStart() {
    onboardingManager->OnOnboardingDone(onboarding_type);
    node->SetActive(false);
    bus->Publish(SignalsCatapult::cmd_Set_Player_Movement_Enabled, true);
}

}  // namespace Kelmo::Catapult
