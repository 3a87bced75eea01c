#include "testing/junior_child.h"
#include "junior/actions/move_action_controller.h"
#include "junior/audio/audio_controller.h"
#include "junior/backpack/building_block_ui.h"
#include "junior/common/app_controller.h"
#include "junior/progress/selection_area.h"
#include "junior/video/video_player_controller.h"
#include "junior/world/area_controller.h"
#include "junior/world/camera_controller.h"
#include "junior/world/reference_inventory_controller.h"

namespace Kelmo::Junior {

JuniorChild::JuniorChild(JuniorApp& app) : app(app) {
    app.Use<AppController>().OnToggleInput.Add(*listener, [this](bool on) { takesTouches = on; });
}

// ---- waiting ----

void JuniorChild::WaitUntil(const std::string& what, const std::function<bool()>& condition, float seconds) {
    for (const double end = app.stage.clock.real + seconds; !condition(); app.Step())
        if (app.stage.clock.real > end) throw std::runtime_error("waited in vain for " + what);
}

bool JuniorChild::IsAnythingHappening() {
    using enum EBehaviourId;
    static const std::set passing{MoveOnTap, Fountain, Eat,  Fetch, EnterHome,
                                  Transform, Grab,     Wear, Break, ShowEmotions};
    if (!takesTouches || !Character() || app.Use<AudioController>().IsVoiceLinePlaying()) return true;
    return std::ranges::any_of(app.Use<ElementMapperController>().AllActiveElements(), [](const Element& element) {
        const bool isInTheAir = !element->IsAttached() && element->Position().y > 0.01f;
        if (isInTheAir && element->Model().id != EElementId::Hand)
            return true;
        return element->CurrentBehaviour() && passing.contains(element->CurrentBehaviour()->behaviour_id);
    });
}

void JuniorChild::Rest() {
    double quietSince = app.stage.clock.real;
    const auto isQuiet = [&] {
        if (IsAnythingHappening()) quietSince = app.stage.clock.real;
        return app.stage.clock.real - quietSince > 1.6;
    };
    WaitUntil("things to come to rest", isQuiet, 90);
}

// ---- the finger ----

Vec2 JuniorChild::Seen(Vec3 place) { return app.Use<WorldReferenceController>().Camera->WorldToStage(place); }

Vec2 JuniorChild::Seen(const Element& element) { return Seen(element->Look().Bounds().Centre()); }

void JuniorChild::Touch(Vec2 place) {
    app.stage.pointers.Press(0, app.finger = place);
    app.Release();
}

void JuniorChild::Pull(Vec2 from, Vec2 to) {
    app.stage.pointers.Press(0, from);
    for (const Vec2 place : {from + Vec2{0, 30}, Between(from, to, 0.5f), to}) {
        app.stage.pointers.Move(0, app.finger = place);
        app.Step();
    }
    app.Release();
}

// Where on its picture, or beside it, a finger gets that node: the nearer the middle the better.
static std::optional<Vec2> PlaceThatHits(const Node& node, Vec2 middle, float spread) {
    const Rect screen = node.stage.Root().Bounds().Without({20, 20, 20, 20});
    for (int ring = 0; ring <= 5; ++ring)
        for (int step = 0; step < std::max(ring * 6, 1); ++step) {
            const float angle = Radians(60.0f * static_cast<float>(step) / static_cast<float>(std::max(ring, 1)));
            const Vec2 place =
                middle + Vec2{std::cos(angle), std::sin(angle)} * (spread * static_cast<float>(ring) / 5);
            if (screen.Contains(place) && node.stage.TopmostAt(place).Get() == &node) return place;
        }
    return std::nullopt;
}

std::optional<Vec2> JuniorChild::Grip(const Element& element) {
    const Bounds3 bounds = element->Look().Bounds();
    const Vec2 middle = Seen(bounds.Centre());
    return PlaceThatHits(*element->node, middle, std::max((Seen(bounds.max) - middle).Length(), 60.0f));
}

// ---- walking ----

bool JuniorChild::IsFreeGround(Vec3 place) {
    const Ref<Node> hit = app.stage.Root().Bounds().Contains(Seen(place)) ? app.stage.TopmostAt(Seen(place)) : nullptr;
    return hit && hit->LayerInEffect() == Layer("Ground") &&
           app.Use<MoveActionController>().IsPathGrounded(Character()->Position(), place, {}, 5);
}

// Takes the free spot in view that is nearest to the goal.
void JuniorChild::StepTowards(Vec3 goal) {
    const Vec3 here = OnTheGround(Character()->Position());
    std::multimap<float, Vec3> spots;
    for (float x = -4.5f; x <= 4.5f; x += 0.5f)
        for (float z = -4; z <= 4; z += 0.5f)
            if (const Vec3 way{x, 0, z}; way.Length() > 0.4f) spots.emplace((here + way - goal).Length(), here + way);
    const auto best = std::ranges::find_if(spots, [&](const auto& spot) { return IsFreeGround(spot.second); });
    if (best == spots.end()) throw std::runtime_error("there is nowhere to go");
    Touch(Seen(best->second));
    app.Wait((best->second - here).Length() / 3 + 0.8f);
}

void JuniorChild::WalkTo(Vec3 goal) {
    for (int steps = 0; steps < 8 && (Character()->Position() - goal).Length() > 0.9f; ++steps) StepTowards(goal);
}

// What is covered comes free when the main character steps aside, and takes its followers along.
Vec2 JuniorChild::ComeInSightOf(const Element& element) {
    for (int tries = 0; tries < 12; ++tries) {
        if (const std::optional<Vec2> grip = Grip(element)) return *grip;
        const Vec3 beside = Quaternion::About(way::up, 100.0f * static_cast<float>(tries)) * way::right * 3;
        StepTowards(OnTheGround(element->Position()) + beside);
    }
    throw std::runtime_error("no finger can get at " + element->ToString());
}

// ---- things ----

void JuniorChild::Tap(const Element& element) { Touch(ComeInSightOf(element)); }

// It goes to where it sees both. What is too far from its goal for that is carried along in several drags, each up to
// the edge of the screen: whoever it is let go over takes it, and that would often be the main character.
void JuniorChild::Drag(const Element& element, const Element& onto) {
    const Rect view = app.stage.Root().Bounds().Without({90, 90, 90, 90});
    const auto standsStill = [&onto, before = std::optional<Vec3>()]() mutable {
        return std::exchange(before, onto->Position()) == onto->Position();
    };
    const bool seesBoth = view.Contains(Seen(element)) && view.Contains(Seen(onto));
    if (!seesBoth) WalkTo(Between(element->Position(), onto->Position(), 0.5f));
    for (int drags = 0; drags < 6; ++drags) {
        ComeInSightOf(element);  // and whoever follows comes, too
        WaitUntil(onto->ToString() + " to stand still", standsStill);
        const Vec2 grip = ComeInSightOf(element), goal = Seen(onto) + grip - Seen(element);
        Pull(grip, {std::clamp(goal.x, view.min.x, view.max.x), std::clamp(goal.y, view.min.y, view.max.y)});
        if (view.Contains(goal)) return;
        StepTowards(OnTheGround(element->Position()));
        if (!element || element->IsAttached()) return;  // it was put down so near to somebody that he has taken it
    }
    throw std::runtime_error("cannot bring anything to " + onto->ToString());
}

void JuniorChild::Throw() {
    const Vec2 grip = ComeInSightOf(Character());
    const Vec3 inland = -Character()->Position().Normalized();
    Pull(grip, grip - Vec2{inland.x, inland.z} * 150);
}

void JuniorChild::ChooseField(HexCoord field) {
    const Vec3 middle = field.ToWorldPosition(AreaController::HexSize);
    for (const Ref<SelectionArea>& tile : app.stage.Root().GetAllBelow<SelectionArea>()) {
        if ((tile->node->StagePosition() - middle).Length() > 1) continue;
        if (const std::optional<Vec2> place = PlaceThatHits(*tile->node, Seen(middle), 80)) return Touch(*place);
    }
    throw std::runtime_error("the field " + field.ToString() + " cannot be chosen");
}

// ---- building ----

void JuniorChild::Collect(const std::map<int, int>& blocks) {
    const auto isMissing = [&](const auto& wanted) {
        return app.Use<ReferenceInventoryController>().GetCountById(wanted.first) < wanted.second;
    };
    const auto growing = [&] {
        return app.Use<ElementMapperController>().GetActiveElementsWithID(EElementId::BuildingBlock);
    };
    for (int picked = 0; std::ranges::any_of(blocks, isMissing); ++picked) {
        if (picked == 40) throw std::runtime_error("the blocks that are needed do not come");
        WaitUntil("a block", [&] { return !growing().empty(); });
        const Element block = growing().front();
        app.Wait(0.5f);
        for (int tries = 0; block && !Grip(block) && tries < 8; ++tries) StepTowards(block->Position());
        if (block) Tap(block);
        Rest();
    }
}

void JuniorChild::Build(const Json& blocks) {
    app.Tap("building.backpack");
    app.Wait(2.5f);
    const auto cells = app.stage.Root().GetAllBelow<GridCellDropTarget>();
    const Cell corner = std::ranges::min(cells, {}, [](const auto& cell) { return cell->GridPos; })->GridPos;
    auto loose = app.stage.Root().GetAllBelow<DraggableBlock>();
    for (const Json& wanted : blocks) {
        const Cell place{corner.x + wanted[0].get<int>(), corner.y + wanted[1].get<int>()};
        const auto cell = std::ranges::find(cells, place, [](const auto& one) { return one->GridPos; });
        const auto block = std::ranges::find_if(loose, [&](const Ref<DraggableBlock>& one) {
            return one->reference()->ReferenceID() == wanted[2] && app.CanTap(*one->node);
        });
        if (cell == cells.end() || block == loose.end()) throw std::runtime_error("cannot lay " + wanted.dump());
        Pull((*block)->node->Bounds().Centre(), (*cell)->node->Bounds().Centre());
        loose.erase(block);
        app.Wait(0.5f);
    }
    WaitUntil("the grid to close", [&] { return !app.Use<GridController>().IsGridOpen; });
}

// ---- films ----

void JuniorChild::WatchFilm() {
    const VideoPlayerController& player = app.Use<VideoPlayerController>();
    WaitUntil("the film", [&] { return player.VideoIsPlaying(); });
    app.Wait(4);
    Touch({});
    app.Wait(0.5f);
    if (app.Sees("overlay.controls.close")) app.Tap("overlay.controls.close");
    WaitUntil("the end of the film", [&] { return !player.VideoIsPlaying(); });
}

}  // namespace Kelmo::Junior
