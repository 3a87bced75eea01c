#include "navigation/navigation_stack.h"
#include "testing/online_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class BarWatcher : public Object {
    DESCRIBED
public:
    void OnTab(const std::string& name) { tabs += name + " "; }
    std::string tabs;
};
DESCRIBE(BarWatcher, on<&T::OnTab>("cmd://navigation/tab/change-ui"))

struct NavigationStackTest : testing::Test {
    NavigationStackTest() {
        app.templates.Add("page", "page: anchors=fill");
        stack = app.graph.Get<NavigationStackV2>();
        app.bus->Register(*bar);
        stack->RegisterTab("home", Builder("root"));
    }

    Ref<ScreenBuilder> Builder(const std::string& name) {
        return app.OpenText(name + ": anchors=fill\n    ScreenBuilder phoneTemplate=page tabletTemplate=page")
            ->Get<ScreenBuilder>();
    }
    std::string Names() {
        std::string names;
        for (int i = 1 - static_cast<int>(stack->Count()); i <= 0; ++i) names += stack->Peek(i)->node->name + " ";
        return names;
    }

    OnlineApp app;
    Ref<NavigationStackV2> stack;
    const Ref<BarWatcher> bar = Make<BarWatcher>();
};

TEST_F(NavigationStackTest, TheBarFollowsWhatIsOnTop) {
    stack->Push(Builder("page1"), "shop");
    EXPECT_EQ(stack->ScreenName(), "page1");
    EXPECT_EQ(stack->Peek()->node->depth, -140);
    stack->Pop();
    EXPECT_EQ(bar->tabs, "shop home ");
    EXPECT_EQ(Names(), "root ");
}

TEST_F(NavigationStackTest, BackBelongsToItsOwner) {
    const auto owner = Make<BarWatcher>(), other = Make<BarWatcher>();
    int backs = 0;
    app.bus->Publish("cmd://navigation/back");
    EXPECT_EQ(Names(), "root ") << "there is nothing to go back to";

    stack->Push(Builder("page1"));
    stack->TakeOwnership(*owner, [&] { ++backs; });
    app.bus->Publish("cmd://navigation/back");
    app.bus->Publish("cmd://navstack/skipBack", true);
    app.bus->Publish("cmd://navigation/close");
    app.bus->Publish("cmd://navstack/skipBack", false);
    EXPECT_EQ(backs, 1);

    stack->ReleaseOwnership(*other);
    app.bus->Publish("cmd://navigation/close");
    EXPECT_EQ(backs, 2) << "only the owner can give it back";
    stack->ReleaseOwnership(*owner);
    app.bus->Publish("cmd://navigation/back");
    EXPECT_EQ(Names(), "root ");
}

TEST_F(NavigationStackTest, ATappedTabReturnsToItsRoot) {
    for (const char* name : {"a", "b", "c"}) stack->Push(Builder(name));
    stack->ChangeTab("home");
    EXPECT_EQ(Names(), "root ");
}

TEST_F(NavigationStackTest, TheBarShowsTheNewTabAndNotThoseOfScreensThatClose) {
    stack->RegisterTab("shop", Builder("shelves"));
    stack->Push(Builder("a"));
    stack->ChangeTab("shop");
    EXPECT_EQ(bar->tabs, "shop ");
}

TEST_F(NavigationStackTest, ATabThatOnlyTheBarShowsIsOpenedByATap) {
    stack->RegisterTab("shop", Builder("shelves"));
    stack->Push(Builder("a"), "shop");
    stack->ChangeTab("shop");
    EXPECT_EQ(Names(), "shelves ");
    EXPECT_EQ(stack->CurrentTabName(), "shop");
}

TEST_F(NavigationStackTest, OtherTabsKeepTheirScreens) {
    stack->RegisterTab("shop", Builder("shelves"));
    stack->Push(Builder("a"));
    stack->TakeOwnership(*bar, [] {});  // never goes
    stack->ChangeTab("shop");
    EXPECT_EQ(Names(), "shelves ") << "it stops asking after a while";
    EXPECT_TRUE(stack->Peek()->IsActive());
    stack->ChangeTab("nowhere");
    EXPECT_EQ(stack->CurrentTabName(), "shop");
    stack->UnRegisterTab("shop");
    EXPECT_EQ(stack->ScreenName(), "");
}

TEST_F(NavigationStackTest, TheTopCanBecomeTheRoot) {
    const Ref<ScreenBuilder> top = Builder("top");
    stack->Push(Builder("a"));
    stack->Push(top);
    stack->DestroyExceptRoot();
    EXPECT_EQ(Names(), "top ");
}

}  // namespace
}  // namespace Kelmo
