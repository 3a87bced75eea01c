// Shows a guest round in a few steps, and ends with a quiz.
#pragma once

#include "core/builders/list_builder.h"
#include "core/bus.h"
#include "navigation/closes_first.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "net/data/data_spec.h"
#include "net/metrics/metric_manager.h"
#include "net/storage/player_pref_manager.h"
#include "ui/buttons/contracts.h"
#include "ui/containers/route_switcher.h"
#include "ui/spinner/local_spinner.h"

namespace Kelmo::App::Mission {

// Also answers the question that the guest is asked when it leaves the quiz, since the screen is out of sight then.
class GuidedDemoModel : public Object {
    DESCRIBED
public:
    explicit GuidedDemoModel(const Ref<Bus>& bus) : bus(bus) { bus->Register(*this); }
    static DataSpec ProvideSpec() { return DataSpec("GuidedDemo"); }

    void LogStep(const std::string& name);

    Ref<RouteModel> current_step_route;
    int total_steps = 0;
    bool guided_demo_enabled = false;

private:
    void FinishQuiz();
    void ExploreKelmo();

    const Ref<Bus> bus;
    Ref<IMetricManager> metricManager;
    Ref<PlayerPrefManager> preferences;
};

class HeaderProgressDots : public BehaviourV2 {
    DESCRIBED
public:
    void Init(int totalSteps);  // begins at the first one, which has no way back
    void NextStep();
    void PreviousStep();
    Event<>& onBack() { return back->Get<IButton>()->onClick; }

private:
    void Show();

    Ref<Node> back;
    Ref<ListBuilder> dots;
    Color activeColor, inactiveColor;
    int totalSteps = 0, currentStep = 0;
};

class GuidedDemoScreen : public RouteScreen, public IScreenBack, public IRefresh, public IClosesFirst {
    DESCRIBED
public:
    void ApplyModel(const Ref<GuidedDemoModel>&);
    bool IsBackDisabled() const override { return isBackDisabled; }
    bool CloseFirst() override { return PreviousStep(); }
    void Refresh() override;

private:
    void AfterAwake() override;
    void NextStep(const Ref<RouteModel>&);
    bool PreviousStep();  // false on the first one
    void Open(const Ref<RouteModel>& step);
    void ShowStep();
    void WhenGivenUp();
    void StartQuiz(const std::string& href);
    void CompleteGuidedDemo();

    Ref<IDataManager> dataManager;
    Ref<PlayerPrefManager> preferences;
    Ref<RouteSwitcher> routeSwitcher;
    Ref<HeaderProgressDots> header;
    Ref<LocalSpinner> spinner;

    Ref<GuidedDemoModel> model;
    std::vector<Ref<Route>> steps;  // the last one is shown
    bool isBackDisabled = false;
};

}  // namespace Kelmo::App::Mission
