/*
 * Lays a level once and then builds its track piece by piece around the eye. Lay sets the scenery,
 * the hint boxes and the end point; from then on OnUpdate makes the rows and banks that come into
 * sight, destroys those left behind and switches on the colliders that the runner will soon reach.
 * The signs of a row are looked up in the legend, which says what each lane gets. Layers and tags
 * set here are what the ray caster goes by.
 */
#include "minigames/runner/game/track.h"

#include "engine/scene/setting.h"
#include "engine/world/world.h"
#include "minigames/hosting/game_parts.h"
#include "minigames/runner/game/ray_caster.h"
#include "mission/minigames/mini_game_signals.h"

namespace Kelmo::Runner {

using Hint = RunnerLevel::Hint;
DESCRIBE(Hint, json<&T::row, &T::swipe, &T::isReminder>())
DESCRIBE(RunnerLevel, extends<Asset>(), json<&T::world, &T::hints, &T::rows>())
DESCRIBE(RunnerTrack, property<&T::eye>())
DESCRIBE(ThreeWayQEndPoint)

namespace {

// What one sign puts into a lane; a coinHeight of 0 means no coins.
struct Cell {
    char sign;
    bool hasGround;
    std::string_view obstacle = {};
    float coinHeight = 0;
};

// The difference of 6 is the player manager's jumpHeight.
constexpr float low = 2.1f, high = 8.1f;  // of the runner's middle, on the ground and at the top of a jump
constexpr Cell legend[] = {
    {'.', true},         {'o', true, {}, low},    {'h', true, "hurdle"}, {'H', true, "hurdle", high},
    {'b', true, "beam"}, {'c', true, "creature"}, {'_', false},          {'*', false, {}, high},
};

void SetSolid(Node& row, bool on) {
    for (const Ref<Collider>& collider : row.GetAllBelow<Collider>()) collider->SetEnabled(on);
}

void BringToLife(Node& obstacle) {
    Component& owner = *obstacle.Get<ModelInstance>();
    // An obstacle is animated by the parts it has, and one without either part stands still.
    if (const Ref<Node> bolts = obstacle.Find(obstacle.name + "-bolts"))
        owner.Animate().Wait(0.12f).Call([bolts] { bolts->scale.x *= -1; }).Repeat();
    if (const Ref<Node> body = obstacle.Find("creature-body"))
        owner.Animate()
            .Append(By<&Node::position, &Vec2::y>(*body, 0.3f, 0.6f, ease::InOutSine))
            .Repeat(endless, Loop::BackAndForth);
}

}  // namespace

std::string_view RunnerLevel::Row(int number) const {
    // Sight reaches beyond both ends of the level, so numbers below 0 are asked for too and get
    // ground in all three lanes.
    return number >= 0 && number < std::ssize(rows) ? std::string_view(rows[number]) : "...";
}

void RunnerTrack::Lay(const Ref<RunnerLevel>& value) {
    level = value;
    model = node->stage.Shared<Models>().Find("games/runner-" + level->world);
    SetScenery(*node, level->world);

    Templates& templates = node->stage.templates;
    for (const Ref<Hint>& hint : level->hints) {
        const Ref<Node> box = templates.Instantiate("runner_hint_box", *node);
        // The near edge of the row: a hint in row 3 stands at 30, while the row itself is centred
        // on 35.
        box->depth = static_cast<float>(hint->row) * rowLength;
        OnBoardingTriggerManager& trigger = *box->Get<OnBoardingTriggerManager>();
        trigger.SwipeTypeTrigger = hint->swipe;
        trigger.isReminder = hint->isReminder;
    }
    const Ref<Node> end = templates.Instantiate("runner_end_point", *node);
    end->depth = static_cast<float>(level->rows.size()) * rowLength;
    // Builds what is in sight at once, without waiting for the next frame.
    OnUpdate(0);
}

void RunnerTrack::OnUpdate(float) {
    KeepInSight(rows, rowLength, &RunnerTrack::MakeRow);
    KeepInSight(banks, banksLength, &RunnerTrack::MakeBanks);
    // Has to follow the making of the rows, as it expects each row it switches on to be there.
    MakeRowsSolid();
}

// Every ray has to look at every collider, so only those near the runner are switched on.
void RunnerTrack::MakeRowsSolid() {
    constexpr float nearTheEye = 4 * rowLength;
    // With the eye at 0 this switches on rows 1 to 3, as row 4 begins at 40. Row 0 and those
    // before it are solid from the start.
    while (static_cast<float>(lastSolidRow + 1) * rowLength < eye->depth + nearTheEye)
        SetSolid(*rows.at(++lastSolidRow), true);
}

// As far as the fog lets anybody see, and behind the camera only once that has begun to circle a winner.
void RunnerTrack::KeepInSight(Pieces& pieces, float length, Node& (RunnerTrack::*make)(int)) {
    const float sight = World::Of(*node)->fog.end, z = eye->StagePosition().z;
    const bool looksAhead = eye->Forward().z > 0.6f;
    // Looking ahead from 95, rows from number 8 on are kept, one row's length behind the eye.
    const auto first = static_cast<int>(std::floor((z - (looksAhead ? rowLength : sight)) / length));
    const auto last = static_cast<int>(std::floor((z + sight) / length));
    while (!pieces.empty() && pieces.begin()->first < first) pieces.extract(pieces.begin()).mapped()->Destroy();
    for (int number = first; number <= last; ++number) {
        if (pieces.contains(number)) continue;
        Node& piece = (this->*make)(number);
        // Pieces are placed by their middle: row 8 covers 80 to 90 and stands at 85.
        piece.depth = (static_cast<float>(number) + 0.5f) * length;
        pieces[number] = piece;
    }
}

Node& RunnerTrack::MakeBanks(int number) {
    // Four models take turns, also before the start: -1 gives 3.
    Node& made = ModelInstance::Instantiate(model, "banks-" + std::to_string(number & 3), *node);
    TurnSails(made);
    return made;
}

Node& RunnerTrack::MakeRow(int number) {
    Node& row = node->AddChild("row");
    // A row with fewer than three signs throws here.
    for (int lane = -1; lane <= 1; ++lane) MakeCell(row, number, lane, level->Row(number).at(lane + 1));
    // Moved back by half a row to the near edge, where Lay has put the end point.
    if (number == std::ssize(level->rows)) ModelInstance::Instantiate(model, "finish", row).depth = -rowLength / 2;
    if (number > lastSolidRow) SetSolid(row, false);
    return row;
}

void RunnerTrack::MakeCell(Node& row, int number, int lane, char sign) {
    const Cell* const cell = std::ranges::find(legend, sign, &Cell::sign);
    // Rows are read as they come into sight, so a wrong sign shows up only then.
    if (cell == std::end(legend)) throw std::invalid_argument(std::string("no track has a ") + sign);

    using Probe = ThreeWayQPlayerRayCaster;
    const float x = static_cast<float>(lane) * ThreeWayQPlayerManager::DISPLACEMENT_X;
    // Makes a chequered floor; for negative odd sums the remainder is -1, which also gives the
    // second tile.
    if (cell->hasGround) AddSolid(row, (number + lane) % 2 == 0 ? "tile-a" : "tile-b", x, Probe::LAYER_GROUND);
    if (!cell->obstacle.empty()) {
        Node& obstacle = AddSolid(row, cell->obstacle, x, Probe::LAYER_BLOCKS);
        // Beams and creatures share this tag, by which the ray caster chooses the sound of a hit.
        if (cell->obstacle != "hurdle") obstacle.tag = "LaserBeam";
        BringToLife(obstacle);
    }
    if (cell->coinHeight > 0)
        node->stage.templates.Instantiate("runner_coin_row", row)->position = {x, cell->coinHeight};
}

Node& RunnerTrack::AddSolid(Node& row, std::string_view part, float x, std::string_view layer) {
    Node& solid = ModelInstance::Instantiate(model, part, row);
    solid.position.x = x;
    // The rays look for one layer at a time and would pass through a part without it.
    solid.layer = Layer(layer);
    AddModelCollider(solid);
    return solid;
}

void ThreeWayQEndPoint::AfterAwake() { bus->Publish(SignalsThreeWayQ::cmd_EndPoint_Register, Ref<Node>(*node)); }

}  // namespace Kelmo::Runner
