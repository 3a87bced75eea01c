#include "junior/components/building_block_element.h"
#include "junior/components/portal.h"
#include "junior/world/area_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "testing/test_island.h"

namespace Kelmo::Junior {

TEST(JuniorBlocks, GrowAndArePickedByWalkingUpToThem) {
    TestIsland island;
    const auto sent = Make<BuildingBlockModel>();
    Fill(*sent, {{"id", 7}, {"type", "triangle"}, {"color", {{"hex", "#5CDB5C"}}}, {"text", "oe"}});
    const auto shape = island.Put(EElementId::ShapeBlock, 3, 0), letter = island.Put(EElementId::GraphemeBlock, -3, 0);
    const auto block = shape->node->Get<BuildingBlockElement>();
    block->ApplyModel(Make<ShapeBlockModel>(*sent, ShapeSpriteMap(island.stage.Shared<Sprites>())));
    block->Grow();
    letter->node->Get<BuildingBlockElement>()->ApplyModel(Make<GraphemeBlockModel>(*sent));

    shape->node->SetActive(false);  // as when the backpack is opened
    shape->node->SetActive(true);
    island.Wait(0.7f);
    EXPECT_EQ(shape->node->scale.y, 1);
    EXPECT_NEAR(shape->Look().Joint("block")->position.x, -0.1f, 0.001f);
    EXPECT_EQ(letter->Look().Joint("block")->position.x, 0);
    island.SavePicture("junior_blocks");

    std::string diary;
    island.Use<ReferenceInventoryController>().OnReferenceAdded.Add(
        *island.listener, [&](const Ref<IReference>& added) { diary += std::to_string(added->ReferenceID()); });
    island.Use<PowerSpawnController>().OnActiveBlockRemoved.Add(*island.listener, [&](Node&) { diary += " removed"; });
    island.Touch(shape);
    island.Until([&] { return !shape; }, 120);
    EXPECT_EQ(diary, "7 removed");
    EXPECT_EQ(island.sounds.back(), "junior/block-picked");

    island.world->GetBelow<GroundCollider>()->covers = [](Vec3 point) { return std::abs(point.x) > 1.5f; };
    island.Touch(letter);
    EXPECT_EQ(diary, "7 removed7 removed") << "from across the water";
}

TEST(JuniorDoors, TakeTheThemeOfTheirAreaAndThePortalOpensInItsOwnTime) {
    TestIsland island;
    const auto door = island.Put(EElementId::ThemeDoor, -4, 1), portal = island.Put(EElementId::Portal, 3, 1);
    const auto area = Make<PortalModel>();
    area->theme = "pirate_beach";
    area->completed_areas = 3;
    door->node->Get<IApplyAreaContext>()->ApplyAreaContext(*area);
    EXPECT_EQ(door->Look().Shown(), "junior/elements/theme-door-pirate-beach");
    EXPECT_EQ(door->Model().As<PortalModel>()->completed_areas, 3);

    std::vector<double> moments;
    const double start = island.stage.clock.game;
    const auto note = [&] { moments.push_back(island.stage.clock.game - start); };
    island.Use<AreaController>().MoveMivoOutOfWay.Add(*island.listener, note);
    island.Use<AreaController>().OpenDoor(note);
    EXPECT_EQ(portal->Look().Joint("wing-left")->position.x, -0.47f);
    island.Wait(6);
    ASSERT_EQ(moments.size(), 2u);
    EXPECT_NEAR(moments[0], 1.6, 0.02);
    EXPECT_NEAR(moments[1], 5.6, 0.02);
    EXPECT_EQ(portal->Look().Joint("wing-left")->position.x, -1.3f);
    island.SavePicture("junior_doors");
}

}  // namespace Kelmo::Junior
