#include "app/workflows/user_workflow_transition_delegate.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct SpecialScreens : RefTarget, ISpecialScreensTransition {
    void OnAfterPush() override { told += "came "; }
    void OnBeingPopped() override { told += "leaves "; }
    std::string told;
};

TEST(TransitionDelegateTest, HidesWhatIsCoveredAndDestroysWhatIsNotNeededAgain) {
    OnlineApp app;
    app.templates.Add("page", "page: anchors=fill");
    const auto build = [&](const char* name) {
        const std::string text =
            std::string(name) + ": anchors=fill\n    ScreenBuilder phoneTemplate=page tabletTemplate=page";
        return app.OpenText(text)->Get<ScreenBuilder>();
    };
    const Ref<ScreenBuilder> root = build("root"), passing = build("passing"), special = build("special");
    const Ref<NavigationStackV2> stack = app.graph.Get<NavigationStackV2>();
    const auto listener = Make<SpecialScreens>();
    const auto delegate =
        Make<UserWorkflowTransitionDelegate>(std::vector{special}, stack, app.graph.Get<ScreenHUD>(),
                                             Ref<ISpecialScreensTransition>(listener), std::vector{passing});
    app.bus->Register(*delegate);
    for (const Ref<ScreenBuilder>& screen : {root, passing, special}) {
        stack->Push(screen)->Build();
        app.bus->Publish("cmd://screen/transition/in");
    }
    EXPECT_EQ(listener->told, "came ");
    EXPECT_EQ(stack->Count(), 2u) << "the passing one has gone";
    EXPECT_FALSE(root->IsActive());

    delegate->WhenBack();
    EXPECT_TRUE(root->IsActive()) << "it is there while the other one leaves";
    stack->Pop();
    app.bus->Publish("cmd://screen/transition/out");
    EXPECT_EQ(listener->told, "came leaves ");
    EXPECT_FALSE(special->IsActive());
}

}  // namespace
}  // namespace Kelmo
