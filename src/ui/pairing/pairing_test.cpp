#include "engine/scene/setting.h"
#include "testing/test_app.h"
#include "ui/pairing/pairable_items.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

std::string heard;

// Only the apple is wanted.
class PairedThing : public Component, public IPairableItem {
    Node& element() const override { return *node; }
    void PairedWith(IPairableItem& pair) override { heard += node->name + "+" + pair.element().name + " "; }
    void PairedUnsuccessful(IPairableItem& pair) override { heard += node->name + "-" + pair.element().name + " "; }
    bool IsPairableWith(const IPairableItem& other) const override { return other.element().name == "apple"; }
};

class PairedFood : public PairedThing {
    DESCRIBED
};
DESCRIBE(PairedFood)

class PairedEater : public PairedThing {
    DESCRIBED
};
DESCRIBE(PairedEater)

class Pairing : public testing::Test {
protected:
    Pairing() {
        heard.clear();
        app.assets.Add("meal", R"({"class": "PairingChannel"})");
        app.templates.Add("food", R"(
food: size=200
    Graphic
    PairedFood
    DragPairableItem pairingChannel=meal graphic=food
    TappablePairItem pairingChannel=meal
)");
        app.OpenText(R"(
table:
    eater: size=200 position=0,400
        Graphic
        PairedEater
        DropPairableItem pairingChannel=meal
        TappablePairItem pairingChannel=meal unselectable=true
    apple: food position=-300,0
    shoe: food position=300,0
)");
        channel = app.assets.Get<PairingChannel>("meal");
        channel->PairMade.Add(*channel, [](IPairableItem&, IPairableItem&) { heard += "made "; });
        for (const std::string name : {"apple", "shoe"}) {
            const Ref<TappablePairItem> item = app.Find(name)->Get<TappablePairItem>();
            item->onSelected.Add(*item, [name] { heard += name + "! "; });
            item->onDeselected.Add(*item, [name] { heard += name + ". "; });
        }
    }

    TestApp app;
    Ref<PairingChannel> channel;
};

TEST_F(Pairing, TapsSelectOneItemAndPairItWithAnotherKind) {
    for (const char* name : {"eater", "apple", "apple", "apple", "shoe", "eater", "apple", "eater"}) app.Tap(name);
    EXPECT_EQ(heard, "apple! apple. apple! apple. shoe! eater-shoe shoe-eater apple! eater+apple apple+eater made ");
    EXPECT_FALSE(channel->SelectedItem);
}

TEST_F(Pairing, ATapThatSlipsStillSelectsAndFeedsNobodyBehind) {
    app.Find("eater")->position = {-200, 0};
    app.Step();
    app.stage.pointers.Press(0, {-210, 0});
    app.stage.pointers.Move(0, {-180, 0});
    app.stage.pointers.Release(0, {-180, 0});
    app.Step();
    EXPECT_EQ(heard, "apple! ");
}

TEST_F(Pairing, ADraggedItemTakesTheSelectionAndIsPairedWhereItIsDropped) {
    app.Tap("shoe");
    app.Drag("apple", "eater");
    EXPECT_EQ(heard, "shoe! shoe. eater+apple apple+eater made apple. ");
    EXPECT_EQ(app.Find("apple")->position, (Vec2{0, 400}));
    EXPECT_FALSE(channel->Dragged);
    EXPECT_TRUE(app.CanTap("apple"));
}

}  // namespace
}  // namespace Kelmo
