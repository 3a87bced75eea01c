/*
 * Checks the board's geometry, the reading of worlds and blocks, the backpack's limit and the
 * camera's modes. Models come from short JSON texts through Sent. Tests that need pictures or
 * services run in a TestApp, and the services they fetch from its stage work on each other as in
 * the app.
 */
#include "junior/common/app_controller.h"
#include "junior/world/camera_controller.h"
#include "junior/world/power_spawn_controller.h"
#include "junior/world/reference_inventory_controller.h"
#include "junior/world/world_reference_controller.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

// Fills a new model from the text. A fault in reading it fails the test, but the model is still
// returned.
template <class Model>
Ref<Model> Sent(std::string_view json) {
    const Ref<Model> model = Make<Model>();
    EXPECT_EQ(Fill(*model, Json::parse(json)), Faults());
    return model;
}

TEST(JuniorBoard, FieldsHaveTheirPlacesAndEveryPointItsField) {
    // These add up to 3, not 0.
    EXPECT_THROW(HexCoord(1, 1, 1), std::invalid_argument);
    // At size 3 one step in q moves x by 1.5 * 3 = 4.5 and z by half of sqrt(3) * 3, which is
    // 2.598.
    EXPECT_NEAR((HexCoord(1, 0).ToWorldPosition(3) - Vec3{4.5f, 0, 2.598f}).Length(), 0, 0.001);
    EXPECT_NEAR((HexCoord(0, 1).ToWorldPosition(3) - Vec3{0, 0, 5.196f}).Length(), 0, 0.001);
    EXPECT_NEAR((HexCoord(0, 1).ToWorldPosition(3, true) - Vec3{2.598f, 0, 4.5f}).Length(), 0, 0.001);

    const HexCoord field(-2, 3);
    for (const HexCoord neighbor : AreaController::GetHexNeighbors(field)) {
        // Goes the given share of the way from the middle of the field to that of its neighbour.
        // The border lies at one half, so 0.49 and 0.51 fall just on either side of it.
        const auto towards = [&](float share) {
            return HexCoord::At(Between(field.ToWorldPosition(4), neighbor.ToWorldPosition(4), share), 4);
        };
        EXPECT_EQ(towards(0.49f), field);
        EXPECT_EQ(towards(0.51f), neighbor);
    }
}

TEST(JuniorWorldModel, NamesCountInAnyCaseAndUnknownOnesFallBack) {
    const auto known = Sent<WorldModel>(R"({"type": "Tutorial", "theme": "SNOW", "build_type": "graphemes"})");
    EXPECT_EQ(known->WorldType(), EWorldType::tutorial);
    EXPECT_EQ(known->Theme(), EThemeId::snow);
    EXPECT_EQ(known->BuildType(), EBuildType::graphemes);

    // The type is left out altogether, while the other two hold words that no enum has. Both cases
    // have to end in the fallback.
    const auto unknown = Sent<WorldModel>(R"({"theme": "lava", "build_type": "bricks"})");
    EXPECT_EQ(unknown->WorldType(), EWorldType::regular);
    EXPECT_EQ(unknown->Theme(), EThemeId::grass);
    EXPECT_EQ(unknown->BuildType(), EBuildType::none);
}

TEST(JuniorBlocks, AShapeHasItsPictureAndColourOrElseNone) {
    TestApp app;
    const ShapeSpriteMap sprites(app.stage.Shared<Sprites>());
    // The long form, the short form in small letters and a name with a capital all have to give
    // the same red.
    for (const std::string red : {"#FF0000", "#f00", "Red"}) {
        const auto sent = Sent<BuildingBlockModel>(R"({"type": "STAR", "color": {"hex": ")" + red + R"("}})");
        const ShapeBlockModel star(*sent, sprites);
        EXPECT_EQ(star.Shape->name, "junior/build/shape-star");
        EXPECT_EQ(star.Color(), (Color{1, 0, 0, 1})) << red;
    }

    // Neither the shape nor the colour is known, so the block stays without a picture and is
    // transparent.
    const ShapeBlockModel blob(*Sent<BuildingBlockModel>(R"({"type": "blob", "color": {"hex": "rosy"}})"), sprites);
    EXPECT_FALSE(blob.Shape);
    EXPECT_EQ(blob.Color(), (Color{0, 0, 0, 0}));
}

TEST(JuniorBlocks, TheBackpackTakesNoMoreThanThePatternsOnTheBoardNeed) {
    TestApp app;
    PlacedAreas& board = app.stage.Root().AddChild("board").Add<PlacedAreas>();
    auto& inventory = Use<ReferenceInventoryController>(app.stage);
    const auto isFull = [&] { return Use<PowerSpawnController>(app.stage).AllBlocksCollected(); };
    const auto block = Sent<BuildingBlockModel>(R"({"id": 7})");
    int offered = 0;
    inventory.OnReferenceAdded.Add(board, [&](const auto&) { ++offered; });

    // With no pattern on the board the need is 0, so the block is refused, yet it is still
    // announced.
    inventory.Add(block);
    EXPECT_EQ(inventory.GetTotalAmount(), 0);
    // Nothing is missing here either, but a board without patterns never counts as collected.
    EXPECT_FALSE(isFull());

    const auto area = Sent<AreaModel>(R"({"pattern": {"grid_blocks": [{"build_block_id": 7}]}})");
    // The same area stands there twice, so block 7 is needed twice and the third offer is refused.
    board.areasUnlocked = {area, area};
    for (const bool isNeeded : {true, true, false}) {
        inventory.Add(block);
        EXPECT_EQ(inventory.BuildingBlockIsNeeded(), isNeeded);
    }
    // One offer before the areas came and three after, whether taken or not.
    EXPECT_EQ(offered, 4);
    EXPECT_TRUE(isFull());
    // The two that were taken can be removed. The third try finds no entry for the id.
    for (const bool isThere : {true, true, false}) EXPECT_EQ(inventory.TryRemove(block), isThere);
}

TEST(JuniorCamera, AFocusHoldsForFourSecondsAndChoosingAnAreaRefusesIt) {
    using enum CameraModes;
    TestApp app;
    Node& thing = app.stage.Root().AddChild("thing");
    CameraController& camera = Use<CameraController>(app.stage);
    std::vector<CameraModes> modes;
    bool takesInput = true;
    camera.OnCameraModeTransitionRequested.Add(thing, [&](CameraModes mode) { modes.push_back(mode); });
    Use<AppController>(app.stage).OnToggleInput.Add(thing, [&](bool on) { takesInput = on; });

    // The mode changes only through the listener that the camera adds in OnLoaded, so the camera
    // has to be fetched before this.
    Use<AreaController>(app.stage).StartAreaSelection();
    camera.RequestCameraToFocusOnElementMode(thing);
    camera.RequestCameraToSignPostMode(thing);
    camera.RequestCameraToPlayMode();
    EXPECT_EQ(modes, std::vector{AreaSelectMode});

    // Sets the mode directly, so it gets out of the area selection where the request above was
    // refused.
    camera.ChangeCameraToPlayMode();
    for (int request = 0; request < 2; ++request) {
        camera.RequestCameraToFocusOnElementMode(thing);
        // Stops shortly before the 1.5 + 2.5 seconds of a focus are over. The second round starts
        // that time again; if the first timer still ran, it would end within these steps and
        // touches would be back on.
        app.Step(230);
        camera.RequestCameraToPlayMode();
        EXPECT_FALSE(takesInput);
    }
    // Together with the 230 steps since the second request, this passes the end of the focus.
    app.Step(15);
    EXPECT_TRUE(takesInput);
    // The second focus adds no entry, since the mode was already the same, and the last PlayMode
    // comes from the sequence.
    EXPECT_EQ(modes, (std::vector{AreaSelectMode, PlayMode, FocusOnElementMode, PlayMode}));
}

}  // namespace
}  // namespace Kelmo::Junior
