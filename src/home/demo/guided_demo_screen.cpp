#include "home/demo/guided_demo_screen.h"
#include "core/signals/mission_signals.h"
#include "engine/drawing/picture.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "home/content/guided_demo_models.h"
#include "home/content/quiz_model.h"
#include "navigation/screen_stack_signals.h"
#include "net/request/requests.h"

namespace Kelmo::App::Mission {

DESCRIBE(GuidedDemoModel,
    singleton(), constructor<T, Ref<Bus>>(),
    inject<&T::metricManager, &T::preferences>(),
    json<&T::current_step_route, &T::total_steps, &T::guided_demo_enabled>(),
    on<&T::FinishQuiz>(SignalsGuidedDemo::cmd_FinishQuiz),
    on<&T::ExploreKelmo>(SignalsGuidedDemo::cmd_ExploreKelmo),
    tells<&T::ProvideSpec>())
DESCRIBE(HeaderProgressDots, child<&T::back>(), child<&T::dots>(), property<&T::activeColor, &T::inactiveColor>())
DESCRIBE(GuidedDemoScreen,
    inject<&T::dataManager, &T::preferences>(),
    child<&T::routeSwitcher>("steps"), child<&T::header>(), child<&T::spinner>(),
    applies<&T::ApplyModel>(),
    on<&T::NextStep>(SignalsGuidedDemo::cmd_NextStep))

void GuidedDemoModel::LogStep(const std::string& name) {
    metricManager->LogEvent({{"event_name", "guided-demo-event-" + name}});
}

void GuidedDemoModel::FinishQuiz() {
    bus->Publish(ScreenStackSignals::cmd_Back);
    LogStep("finish-quiz");
}

void GuidedDemoModel::ExploreKelmo() {
    preferences->SetKeyValue(PlayerPrefManager::KEY_GUIDED_DEMO, "done");
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string("OrvantaHome"));
    LogStep("close-quiz");
}

void HeaderProgressDots::Init(int total) {
    totalSteps = std::max(total, 0);
    currentStep = 0;
    dots->Ensure(totalSteps);
    Show();
}

void HeaderProgressDots::NextStep() {
    ++currentStep;
    Show();
}

void HeaderProgressDots::PreviousStep() {
    --currentStep;
    Show();
}

void HeaderProgressDots::Show() {
    back->SetActive(currentStep > 0);
    for (int i = 0; i < totalSteps; ++i)
        dots->Resolve<Picture>(i)->color = i <= currentStep ? activeColor : inactiveColor;
}

// ---- the screen ----

void GuidedDemoScreen::AfterAwake() {
    header->onBack().Add(*this, [this] { PreviousStep(); });
    routeSwitcher->onGivenUp.Add(*this, [this] { WhenGivenUp(); });
}

void GuidedDemoScreen::ApplyModel(const Ref<GuidedDemoModel>& demo) {
    model = demo;
    if (!demo->guided_demo_enabled || !demo->current_step_route) {
        demo->LogStep("regular-user");
        return CompleteGuidedDemo();
    }
    preferences->SetKeyValue(PlayerPrefManager::KEY_GUIDED_DEMO_ENABLED, "true");
    demo->LogStep("guided-demo-user");
    isBackDisabled = true;
    steps.clear();
    header->Init(demo->total_steps);
    Open(demo->current_step_route);
}

void GuidedDemoScreen::NextStep(const Ref<RouteModel>& next) {
    if (next->href_type == "MissionWorkflow") return StartQuiz(next->href);
    if (next->href_type == "CloseScreen") {
        model->LogStep("skip-guided-demo");
        return CompleteGuidedDemo();
    }
    if (!steps.empty() && steps.back()->route->href == next->href) return;  // tapped twice
    Open(next);
    header->NextStep();
}

bool GuidedDemoScreen::PreviousStep() {
    if (steps.size() < 2) return false;
    steps.pop_back();
    ShowStep();
    header->PreviousStep();
    return true;
}

void GuidedDemoScreen::Open(const Ref<RouteModel>& step) {
    steps.push_back(Make<Route>(step));
    ShowStep();
    model->LogStep(step->href.substr(step->href.rfind('/') + 1));
}

void GuidedDemoScreen::ShowStep() {
    spinner->StartAnimation();
    const auto stop = Guarded(*this, [this] { spinner->StopAnimation(); });
    routeSwitcher->ApplyRoute(steps.back(), stop, stop);
}

// On the content of a step, which will not come. A demo that could not begin is offered again at the next start.
void GuidedDemoScreen::WhenGivenUp() {
    if (PreviousStep()) return;
    isBackDisabled = false;
    ExecuteInNextFrame([this] { bus->Publish(ScreenStackSignals::cmd_Back); });
}

void GuidedDemoScreen::StartQuiz(const std::string& href) {
    isBackDisabled = false;
    dataManager->GET<QuizModel>(Make<GETRequest>(href), [bus = bus](const Ref<QuizModel>& quiz) {
        bus->Publish(MissionSignals::cmd_mission_load, quiz);
    });
    model->LogStep("start-quiz");
}

void GuidedDemoScreen::Refresh() { CompleteGuidedDemo(); }

// At the end of the frame: the stack of screens may be in the middle of a change, which may take this one with it.
void GuidedDemoScreen::CompleteGuidedDemo() {
    isBackDisabled = false;
    preferences->SetKeyValue(PlayerPrefManager::KEY_GUIDED_DEMO, "done");
    ExecuteInNextFrame([this] { bus->Publish(ScreenStackSignals::cmd_Back); });
}

}  // namespace Kelmo::App::Mission
