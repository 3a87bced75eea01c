// Shows how dots are connected, over the first such question on this device.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/screen_interfaces.h"
#include "questions/choice/question_models.h"
#include "questions/onboarding/onboarding_qt.h"

namespace Kelmo::App::Mission {

class ConnectTheDotsFirstTimeModalModel : public Object, public RouteType<"ConnectTheDotsFirstTimeModalModel"> {
    DESCRIBED
};

class ConnectTheDotsFirstTimeModal : public RouteScreen, public IScreenOverlay {
    DESCRIBED
public:
    void ApplyModel(const Ref<ConnectTheDotsFirstTimeModalModel>&);

private:
    Ref<Babel> babel;
    Ref<OnboardingQT> panel;
};

}  // namespace Kelmo::App::Mission
