#include "core/builders/entity_pool.h"
#include "core/builders/laizy_component.h"
#include "core/builders/lazy_list_builder.h"
#include "core/builders/list_builder.h"
#include "core/builders/pool_builder.h"
#include "core/builders/scene_providers.h"
#include "core/builders/simple_builder.h"
#include "core/smart_logger.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/scene/setting.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

class ListedItem : public Component {
    DESCRIBED
public:
    int number = 0;
};
DESCRIBE(ListedItem)

// With parts that others make.
class BuiltPanel : public Component {
    DESCRIBED
public:
    Ref<ListedItem> coins, toast;
    Ref<ListBuilder> answers;
    bool wasComplete = false;  // when it was created

private:
    void OnCreated() override { wasComplete = coins && toast && answers; }
};
DESCRIBE(BuiltPanel, child<&T::coins>(), child<&T::toast>(), child<&T::answers>())

class PartHolder : public Component {
    DESCRIBED
public:
    LaizyComponent part, whole;
};
DESCRIBE(PartHolder, property<&T::part, &T::whole>())

class Builders : public testing::Test {
protected:
    Builders() { app.templates.Add("item", "item: width=100 height=40\n    ListedItem"); }

    std::string NamesIn(const std::string& node) {  // of what is there and not hidden
        std::string names;
        for (const Ref<Node>& child : app.stage.Root().Find(node)->Children())
            if (child->IsSwitchedOn()) names += child->name + " ";
        return names;
    }

    TestApp app;
};

TEST_F(Builders, KeepTheChildrenThatAShorterListLeavesOver) {
    const Ref<ListBuilder> list = app.OpenText("list:\n    ListBuilder template=item")->Get<ListBuilder>();
    std::string story;
    list->OnChildAdded.Add(*list, [&](Node& child) { story += "+" + child.name; });
    list->OnChildRemoved.Add(
        *list, [&](Node& child, std::size_t index) { story += "-" + child.name + std::to_string(index); });
    for (const char* name : {"a", "b", "c"}) list->Resolve<ListedItem>(7, name);
    const Ref<ListedItem> last = list->Resolve<ListedItem>(2);
    list->Ensure(1);
    EXPECT_EQ(NamesIn("list"), "a ");
    EXPECT_EQ(list->Resolve<ListedItem>(2), last);
    EXPECT_EQ(NamesIn("list"), "a c ");
    EXPECT_EQ(list->ChildCount(), 3u);
    list->RemoveLast();
    EXPECT_EQ(story, "+a+b+c-b1-c2-c2");
    EXPECT_EQ((*list)[2], nullptr);
    list->RemoveAll();
    list->RemoveLast();
    list->Resolve<ListedItem>("d");
    app.Step();
    EXPECT_EQ(NamesIn("list"), "d ");
}

TEST_F(Builders, BringPartsFromElsewhere) {
    const Ref<Node> slots = app.OpenText("slots:\n    UiSlotsProvider slots=go://toasts:top\n    top:");
    app.templates.Add("panel", R"(
panel:
    SimpleBuilder assignName=true itemsToBuild=coins:item:header lazyItemsToBuild=toast:item:go://toasts
    ListBuilder name=answers template=item target=header childName=answer
    BuiltPanel
    header:
)");
    const Ref<Node> panel = app.Open("panel");
    EXPECT_TRUE(panel->Get<BuiltPanel>()->wasComplete);
    panel->Get<BuiltPanel>()->answers->Resolve<ListedItem>();
    EXPECT_EQ(NamesIn("header"), "coins answer ");
    EXPECT_EQ(NamesIn("top"), "toast ");

    const Ref<SimpleBuilder> builder = panel->Get<SimpleBuilder>();
    const Ref<ListedItem> before = builder->Resolve<ListedItem>("coins");
    builder->ResetItem("coins");
    EXPECT_NE(builder->Resolve<ListedItem>("coins"), before);
    EXPECT_THROW(builder->Resolve<ListedItem>("gems"), IOCException);

    panel->Destroy();
    app.Step(2);
    EXPECT_EQ(NamesIn("top"), "") << "they go with their builder";
    slots->DestroyNow();
    app.Open("panel");
    EXPECT_NE(app.TakeErrors().find("Slot 'go://toasts' was not provided by any provider"), std::string::npos);
}

TEST_F(Builders, GiveAssetsToTheGraph) {
    const Ref<Node> node = app.OpenText("node:\n    DataSetsProvider dataSets=home:palette");
    EXPECT_TRUE(app.graph.GetOrDefault<KelmoColors>("home"));
    node->DestroyNow();
    EXPECT_FALSE(app.graph.GetOrDefault<KelmoColors>("home"));
}

TEST_F(Builders, MakeOptionalPartsWhenTheyAreFirstShown) {
    const Ref<Node> node =
        app.OpenText("node:\n    PartHolder part=item:inside whole=item:box:target\n    inside:\n    box:");
    PartHolder& holder = *node->Get<PartHolder>();
    EXPECT_EQ(holder.part.Get<ListedItem>(false), nullptr);
    EXPECT_EQ(NamesIn("inside"), "");
    const Ref<ListedItem> item = holder.part.Get<ListedItem>(true);
    EXPECT_EQ(holder.part.Get<ListedItem>(false), nullptr);
    EXPECT_EQ(NamesIn("inside"), "");
    EXPECT_EQ(holder.part.Get<ListedItem>(true), item);

    holder.whole.Get<ListedItem>(false);
    EXPECT_EQ(NamesIn("node"), "inside ");
    holder.whole.Get<ListedItem>(true);
    EXPECT_EQ(NamesIn("node"), "inside box ");
    holder.part.SetTemplate("");
    EXPECT_EQ(holder.part.Get<ListedItem>(true), nullptr);
    EXPECT_EQ(app.TakeErrors(), "LaizyComponent in inside: the template is missing\n");
    EXPECT_THROW(LaizyComponent().Get<ListedItem>(true), IOCException);
}

// Three items are in sight at a time.
struct LongLists : Builders {
    void Fill(std::size_t count) {
        list.LazyEnsure(count);
        for (std::size_t i = 0; i < count; ++i)
            list.LazyResolve<ListedItem>(i, [i](ListedItem& item) { item.number = i + 1; });
    }
    std::string Numbers() const {  // 0 is a placeholder
        std::string all;
        for (const Ref<Node>& child : list.node->Children())
            if (child->IsSwitchedOn())
                all += std::to_string(child->Get<ListedItem>() ? child->Get<ListedItem>()->number : 0);
        return all;
    }

    const Ref<Node> view = app.OpenText(R"(
view: size=100,120
    RectMask
    list: anchors=top size=0,400 pivot=0.5,1
        Column
        LazyListBuilder template=item
)");
    LazyListBuilder& list = *view->GetBelow<LazyListBuilder>();
};

TEST_F(LongLists, AreFilledWhereTheyAreInSight) {
    Fill(5);
    EXPECT_EQ(Numbers(), "");
    app.Step(6);
    EXPECT_EQ(Numbers(), "10000") << "one after the other";
    app.Step(15);
    EXPECT_EQ(Numbers(), "12300");
    list.node->position.y = 80;
    app.Step(20);
    EXPECT_EQ(Numbers(), "00345");
    list.node->position.y = 0;
    app.Step(20);
    EXPECT_EQ(Numbers(), "12300") << "as they were";
}

// As long as somebody drags a corner of the window.
TEST_F(LongLists, HaveNoHolesWhenSightComesAndGoesWithEachFrame) {
    Fill(5);
    app.Step(21);
    for (const int rhythm : {2, 3, 4, 5}) {
        for (int frame = 0; frame < 5 * rhythm; ++frame) {
            list.node->position.y = frame % rhythm == 0 ? 80 : 0;
            app.Step();
        }
        app.Step(20);
        EXPECT_EQ(Numbers(), "12300") << rhythm;
    }
}

TEST_F(LongLists, CanBeFilledAnew) {
    Fill(5);
    app.Step(21);
    list.LazyEnsure(5);
    list.LazyResolve<ListedItem>(0, [](ListedItem& item) { item.number = 9; });
    list.LazyResolve<ListedItem>(0, [](ListedItem&) {});
    EXPECT_TRUE(SmartLogger::GetLogger<LazyListBuilder>().GetLastMessages().ends_with(
        "LazyResolve called for index 0 more than once.\n"));
    app.TakeErrors();
    Fill(1);
    app.Step(6);
    EXPECT_EQ(Numbers(), "1");
    Fill(0);
    app.Step(6);
    EXPECT_EQ(Numbers(), "");
}

TEST_F(LongLists, DoNotWaitForThePlaceholdersFurtherDown) {
    list.node->size.y = 20000;
    Fill(500);
    app.Step(18);
    EXPECT_TRUE(Numbers().starts_with("1230"));
}

TEST_F(Builders, ReuseWhatWasReleased) {
    const Ref<Node> node = app.OpenText("sky:");
    PoolBuilder<ListedItem> stars("item", *node, [](ListedItem& star) { star.number = 0; });
    const Ref<ListedItem> star = stars.Get();
    star->number = 7;
    stars.Release(star);
    EXPECT_EQ(NamesIn("sky"), "");
    EXPECT_EQ(stars.Get(), star);
    EXPECT_EQ(star->number, 0);
    EXPECT_NE(stars.Get(), star);
}

TEST_F(Builders, PoolTheThingsOfAGame) {
    const Ref<Node> level = app.OpenText("level:");
    EntityPool& pool = app.stage.Shared<EntityPool>();
    pool.PreloadEntities("item", 2, *level);
    EXPECT_EQ(level->Children().size(), 2u);
    const Ref<Node> first = pool.InstantiateEntity("item", {50, 60, 0}, {0, 0, 90}, *level);
    EXPECT_EQ(first->StagePosition(), (Vec3{50, 60, 0}));
    pool.InstantiateEntity("item", {}, {}, *level);
    pool.InstantiateEntity("item", {}, {}, *level);
    EXPECT_EQ(NamesIn("level"), "item_0 item_1 item_2 ");

    EntityPool::ReclaimEntity(first);
    EXPECT_EQ(NamesIn("level"), "item_1 item_2 ");
    first->DestroyNow();
    EXPECT_EQ(pool.InstantiateEntity("item", {}, {}, *level)->name, "item_3") << "the one that is gone is passed over";
    Node& stranger = level->AddChild("stranger");
    EntityPool::ReclaimEntity(stranger);
    pool.ReleaseAllPools();
    app.Step();
    EXPECT_EQ(NamesIn("level"), "item_1 item_2 item_3 ");
}

}  // namespace
}  // namespace Kelmo
