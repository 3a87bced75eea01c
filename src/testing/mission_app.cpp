#include "testing/mission_app.h"
#include "core/timeline_manager.h"
#include "home/content/route_models.h"
#include "navigation/screen_interfaces.h"
#include "navigation/screen_stack.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo {

using namespace App::Mission;

namespace {

// Stands in for the home below a mission, since nobody can go back to nothing.
class QuietHome : public RouteScreen {
    DESCRIBED
};
DESCRIBE(QuietHome)

}  // namespace

void MissionApp::Prepare() {
    questionFiles->isFast = true;
    graph.Provide<IImageDownloader>(questionFiles, "Questions");
    graph.Provide<IImageDownloader>(questionFiles, "Default");
    graph.Provide<IImageDownloader>(questionFiles, "ContentNavigation");  // for the goal that an answer brings along
    graph.Provide<IAudioDownloader>(questionFiles, "Questions");
    graph.Provide<IFallbackImageDownloader>(questionFiles, "_QuestionsL2");
    graph.Provide<IFallbackAudioDownloader>(questionFiles, "_QuestionsL2");
    stage.Root().Add<TimelineManager>();
    graph.Provide(OpenText("effects:\n    ScreenStack")->Get<ScreenStack>(), "effectScreenStack");
    Open("navigation");
    graph.Provide(OpenText("keyboard_target: anchors=fill drawOrder=1"), "go://keyboard-target");
    Open("keyboard_screen");
    templates.Add("student_navigation_screen", "student_navigation_screen: anchors=fill\n    QuietHome");
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, Make<Route>("OrvantaHome", "", "home"));
    LogIn();
}

Ref<QuizModel> MissionApp::Quiz(const std::string& level) {
    Ref<QuizModel> quiz;
    const auto request = Make<GETRequest>("/v3/missions/" + level);
    data->GET<QuizModel>(request, [&](const Ref<QuizModel>& loaded) { quiz = loaded; });
    Until([&] { return bool(quiz); }, 10);
    return quiz;
}

void MissionApp::Play(const std::string& level) {
    const auto route = Make<Route>(std::string(MissionWorkflowModel::Type));
    const auto model = Make<MissionWorkflowModel>();
    model->missionItemModel = Quiz(level);
    route->model = model;
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

Ref<PlayItem> MissionApp::Question() {
    const Ref<PlayItem> shown = graph.Get<QuizSessionManager>()->shownQuestion;
    return shown && !shown->isAnswered ? shown : nullptr;
}

}  // namespace Kelmo
