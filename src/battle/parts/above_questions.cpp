#include "battle/parts/above_questions.h"
#include "engine/scene/setting.h"
#include "ui/layout/growing.h"

namespace Kelmo::App::Battle {

DESCRIBE(AboveQuestions,
    inject<&T::isTablet>("isTablet"), inject<&T::isLandscape>("isLandscape"),
    property<&T::questions>())

void AboveQuestions::AfterAwake() {
    constexpr float lowHeader = 70;
    if (isLandscape && !isTablet)
        questions->SetOffsets({{}, {0, -lowHeader}});
    else
        node->Add<LargerPage>();
}

}  // namespace Kelmo::App::Battle
