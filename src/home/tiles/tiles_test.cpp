#include "home/tiles/featured_mission_grid.h"
#include "home/tiles/item_tiles.h"
#include "home/tiles/play_tile.h"
#include "home/tiles/subject_grid.h"
#include "testing/test_app.h"
#include "testing/test_cache.h"
#include "ui/images/image_reference.h"

#include <gtest/gtest.h>

namespace Kelmo::App::Mission {
namespace {

struct TilesTest : testing::Test {
    TilesTest() {
        app.graph.Provide<IImageDownloader>(cache, "ContentNavigation");
        app.graph.Provide<IAudioDownloader>(cache, "ContentNavigation");
    }
    template <class T>
    Ref<T> Open(const std::string& name, float width) {
        const std::string screen = "screen: size=" + std::to_string(width) + ",900\n";
        return app.OpenText(screen + "    part: " + name + " anchors=fill")->GetBelow<T>();
    }

    const Ref<TestCache> cache = Make<TestCache>();
    TestApp app{TestApp::tablet};
};

TEST_F(TilesTest, AMissionShowsHowFarItIs) {
    const Ref<PlayTile> tile = app.OpenText("screen:\n    tile: play_tile")->GetBelow<PlayTile>();
    const struct {
        float progress;
        bool isNew, hasIcon, hasBar;
    } cases[] = {{0, false, true, false}, {0.5f, false, false, true}, {1, false, true, false}, {0, true, false, false}};
    for (const auto& [progress, isNew, hasIcon, hasBar] : cases) {
        const auto mission = Make<MissionTrainerModel>();
        mission->title = std::string(51, 'a');
        mission->levels_progress = progress;
        mission->is_new = isNew;
        tile->ApplyModel(mission);
        app.Step();
        EXPECT_EQ(app.Sees("play_tile_icon"), hasIcon) << progress;
        EXPECT_EQ(app.Sees("play_tile_progress"), hasBar) << progress;
        EXPECT_EQ(app.Find("label")->Get<Text>()->text, std::string(47, 'a') + "...");
    }
}

TEST_F(TilesTest, ProposesAsManyMissionsAsFit) {
    const struct {
        float width;
        std::size_t missions, shown;
    } cases[] = {{1296, 4, 2}, {1850, 4, 2}, {1896, 4, 3}, {600, 4, 2}, {1896, 1, 1}};
    for (const auto& [width, missions, shown] : cases) {
        const Ref<FeaturedMissionGrid> grid = Open<FeaturedMissionGrid>("featured_mission_grid", width);
        const auto featured = Make<FeaturedTrainers>(app.bus);
        for (std::size_t i = 0; i < missions; ++i) featured->trainerModels.push_back(Make<MissionTrainerModel>());
        grid->ApplyModel(featured, FeaturedMissionGrid::MissionTypeGrid::Featured);
        app.Step(2);
        EXPECT_EQ(grid->node->GetAllBelow<PlayTile>().size(), shown) << width;
        EXPECT_EQ(bool(grid->node->GetBelow<MissionCard>()), missions == 1);
    }
}

TEST_F(TilesTest, ALevelShowsHowFarItIsAndOpensUnlessItIsLocked) {
    const Ref<MissionItem> tile = app.OpenText("screen:\n    tile: mission_item")->GetBelow<MissionItem>();
    const struct {
        const char* state;
        ImagesEnum icon;
        bool hasBar, isOpen;
    } cases[] = {{"not-started", ImagesEnum::Play, false, true},
                 {"in-progress", ImagesEnum::Play, true, true},
                 {"completed", ImagesEnum::CorrectvinkChunky, false, true},
                 {"locked", ImagesEnum::Lock, false, false}};
    for (const auto& [state, icon, hasBar, isOpen] : cases) {
        const auto quiz = Make<QuizModel>();
        quiz->state = state;
        quiz->percent_completed_ratio = 0.5f;
        tile->ApplyModel(quiz);
        app.Step();
        EXPECT_EQ(app.Find("mission_status_icon")->Get<ImageReference>()->Image(), icon) << state;
        EXPECT_EQ(app.Sees("progress"), hasBar) << state;
        EXPECT_EQ(tile->node->Get<IButton>()->Interactable(), isOpen) << state;
    }
    tile->ApplyModel(Make<QuizModel>());
    EXPECT_FALSE(app.Sees("mission_status_icon"));
}

TEST_F(TilesTest, APictureWithoutTransparentGroundFillsItsTile) {
    const Ref<ContentImage> icon = app.OpenText("screen:\n    tile: content_navigation_tile")->GetBelow<ContentImage>();
    for (const bool isFull : {true, false, true}) {
        const std::string ground = isFull ? R"(<rect width="9" height="9"/>)" : R"(<circle cx="5" cy="5" r="3"/>)";
        const std::string svg = R"(<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9">)" + ground + "</svg>";
        icon->OnSpriteSet(Make<Sprite>(Artwork(svg)));
        EXPECT_EQ(app.Sees("picture"), isFull);
        EXPECT_EQ(icon->Image()->IsRunning(), !isFull);
    }
}

TEST_F(TilesTest, BattlesStandInTheOrderOfTheServer) {
    const Ref<Node> grid = app.OpenText("grid:\n    MultiplayerGrid\n    live_battle:\n    splash_battle:");
    app.bus->Publish("model://special-mission/priority-ordering", Json{"splash_battle", "chess", "live_battle"});
    EXPECT_EQ(grid->Children()[0]->name, "splash_battle");
    EXPECT_EQ(grid->Children()[1]->name, "live_battle");
}

TEST_F(TilesTest, ASubjectThatIsAloneIsLarge) {
    const Ref<SubjectGrid> grid = Open<SubjectGrid>("subject_grid", 1080);
    const auto root = Make<ContentRootModel>(app.bus);
    for (const std::size_t count : {1, 3, 1}) {
        root->subjects.clear();
        while (root->subjects.size() < count) root->subjects.push_back(Make<ContentNavigationModel>());
        grid->ApplyModel(root);
        app.Step(2);
        const auto tiles = grid->node->GetAllBelow<ContentNavigationTile>();
        ASSERT_EQ(tiles.size(), count);
        EXPECT_EQ(tiles[0]->node->rect.Size().x, count == 1 ? 660 : 320);
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
