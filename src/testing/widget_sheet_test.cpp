#include "testing/test_app.h"
#include "ui/buttons/the_button.h"
#include "ui/widgets/progress_bar.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// The tag in the template is the button's skin and, after a colon, its state.
void Fill(TheButton& button) {
    const std::string tag = button.node->tag;
    const auto model = Make<ButtonModel>();
    model->text = button.node->name;
    model->skin_code = tag.substr(0, tag.find(':'));
    button.ApplyModel(model);
    if (tag.ends_with(":off")) button.Button()->SetInteractable(false);
    if (tag.ends_with(":pressed")) button.node->Get<BevelAnimator>()->SetState(ButtonStates::Pressed, -15, 0, {});
}

TEST(WidgetSheet, ShowsEveryWidget) {
    TestApp app({1920, 3340});
    const Ref<Node> sheet = app.Open("widget_sheet");
    for (const Ref<TheButton>& button : sheet->GetAllBelow<TheButton>()) Fill(*button);
    for (const Ref<ProgressBar>& bar : sheet->GetAllBelow<ProgressBar>())
        bar->UpdateProgress(std::stof(bar->node->tag));
    app.Step(60);
    app.SavePicture("widgets");
}

}  // namespace
}  // namespace Kelmo
