#include "junior/audio/voice_lines.h"
#include "junior/backpack/building_block_ui.h"
#include "junior/backpack/grid_manager.h"
#include "junior/backpack/inventory_ui_manager.h"
#include "junior/blocks/inventory_items.h"
#include "junior/elements/hop_beside.h"
#include "junior/island/building_block_spawn_manager.h"
#include "testing/island_app.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

class BuildingApp : public IslandApp {
public:
    BuildingApp(const std::string& world, std::size_t areas, Vec2 window = {1280, 800}) : IslandApp(window) {
        EnterGrown(world, areas);
        Scene().BuildingBlockSpawnManager->StopSpawning();
        Wait(2);
    }

    void CollectAll() {
        for (const Ref<AreaModel>& area : Scene().AreaManager->GetUnlockedAreaModelsAvailable())
            for (const PatternBlockEntry& entry : area->pattern->grid_blocks) Collect(entry.build_block_id);
    }
    void TapBackpack() {
        stage.pointers.Press(0, finger = Find("backpack")->Bounds().Centre());
        Release();
        Wait(2);
    }

    Ref<DraggableBlock> LooseBlock(int id) {
        for (const Ref<DraggableBlock>& block : Find("blocks")->GetAllBelow<DraggableBlock>())
            if (block->reference()->ReferenceID() == id) return block;
        throw std::runtime_error("no such block lies about");
    }
    Vec2 PlaceOf(Cell at) {
        const auto cells = Find("table")->GetAllBelow<GridCellDropTarget>();
        return (*std::ranges::find(cells, at, &GridCellDropTarget::GridPos))->node->StagePosition().Flat();
    }
    void Move(const DraggableBlock& block, Vec2 to) {
        block.node->SetOrder(block.node->Parent()->Children().size() - 1);
        stage.pointers.Press(0, block.node->StagePosition().Flat());
        Step();
        stage.pointers.Move(0, finger = to);
        Step();
        Release();
    }
    std::vector<Cell> TakenCells() {
        std::vector<Cell> cells;
        Use<GridController>().LoopThroughEntries([&](const auto& entry) { cells.push_back(entry.gridPosition); });
        return cells;
    }
};

TEST(Building, ABlockThatIsPutBackLeavesTheBackpackFreeAndNoneGetsOutOfReach) {
    BuildingApp app("garden", 5);
    app.Collect(2);
    app.TapBackpack();
    app.stage.pointers.Press(0, app.finger = app.Find("board")->Bounds().PointAt({0.5f, 1.1f}));
    app.Release();
    EXPECT_FALSE(app.Use<GridController>().IsGridOpen) << "a tap beside the board closes it, too";
    app.Wait(2);
    app.TapBackpack();
    const Ref<DraggableBlock> block = app.LooseBlock(2);
    app.Move(*block, {app.stage.Root().Bounds().max.x - 2, 0});
    EXPECT_TRUE(app.CanTap(*block->node));
    app.Move(*block, app.Find("backpack")->Bounds().Centre());
    app.SavePicture("junior-put-back");
    EXPECT_TRUE(app.CanTap(*block->node));
    app.TapBackpack();
    EXPECT_FALSE(app.Use<GridController>().IsGridOpen);
}

TEST(Building, ABlockIsGrippedWithTwoFingersAsWellAsWithOne) {
    BuildingApp app("garden", 5);
    app.Collect(2);
    app.TapBackpack();
    const Node& block = *app.LooseBlock(2)->node;
    const Vec2 from = block.StagePosition().Flat(), to = app.PlaceOf({1, 1}), thumb{-40, -20};
    Pointers& touch = app.stage.pointers;
    touch.Press(0, from);
    touch.Press(1, from + thumb);
    touch.Move(0, to);
    touch.Move(1, to + thumb);
    app.Step();
    EXPECT_LT((block.StagePosition().Flat() - to).Length(), 1);
}

TEST(Building, TheChildHearsWhenItHasAllForTheNewestSign) {
    BuildingApp app("garden", 5);  // whose older sign still wants a circle
    const Ref<AudioClip> ready = app.Use<VoiceLines>().Clip("backpackFullAudioClipSelector-1");
    const auto calls = [&] { return std::ranges::count(app.heard, ready, &IslandApp::Heard::clip); };
    app.Use<AudioController>().StopAllAudio();
    app.Use<AudioController>().SetVoiceLinePlaying(true);
    app.Collect(2);
    app.Collect(3);
    app.Wait(1);
    EXPECT_EQ(calls(), 0) << "Mivo is still speaking";
    app.Use<AudioController>().SetVoiceLinePlaying(false);
    app.Wait(0.5f);
    EXPECT_EQ(calls(), 1);
}

TEST(Building, WhoOpensTheBackpackHearsHowToBuildOnceMivoIsSilent) {
    BuildingApp app("garden", 5);
    app.CollectAll();
    const auto isHeard = [&](const std::string& help) {
        return std::ranges::count(app.heard, app.Use<VoiceLines>().Clip(help), &IslandApp::Heard::clip) == 1;
    };
    AudioController& audio = app.Use<AudioController>();
    app.Wait(20);  // all has been said
    app.TapBackpack();
    EXPECT_TRUE(isHeard("enoughForSinglePatternAudioClipSelector-1"));
    app.TapBackpack();

    audio.StopAllAudio();
    audio.SetVoiceAudioEvent({.AudioPriorityType = EAudioPriorityType::Objective});
    app.TapBackpack();
    EXPECT_FALSE(isHeard("enoughForSinglePatternAudioClipSelector-2"));
    audio.ClearAudioPriority();
    app.Wait(0.1f);
    EXPECT_TRUE(isHeard("enoughForSinglePatternAudioClipSelector-2"));
}

TEST(Building, ShapesMakeTheirElementAndOtherBlocksStayOnTheGrid) {
    BuildingApp app("garden", 5);  // a circle makes a ball; a triangle (3) over a square (2) makes a hut
    app.Collect(2);
    app.Collect(3);
    app.Collect(1);
    app.TapBackpack();
    const auto square = app.LooseBlock(2), triangle = app.LooseBlock(3);
    app.Move(*square, app.PlaceOf({1, 1}) + Vec2{50, 30});
    app.Move(*triangle, app.PlaceOf({2, 1}));
    EXPECT_EQ(app.TakenCells(), (std::vector<Cell>{{1, 1}, {2, 1}})) << "turned, it is no match";
    EXPECT_EQ(square->node->StagePosition().Flat(), app.PlaceOf({1, 1}));

    app.Move(*triangle, {-700, 300});
    EXPECT_EQ(app.TakenCells(), (std::vector<Cell>{{1, 1}}));
    app.Move(*app.LooseBlock(1), app.PlaceOf({3, 3}));
    app.Wait(1.6f);
    app.TapBackpack();
    EXPECT_FALSE(app.Use<GridController>().IsGridOpen) << "not while the show lasts";
    app.WaitUntil([&] { return bool(app.Element(EElementId::Ball)); });
    app.Wait(2);
    EXPECT_EQ(app.Element(EElementId::Ball)->Position().y, 0);
    EXPECT_EQ(app.Use<ReferenceInventoryController>().GetTotalAmount(), 2);
    EXPECT_EQ(app.TakenCells(), (std::vector<Cell>{{1, 1}}));

    app.TapBackpack();
    app.Move(*triangle, app.PlaceOf({1, 2}));
    app.WaitUntil([&] { return bool(app.Element(EElementId::Hut)); });
    EXPECT_EQ(app.Use<ReferenceInventoryController>().GetTotalAmount(), 0);
    app.Wait(2);
    EXPECT_GT(std::abs(app.Scene().MainCharacter->StagePosition().x - app.Element(EElementId::Hut)->Position().x), 2)
        << "it would be hidden behind the hut";
}

TEST(Building, WhatIsBuiltBehindASignComesOutBesideIt) {
    BuildingApp app("meadow", 3);
    const Vec3 sign = app.Element(EElementId::Signpost)->Position();
    app.Scene().MainCharacter->SetStagePosition(sign + Vec3{-0.2f, 0, 3});
    app.Use<GridController>().CreateElement(
        app.Use<ElementMapperController>().GetTemplateByElementId(EElementId::Seeds));
    app.Wait(4);
    const Ref<ElementBehaviourManager> seeds = app.Element(EElementId::Seeds);
    EXPECT_GT(std::abs(seeds->Position().x - sign.x), 1.2f);
    EXPECT_FALSE(WouldBeHidden(*seeds, seeds->Position()));
}

TEST(Building, NobodyStaysBehindATreeThatHasNoLandBesideIt) {
    BuildingApp app("meadow", 3);
    const Ref<ElementBehaviourManager> kelmo = app.Element(EElementId::MainCharacter);
    kelmo->SetPosition({-1.6f, 0, -2.2f});  // a step from the shore
    app.Use<GridController>().CreateElement(
        app.Use<ElementMapperController>().GetTemplateByElementId(EElementId::Tree));
    app.Wait(4);
    EXPECT_FALSE(WouldBeHidden(*kelmo, kelmo->Position()));
}

TEST(Building, TheLegendHidesWhatIsToComeAndTheNextWorldHasAnEmptyGrid) {
    BuildingApp app("meadow", 5, {1200, 540});
    app.CollectAll();
    app.TapBackpack();
    app.Move(*app.Find("blocks")->GetBelow<DraggableBlock>(), app.PlaceOf({0, 0}));
    app.SavePicture("junior-build-shapes");
    std::size_t locked = 0;
    for (const Ref<Node>& item : app.Find("legend")->Children()) locked += item->Find("question")->IsActive();
    EXPECT_EQ(app.Find("legend")->Children().size(), 5u);
    EXPECT_EQ(locked, 5 - app.Scene().AreaManager->GetUnlockedAreaModelsAvailable().size());

    ASSERT_EQ(app.TakenCells().size(), 1u);
    app.Enter("beach");
    EXPECT_TRUE(app.TakenCells().empty());
    EXPECT_FALSE(app.Use<GridController>().IsGridOpen);
}

TEST(Building, NoBlockLandsOnTheBackpackThatClosesTheGrid) {
    BuildingApp app("beach", 7);
    app.CollectAll();
    app.TapBackpack();
    const Rect backpack = app.Find("backpack")->Bounds();
    for (const Ref<DraggableBlock>& block : app.Find("blocks")->GetAllBelow<DraggableBlock>())
        EXPECT_FALSE(block->node->Bounds().Overlaps(backpack)) << block->reference()->ReferenceID();
    app.TapBackpack();
    EXPECT_FALSE(app.Use<GridController>().IsGridOpen);
}

TEST(Building, AWordIsReadSoundBySoundBeforeItComesTrue) {
    BuildingApp app("autumn", 6);
    app.Wait(15);  // until Mivo has told what is to be done
    app.CollectAll();
    app.TapBackpack();
    const Ref<Pattern> word = app.Scene().AreaManager->GetLatestAreaModelWithPattern()->pattern;
    std::vector<Ref<AudioClip>> sounds;
    const int firstCell = GridManager::VisibleWindow({5, 1}, app.Use<GridController>().GridMinBounds()).first.x;
    for (const PatternBlockEntry& letter : word->grid_blocks) {
        app.Move(*app.LooseBlock(letter.build_block_id), app.PlaceOf({firstCell + letter.x, 0}));
        sounds.push_back(app.Use<BuildingBlockController>().GetModel(letter.build_block_id)->AudioClip);
    }
    sounds.push_back(word->AudioClip);
    double due = app.stage.clock.game + 0.5;
    app.heard.clear();
    EXPECT_FALSE(app.Sees("backpack"));
    app.SavePicture("junior-build-letters");

    app.WaitUntil([&] { return app.Sees("backpack"); });
    ASSERT_EQ(app.heard.size(), sounds.size());
    for (std::size_t i = 0; i < sounds.size(); ++i) {
        EXPECT_EQ(app.heard[i].clip, sounds[i]);
        EXPECT_NEAR(app.heard[i].at, due, 0.11);
        due += sounds[i]->Seconds() + (i + 2 < sounds.size() ? 0.25 : 0);
    }
    app.WaitUntil([&] { return bool(app.Element(word->GetElement()->model->id)); });
}

TEST(Building, TheBackpackCanShowItsBlocksAsPlainOnesOfTheirColour) {
    BuildingApp app("garden", 5);
    app.Scene().InventoryUIManager->BuildBlockUITemplate = "animation_block_ui";
    app.Collect(2);
    app.TapBackpack();
    const Ref<DraggableBlock> block = app.LooseBlock(2);
    ASSERT_TRUE(block.As<AnimationBlockUI>());
    EXPECT_EQ(block->node->Find("image")->Get<Picture>()->color,
              app.Use<BuildingBlockController>().GetModel(2)->Color());
    app.Move(*block, app.PlaceOf({1, 1}));
    EXPECT_EQ(app.TakenCells(), (std::vector<Cell>{{1, 1}}));
}

TEST(Building, TheMiddleOfTheGridIsShown) {
    EXPECT_EQ(GridManager::VisibleWindow({5, 3}, {3, 1}), std::pair(Cell{1, 1}, Cell{4, 2}));
    EXPECT_EQ(GridManager::VisibleWindow({6, 2}, {3, 2}), std::pair(Cell{1, 0}, Cell{4, 2}));
    EXPECT_EQ(GridManager::VisibleWindow({2, 1}, {3, 1}), std::pair(Cell{0, 0}, Cell{2, 1}));
}

TEST(Building, AnInventoryItemShowsItsCountFromTwoOn) {
    TestApp app;
    BuildingBlockModel sent;
    sent.text = "oo";
    const auto item = app.Open("grapheme_inventory_item")->Get<BuildingBlockInventoryItem>();
    for (const int count : {1, 2}) {
        item->ApplyModel(Make<GraphemeBlockModel>(sent), count);
        EXPECT_EQ(app.Sees("counter"), count == 2);
    }
    EXPECT_EQ(app.Find("count")->Get<Text>()->text, "2");
    EXPECT_EQ(app.Find("label")->Get<Text>()->text, "oo");
}

TEST(RingSpread, ItemsTakeTheInnerAndTheOuterHalfInTurnAndGatherInTheCorner) {
    TestApp app;
    const auto ring = app.OpenText(R"(panel: size=800
    CanvasGroup
    SpreadUIUtility forbidden=middle
    middle: size=200
    first:
    hidden: active=false
    second:
    third:
)")->Get<SpreadUIUtility>();
    int gathered = 0;
    ring->Recollect([&] { ++gathered; });
    ring->Spread();
    EXPECT_FALSE(IsInteractable(*ring->node));
    app.Step(90);
    EXPECT_TRUE(IsInteractable(*ring->node));

    const std::tuple<const char*, int, bool> items[]{{"first", 120, true}, {"second", 240, false}, {"third", 0, true}};
    for (const auto& [name, angle, isInner] : items) {
        const Vec2 place = app.Find(name)->position;
        EXPECT_NEAR(std::remainder(Degrees(std::atan2(place.y, place.x)) - angle, 360), 0, 5) << name;
        EXPECT_NEAR(std::max(std::abs(place.x), std::abs(place.y)), isInner ? 175 : 325, 75) << name;
    }
    ring->Recollect([&] { ++gathered; });
    app.Step(90);
    EXPECT_EQ(gathered, 1);
    EXPECT_EQ(app.Find("second")->position, (Vec2{-396, -396}));
    EXPECT_EQ(app.Find("middle")->position, Vec2());
}

}  // namespace
}  // namespace Kelmo::Junior
