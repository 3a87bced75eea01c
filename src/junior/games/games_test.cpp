#include "engine/drawing/sprites.h"
#include "junior/audio/audio_controller.h"
#include "junior/common/test_services.h"
#include "junior/games/test_game_player.h"
#include "junior/games/theme_mappers.h"
#include "junior/matching/circle_layout_utility.h"
#include "junior/world/world_reference_controller.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

struct LearningGamesTest : testing::Test {
    LearningGamesTest() {
        app.FetchToken();
        app.frameRate = 20;
        games.OnExitGame.Add(*listener, [this](bool success) { exits += success ? "won " : "left "; });
    }
    void Start(const std::string& type, const std::string& name) {
        const auto link = Make<Href>();
        link->href = "/games/" + name;
        games.StartLearningGame(type, link);
        app.Step(3);
    }
    Json Result() {
        app.Until([&] { return !games.IsGamePlaying(); }, 600);
        return Json::parse(app.SentTo("/end").back().body);
    }

    Outside outside;
    ServicesApp app{outside};
    GamePlayer child{app};
    LearningGameController& games = app.Use<LearningGameController>();
    const Ref<RefTarget> listener = Make<RefTarget>();
    std::string exits;
};

TEST_F(LearningGamesTest, EveryThemeHasItsArtInBothGames) {
    using enum ELearningGameThemeId;
    Sprites& sprites = app.stage.Shared<Sprites>();
    const ThemeMapper mappers[] = {CombinationGameThemeMapperController(), MatchingGameThemeMapperController()};
    for (const ThemeMapper& mapper : mappers)
        for (const ELearningGameThemeId theme : {Autumn, Beach, Tutorial}) {
            const CombinationGameMap* const map = mapper.GetTemplateByThemeId(theme);
            ASSERT_TRUE(map);
            EXPECT_TRUE(sprites.Find(map->BackgroundImage) && sprites.Find(map->SourceParent));
        }
}

TEST_F(LearningGamesTest, GuestsThatWereServedWithoutAWrongMoveAreTheScore) {
    Start("", "counting-4");
    Ref<CombinationRequest> guest = child.Guest();
    const auto guests = static_cast<double>(app.Find("guests")->Children().size());
    const Ref<IngredientSource> wanted = child.Ingredient(guest, true);
    child.DragTo(*wanted, {-500, 300});
    EXPECT_EQ(guest->GetAddedAmount(wanted->IngredientID()), 0) << "a drop beside the order";
    child.DragTo(*wanted, guest->node->Find("character")->Bounds().Centre());
    EXPECT_EQ(guest->GetAddedAmount(wanted->IngredientID()), 1) << "handed to the guest itself";
    app.SavePicture("junior-combination");
    while (!guest->IsRequestComplete()) child.Give(guest, child.Ingredient(guest, true));
    child.Give(guest, wanted);  // too late to count as one too many
    child.Wait(3);

    guest = child.Guest();
    child.Give(guest, child.Ingredient(guest, false));
    EXPECT_NE(guest->node->Find("character")->Get<Picture>()->sprite->name.find("impatient.png"), std::string::npos);
    while (!app.Find("guests")->Children().empty()) child.Serve();
    child.Wait(2);
    app.SavePicture("junior-combination-end");
    app.Tap("close");

    const Json result = Result();
    EXPECT_NEAR(result["correct_ratio"], (guests - 1) / guests, 1e-4);
    EXPECT_EQ(result["state"], "completed");
    EXPECT_EQ(exits, "won ");
}

TEST_F(LearningGamesTest, AGuestGrowsImpatientAgainAndAgain) {
    Start("combination_game", "rhyming-1");
    const Ref<CombinationRequest> guest = child.Guest();
    app.SavePicture("junior-rhyming");
    const double start = app.stage.clock.game - 1;
    std::vector<double> frowns;
    std::vector<std::string> said;
    guest->OnWrongMove.Add(*listener, [&] { frowns.push_back(app.stage.clock.game - start); });
    app.Use<AudioController>().OnPlayVoice.Add(
        *listener, [&](const Ref<AudioSource>& line) { said.push_back(line->Clip()->name); });
    child.Wait(21);
    ASSERT_EQ(frowns.size(), 2u);
    EXPECT_NEAR(frowns[1] - frowns[0], 5 + 1 + 4, 0.2) << "one unit ordered, and four on the shelf";
    ASSERT_EQ(said.size(), 2u) << "it asks again";
    EXPECT_NE(said[0], said[1]) << "and then says how to answer";

    child.Serve();
    child.Serve();
    app.Tap("close");
    EXPECT_EQ(Result()["correct_ratio"], 0.25);
    EXPECT_EQ(Result()["state"], "interrupted");
}

TEST_F(LearningGamesTest, NobodyCutsOffAGuestWhoThanksAndAtTheEndAllSayTheWayOut) {
    Start("combination_game", "rhyming-1");
    AudioController& audio = app.Use<AudioController>();
    std::vector<std::string> said;
    audio.OnPlayVoice.Add(*listener, [&](const Ref<AudioSource>& line) { said.push_back(line->Clip()->name); });
    for (int guests = 0; guests < 4; ++guests) {
        const Ref<CombinationRequest> guest = child.Guest();
        while (audio.IsVoiceLinePlaying()) app.Step();
        double end = 0;
        const Ref<RefTarget> thisTime = Make<RefTarget>();
        audio.OnPlayVoice.Add(*thisTime, [&](const Ref<AudioSource>& line) {
            EXPECT_GE(app.stage.clock.game, end - 0.06) << line->Clip()->name;
            end = app.stage.clock.game + line->Clip()->Seconds();
        });
        child.Serve();
    }
    child.Wait(5);
    ASSERT_FALSE(audio.IsVoiceLinePlaying());
    const std::string wayOut = said.back();
    said.clear();
    const Node& dancer = *app.Find("served")->Children().front()->Find("character");
    app.stage.pointers.Press(0, app.finger = dancer.Bounds().Centre());
    app.Release();
    EXPECT_EQ(said, std::vector{wayOut});
    child.Wait(20);
    EXPECT_EQ(said, std::vector(2, wayOut)) << "also unasked";
}

TEST_F(LearningGamesTest, TheGroundTellsWhatToDoUntilAllIsMatched) {
    Start("matching_game", "twins");
    AudioController& audio = app.Use<AudioController>();
    child.Spots();
    const auto tapTheGround = [&] {
        app.Until([&] { return !audio.IsVoiceLinePlaying(); }, 600);
        app.stage.pointers.Press(0, app.finger = app.Find("rewardBox")->Bounds().Centre());
        app.Release();
        return audio.IsVoiceLinePlaying();
    };
    EXPECT_TRUE(tapTheGround());
    while (child.FindGroup()) {}
    EXPECT_FALSE(tapTheGround());
}

TEST_F(LearningGamesTest, ItsSceneryFillsTheWindowHoweverWideThatBecomes) {
    Start("combination_game", "rhyming-1");
    child.Guest();
    app.stage.screen.pixels = {2560, 1080};
    app.Step(2);
    const Rect window = app.stage.Root().Bounds();
    EXPECT_GE(app.Find("endscreen")->Bounds().min.x, window.max.x - 0.1f);
    EXPECT_GE(app.Find("shelf")->Bounds().Size().x, window.Size().x);
    app.SavePicture("junior-combination-wide");
}

TEST_F(LearningGamesTest, ANarrowWindowShowsAllThatIsToBeMatchedAndWon) {
    const auto holds = [](const Node& all, const Node& part) {
        const Rect inner = part.Bounds().Without({1, 1, 1, 1});
        return all.Bounds().Contains(inner.min) && all.Bounds().Contains(inner.max);
    };
    Start("matching_game", "dots");
    child.Spots();
    app.stage.screen.pixels = {560, 860};
    app.Step(2);
    const Node& window = app.stage.Root();
    EXPECT_TRUE(holds(*app.Find("background"), window));
    for (const Ref<MatchingGameSpot>& spot : child.Spots()) EXPECT_TRUE(holds(window, *spot->node));
    app.SavePicture("junior-matching-narrow");
    while (child.FindGroup()) {}
    const Ref<Node> reward = app.Find("rewardBox.reward");
    app.Until([&] { return reward->scale.x == 1; }, 600);
    EXPECT_TRUE(holds(window, *reward));
    app.SavePicture("junior-reward-narrow");
}

TEST_F(LearningGamesTest, ATapThatSlipsNamesTheIngredientAndCostsNothing) {
    Start("combination_game", "counting-5");
    const Ref<CombinationRequest> guest = child.Guest();
    int wrong = 0, named = 0;
    guest->OnWrongMove.Add(*listener, [&] { ++wrong; });
    app.Use<AudioController>().OnAudioRequested.Add(*listener, [&](const AudioEvent& sound) {
        named += sound.AudioPriorityType == EAudioPriorityType::Parallel;
    });
    const Ref<IngredientSource> source = child.Ingredient(guest, true);
    child.DragTo(*source, source->View().Bounds().Centre() + Vec2{5, 12});
    EXPECT_EQ(std::pair(named, wrong), std::pair(1, 0));
}

TEST_F(LearningGamesTest, AGuestWhomTheGameDoesNotKnowShowsOnlyItsOrder) {
    const auto order = Make<CombinationRequestModel>();
    order->character_id = 12;
    order->request_text = "boom";
    const Ref<Node> guest = app.stage.templates.Instantiate("combination_request", app.stage.Root());
    guest->Get<CombinationRequest>()->ApplyModel(order, *Make<CombinationGameModel>());
    EXPECT_FALSE(guest->Find("label")->IsActive());
    EXPECT_TRUE(app.HasLogged("Couldn't find character model for id: 12"));
}

TEST_F(LearningGamesTest, MemorySpotsTurnBackUnlessTheyBelongTogether) {
    Start("Matching_Game", "memory-1");
    const std::vector<Ref<MatchingGameSpot>> spots = child.Spots();
    ASSERT_EQ(spots.size(), 8u);
    const auto faceUp = [&] {
        return std::ranges::count_if(spots, [](const auto& spot) {
            return spot->node->Find("picture")->template Get<Picture>()->IsEnabled();
        });
    };
    const auto other = *std::ranges::find_if(spots, [&](const auto& spot) {
        return spot->GetItemModel().id != spots[0]->GetItemModel().id;
    });
    app.Tap(*spots[0]->node);
    child.Select(spots[0]);
    EXPECT_EQ(faceUp(), 1) << "the second tap came too soon";
    app.SavePicture("junior-memory");
    child.Select(spots[0]);
    EXPECT_EQ(faceUp(), 0);
    child.Select(spots[0]);
    child.Select(other);
    EXPECT_EQ(faceUp(), 0);

    child.FindGroup();
    app.Tap("close");
    EXPECT_EQ(Result()["correct_ratio"], 0.25);

    app.Step();
    app.backend.Misbehave({.path = "/speech/*/*", .kind = Backend::Fault::Kind::Answer});  // and is tried again
    Start("matching_game", "twins");
    app.Tap("close");
    EXPECT_EQ(Result(), Json::parse(R"({"duration": 0.0, "correct_ratio": 0.0, "state": "interrupted"})"))
        << "left while it loads";
    EXPECT_EQ(exits, "left left ");
}

TEST_F(LearningGamesTest, AGamesOwnMusicTakesThePlaceOfTheWorldsForAsLongAsItLasts) {
    const Ref<WorldModel> world = app.Use<WorldReferenceController>().CurrentWorld = Make<WorldModel>();
    world->sfx_background_audio_clip = Make<AudioClip>("world", Samples{{100, 1, 1000}, std::vector<short>(1000)});
    std::string music;
    app.Use<AudioController>().OnAudioRequested.Add(*listener, [&](const AudioEvent& sound) {
        if (sound.clip && sound.type == EAudioType::Music) music += sound.clip->name == "world" ? "world " : "game ";
    });
    Start("matching_game", "memory-2");
    child.Spots();
    EXPECT_EQ(music, "game ");
    app.Tap("close");
    EXPECT_EQ(music, "game world ");
    app.Use<WorldReferenceController>().CurrentWorld = nullptr;
}

TEST_F(LearningGamesTest, AWonMatchingGameOpensItsBoxAndEndsByItself) {
    Start("matching_game", "first-letters");
    child.Spots();
    app.SavePicture("junior-matching");
    while (child.FindGroup()) {}
    app.Until([&] { return app.Find("circle")->Children().size() == 10; }, 600);
    child.Wait(2.5f);
    app.SavePicture("junior-matching-end");
    EXPECT_NE(app.Find("rewardBox.box")->Get<Picture>()->sprite->name.find("box-open.png"), std::string::npos);
    EXPECT_EQ(Result()["correct_ratio"], 1);
    EXPECT_EQ(exits, "won ");
}

TEST_F(LearningGamesTest, EveryGameOfTheServerCanBeWon) {
    app.frameRate = 5;
    for (const auto& file : std::filesystem::directory_iterator(SOURCE_FOLDER "/backend/junior/content/games")) {
        const bool isMatching = Json::parse(std::ifstream(file.path())).contains("matches");
        Start(isMatching ? "matching_game" : "combination_game", file.path().stem());
        GamePlayer(app).Win();
        EXPECT_EQ(Result()["correct_ratio"], 1) << file.path();
    }
    EXPECT_FALSE(app.HasLogged("Failed"));
}

TEST_F(LearningGamesTest, AGameThatCannotBeFetchedGivesTheWorldBack) {
    Start("matching_game", "unknown");
    EXPECT_EQ(exits, "left ");
    EXPECT_FALSE(games.IsGamePlaying());
    EXPECT_TRUE(app.HasLogged("Failed to fetch GameModel: HTTP 404"));
}

TEST_F(LearningGamesTest, NobodyHasToWaitForAGame) {
    app.Answer("/junior/games/*", 503, 1);  // and is asked again
    Start("matching_game", "twins");
    EXPECT_TRUE(games.IsGamePlaying());
    app.Tap("game_way_out");
    EXPECT_EQ(exits, "left ");
    child.Wait(5);
    EXPECT_FALSE(games.IsGamePlaying()) << "it comes too late";
}

TEST(CircleLayout, GroupsAreArcsWithEqualGaps) {
    const auto group = [](std::vector<int> items, int times) {
        const auto set = Make<MatchItemSetModel>();
        set->items = std::move(items);
        set->match_count = times;
        return set;
    };
    const auto degreesOf = [](const CircleLayoutUtility::Slot& slot) {
        return std::fmod(std::atan2(slot.position.y, slot.position.x) * 180 / std::numbers::pi + 360, 360);
    };
    using CircleLayoutUtility::DistributeMatchSetsOnCircle;
    const auto two = DistributeMatchSetsOnCircle({group({1, 2}, 2), group({3, 4}, 2)}, {}, 8, 15, 10);
    ASSERT_EQ(two.size(), 8u);
    EXPECT_EQ(two[2].itemId, 1);
    EXPECT_NEAR(degreesOf(two[4]), 190, 0.01);

    const auto crowded = DistributeMatchSetsOnCircle(std::vector(10, group({1}, 1)), {}, 8, 60, 0);
    EXPECT_NEAR(degreesOf(crowded[1]), 32.4 + 3.6, 0.01);
    EXPECT_NEAR(degreesOf(DistributeMatchSetsOnCircle({group({1}, 0), group({2}, 1)}, {}, 8, 15, 10).at(0)), 25, 0.01);
}

}  // namespace
}  // namespace Kelmo::Junior
