// The steps that show a guest round, as the server chains them.
#pragma once

#include "navigation/route.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

namespace SignalsGuidedDemo {
inline constexpr Command<Ref<RouteModel>> cmd_NextStep{"cmd://guided-demo/next-step"};
inline constexpr Command<> cmd_LoadHome{"cmd://guided-demo/load-home"};
inline constexpr Command<> cmd_FinishQuiz{"cmd://guided-demo/finish-quiz"};
inline constexpr Command<> cmd_ExploreKelmo{"cmd://guided-demo/explore-kelmo"};
}  // namespace SignalsGuidedDemo

class GuidedDemoButtonModel : public RouteModel {
    DESCRIBED
public:
    std::string button_text, image_url, skin_code;
    int order = 0;
};

class GuidedDemoStepModel : public Object, public IDataModel {
    DESCRIBED
public:
    void OnModelized(const Json&) override { std::ranges::sort(routes, {}, &GuidedDemoButtonModel::order); }

    std::string image_url, title, description;
    std::vector<Ref<GuidedDemoButtonModel>> routes;
};

class GuidedDemoExplanationModel : public GuidedDemoStepModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("GuidedDemoExplanation").Image("image_url", "Default"); }
};

class GuidedDemoListModel : public GuidedDemoStepModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("GuidedDemoList"); }
};

class GuidedDemoEndOfScreenCakeModel : public GuidedDemoStepModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("GuidedDemoEndscreen").Image("image_url", "Default"); }
};

class DemoParentExplanationScreenModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("DemoParentStatic"); }

    std::string image_url_mobile, title, text;
};

}  // namespace Kelmo::App::Mission
