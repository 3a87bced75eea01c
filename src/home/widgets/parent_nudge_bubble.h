// Reminds those who try out the app of what it has for parents.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/route.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

class ParentNudgeBubble : public BehaviourV2 {
    DESCRIBED
public:
    // To the goals and to the report. A button without a route is not there.
    void ApplyModel(const std::vector<Ref<RouteModel>>&);

private:
    void Show(KelmoButtonContent&, const char* words, const std::vector<Ref<RouteModel>>&, std::size_t index);

    Ref<Babel> babel;
    Ref<Text> text;
    Ref<KelmoButtonContent> goalButton, reportButton;
};

}  // namespace Kelmo
