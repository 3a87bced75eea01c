// The edition for younger children from end to end, with the real server.
#include "engine/files/files.h"
#include "engine/objects/random.h"
#include "junior/blocks/pattern_card.h"
#include "junior/games/test_game_player.h"
#include "junior/house/movie_theater.h"
#include "junior/island/signpost.h"
#include "junior/progress/curiosity_controller.h"
#include "testing/eye.h"
#include "testing/island_app.h"
#include "testing/junior_child.h"

#include <gtest/gtest.h>

namespace Kelmo::Junior {
namespace {

// Follows the way that the check of the content has found through all worlds: only what the voice asks for. But it
// cannot wait: it taps Kelmo while a building is celebrated, and pulls at whom it has just fed.
class PlayThrough {
public:
    using Element = JuniorChild::Element;

    // Who takes breaks leaves an unfinished land and comes back. Alone for a while, its animals may discover more.
    PlayThrough(JuniorApp& app, bool takesBreaks) : app(app), child(app), takesBreaks(takesBreaks) {
        app.Use<ElementMapperController>().OnElementInstantiated.Add(
            *listener, [this](ElementBehaviourManager& element, bool) { appeared.push_back(element.ToString()); });
    }

    void Visit(const Json& visit) {
        const Json& steps = visit["steps"];
        for (std::size_t i = 0; i < steps.size(); ++i) {
            const Json next = i + 1 < steps.size() ? steps[i + 1] : Json();
            if (takesBreaks && SendsAway(steps[i], next)) continue;
            Play(steps[i]);
            if (takesBreaks && CanGoOnLater(steps[i], next)) LeaveAndComeBack(visit["world"]);
        }
    }

private:
    void Play(const Json& step) try {
        if (step["do"] != "arrive") appeared.clear();
        if (step["do"] != "arrive" && !takesBreaks) app.network->sent.clear();
        Do(step);
        if (step["do"] == "build") TapKelmo();
        child.Rest();
        Check(step);
    } catch (const std::exception& error) {
        throw std::runtime_error(step.dump() + ": " + std::string(error.what()).substr(0, 300));
    }

    // ---- breaks ----

    void LeaveAndComeBack(const std::string& address) {
        app.Enter(address.substr(std::string_view("/worlds/").size()));
        child.Rest();
    }

    // Not with something in his hand.
    bool CanGoOnLater(const Json& step, const Json& next) {
        const WorldReferenceController& scene = app.Use<WorldReferenceController>();
        const bool isIsland = scene.IsIn(EWorldType::tutorial) || scene.IsIn(EWorldType::regular);
        const bool hasChangedIt = step.contains("appears") || step.contains("posts");
        return isIsland && hasChangedIt && !next.is_null() && next["do"] != "throw";
    }

    // Of two taps on a creature, the first is for one that follows already; after a break, none does.
    bool SendsAway(const Json& step, const Json& next) {
        if (step != next || step.contains("appears")) return false;
        const auto id = ValueAt<EElementId>(step, "element");
        const ElementTemplate* const tapped = app.Use<ElementMapperController>().GetTemplateByElementId(id);
        return tapped && tapped->model->IsRelatedToOrIs(EElementId::Creature);
    }

    // ---- steps ----

    void Do(const Json& step) {
        const std::string verb = step["do"];
        if (verb == "walk") child.WalkTo(child.Character()->Position() + way::left * 2);
        if (verb == "tap") Tap(step);
        if (verb == "drag") Drag(step);
        if (verb == "throw") child.Throw();
        if (verb == "place") child.ChooseField({step["coordinate"][0], step["coordinate"][1]});
        if (verb == "build") child.Build(step["blocks"]);
        if (verb == "collect") Collect(step["until"]);
        if (verb == "watch") WatchPoster(step["poster"]);
        if (verb == "gather") Gather(step);
    }

    // He would let go of what he holds, which may be needed.
    void TapKelmo() {
        const Element kelmo = child.Character();
        const auto grab = kelmo->GetBehaviourById(EBehaviourId::Grab).As<ITargetedBehaviour>();
        for (int taps = 0; taps < 5 && !grab->Target(); ++taps, app.Wait(0.5f))
            if (const std::optional<Vec2> grip = child.Grip(kelmo)) child.Touch(*grip);
    }

    // The newest of its kind that nobody holds.
    Element Find(const Json& step, const std::string& key, const Element& other = {}) {
        const auto isMeant = [&](const Element& element) {
            if (step[key] != element->ToString() || element->IsAttached() || element == other) return false;
            if (step.contains("to")) return step["to"] == element->Model().As<IWorldLoader>()->next_world_href->href;
            if (!step.contains("of")) return true;
            return element->node->Get<Signpost>()->ReferenceID() == static_cast<int>(ValueAt<EElementId>(step, "of"));
        };
        std::vector<Element> all = app.Use<ElementMapperController>().AllActiveElements();
        std::ranges::sort(all, std::greater(), [](const Element& element) { return element->node->Order(); });
        const auto found = std::ranges::find_if(all, isMeant);
        if (found == all.end()) throw std::runtime_error("there is no " + step[key].dump());
        return *found;
    }

    void Tap(const Json& step) {
        const Element element = Find(step, "element");
        const bool leadsAway = element->Model().Is<IWorldLoader>();
        child.Tap(element);
        if (leadsAway) child.WaitUntil("the next world", [&] { return !element; }, 60);
        if (step.contains("game")) GamePlayer(app).Win();
        if (step.contains("film")) child.WatchFilm();
    }

    void Drag(const Json& step) {
        const Element element = Find(step, "element"), receiver = Find(step, "onto", element);
        child.Drag(element, receiver);
        app.Wait(0.3f);
        const std::optional<Vec2> grip = receiver ? child.Grip(receiver) : std::nullopt;
        const Vec2 inwards{grip && grip->x > 0 ? -60.0f : 60.0f, 0};  // no finger gets beyond the edge of the screen
        if (grip) child.Pull(*grip, *grip + inwards);
    }

    void Collect(const Json& wanted) {
        std::map<int, int> blocks;
        for (const auto& [id, amount] : wanted.items()) blocks[std::stoi(id)] = amount;
        child.Collect(blocks);
    }

    void WatchPoster(std::size_t index) {
        const auto posters = app.stage.Root().GetAllBelow<MivosHouse::CinemaFrame>();
        child.Touch(child.Seen(posters.at(index)->node->StagePosition()));
        child.Rest();
        child.Touch({0, 100});
        child.WatchFilm();
    }

    void Gather(const Json& step) {
        const auto stars =
            app.Use<ElementMapperController>().GetActiveElementsWithID(ValueAt<EElementId>(step, "element"));
        EXPECT_GE(std::ssize(stars) + 1, step["amount"].get<int>()) << "one may have fallen at his feet";
        for (int rounds = 0; rounds < 3; ++rounds)  // from elsewhere, there may be a way to one that it has missed
            for (const Element& star : stars)
                if (star) child.WalkTo(star->Position());
        child.WaitUntil("the last star", [&] { return std::ranges::count(stars, nullptr) == std::ssize(stars); });
    }

    void Check(const Json& step) {
        for (const Ref<PatternCard>& sign : app.stage.Root().GetAllBelow<PatternCard>())
            for (const Ref<Picture>& block : sign->node->GetAllBelow<Picture>())
                EXPECT_TRUE(block->sprite || !block->IsRunning() || block->color.a == 0) << "a gap is no white block";
        const bool isByChance = step.contains("game") && app.Use<WorldReferenceController>().IsIn(EWorldType::orvanta);
        if (isByChance) return child.WaitUntil("any reward", [&] { return !appeared.empty(); });
        for (const std::string name : step.value("appears", Json::array()))
            child.WaitUntil(name, [&] { return std::ranges::count(appeared, name) > 0; });
        for (const std::string path : step.value("posts", Json::array())) {
            const auto isIt = [&](const HttpRequest& sent) {
                return sent.method == "POST" && sent.url.ends_with(path);
            };
            child.WaitUntil(path, [&] { return std::ranges::any_of(app.network->sent, isIt); });
        }
        if (step.contains("appears") || step.contains("posts")) child.Rest();
        if (!step.contains("points")) return;
        const int points = app.Use<CuriosityController>().CurrentCuriosity(), expected = step["points"];
        EXPECT_TRUE(points == expected || (takesBreaks && points > expected)) << points << " after " << step;
    }

    JuniorApp& app;
    JuniorChild child;
    const bool takesBreaks;
    const Ref<RefTarget> listener = Make<RefTarget>();
    std::vector<std::string> appeared{"Mivo", "ThemeDoor"};  // at home, where it begins
};

class JuniorRoad : public testing::TestWithParam<bool> {};

TEST_P(JuniorRoad, AChildFollowsTheVoiceThroughAllWorlds) {
    JuniorApp app;
    app.frameRate = 10;
    PlayThrough playThrough(app, GetParam());
    const Json way = Json::parse(ReadFile(SOURCE_FOLDER "/backend/junior/check/play-through.json").value());
    for (const Json& visit : way["visits"]) try {
        playThrough.Visit(visit);
    } catch (const std::exception& error) {
        app.SavePicture("junior_stuck");
        FAIL() << visit["world"] << " " << error.what();
    }
}

INSTANTIATE_TEST_SUITE_P(, JuniorRoad, testing::Bool(),
                         [](const auto& takesBreaks) { return takesBreaks.param ? "WithBreaks" : "InOneGo"; });

// ---- at random ----

struct Playground {
    std::string world;
    JuniorAppOptions child = {};
};

const JuniorAppOptions polish{"zosia", "zabka", "pl"}, german{"amina", "frosch", "de"};

JuniorAppOptions In(Vec2 window, JuniorAppOptions child = {}) {
    child.window = window;
    return child;
}

class JuniorRandomFingers : public testing::TestWithParam<Playground> {
protected:
    JuniorRandomFingers() { app.frameRate = 10; }

    // Mostly on something, as a child would.
    Vec2 Anywhere() {
        const auto& all = app.Use<ElementMapperController>().AllActiveElements();
        const Rect screen = app.stage.Root().Bounds();
        if (!all.empty() && Random::Below(3) > 0) {
            const Vec2 place = child.Seen(all[Random::Below(std::ssize(all))]);
            if (screen.Contains(place)) return place;
        }
        return screen.PointAt({Random::Between(0, 1), Random::Between(0, 0.84f)});  // below the way to log out
    }

    void Enter() {  // with one area still to come
        app.Enter(GetParam().world, [](WorldModel& world) {
            if (!world.areas.empty()) IslandApp::Grow(world, world.areas.size() - 1);
        });
    }

    // So that there is something to play with, whatever the fingers have discovered by themselves.
    void BringToys() {
        for (const ElementTemplate& entry : ElementCatalogue::Of(app.stage)->templates) {
            const auto is = [&](EElementId id) { return entry.model->IsRelatedToOrIs(id); };
            const bool isToy = is(EElementId::Creature) || is(EElementId::Object) || is(EElementId::Structure);
            if (isToy && !is(EElementId::Signpost) && Random::Below(6) == 0)
                app.Use<ElementMapperController>().CreateElement(&entry);
        }
    }

    // Its thumb rests on the edge, or both hands play at once.
    void UseOtherHand() {
        const Vec2 place = Anywhere();
        isOtherHandDown = !isOtherHandDown;
        if (isOtherHandDown) return app.stage.pointers.Press(1, place);
        app.stage.pointers.Move(1, place);
        app.stage.pointers.Release(1, place);
    }

    void CloseWhatLiesOverTheWorld() {
        if (Random::Below(10) == 0 && app.Sees("close")) child.Touch(app.Find("close")->Bounds().Centre());
    }

    void LookAround() {
        app.Wait(1.5f);
        ASSERT_EQ(Eye(app.stage, [this] { app.Wait(1); }).Complaints(), "");
    }

    IslandApp app{GetParam().child};
    JuniorChild child{app};
    bool isOtherHandDown = false;
};

TEST_P(JuniorRandomFingers, TenMinutesLeaveTheTouchesOnAndAllInSight) {
    Enter();
    const auto world = app.Use<WorldApiController>().CurrentWorld()->id;
    BringToys();
    for (const double end = app.stage.clock.real + 600; app.stage.clock.real < end;) {
        const Vec2 place = Anywhere();
        if (Random::Below(3) == 0) UseOtherHand();
        Random::Below(3) == 0 ? child.Pull(place, Anywhere()) : child.Touch(place);
        app.Step(Random::Below(12));
        CloseWhatLiesOverTheWorld();
        child.WaitUntil("the touches to come back", [&] { return child.TakesTouches(); }, 60);
        if (app.Use<WorldApiController>().CurrentWorld()->id != world) Enter();
        if (Random::Below(12) == 0) LookAround();
    }
}

INSTANTIATE_TEST_SUITE_P(
    , JuniorRandomFingers,
    testing::Values(Playground{"home"}, Playground{"garden", In({540, 960}, polish)},
                    Playground{"meadow", In({960, 540}, german)}, Playground{"beach", In({768, 1024})},
                    Playground{"snow", In({1366, 768}, polish)}, Playground{"autumn", In({540, 960}, german)},
                    Playground{"pirates", In({960, 540}, polish)}, Playground{"house", In({540, 960})}),
    [](const auto& playground) { return playground.param.world; });

}  // namespace
}  // namespace Kelmo::Junior
