#include "backend/live/room.h"

#include "backend/contests/quiz.h"
#include "backend/contests/robots.h"
#include "backend/server/secrets.h"
#include "engine/objects/collation.h"

namespace Backend::Live {

// Rooms outlive the version that has stored them, so what they lack has its default.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Seat, id, name, picture, account, device, points, coins, thinking,
                                                hasPlayed, turn, isFirst, listens, isReady, isAwaited, awaySince,
                                                answersAt, willBeRight)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Room, id, language, plan, roundsPlayed, round, questions, phase, began,
                                                ends, question, coins, answered, winner, seats)

Seat* Room::SeatOf(int account) {
    const auto found = std::ranges::find(seats, account, &Seat::account);
    return found == seats.end() ? nullptr : &*found;
}

bool Room::HasChildren() const { return !std::ranges::all_of(seats, &Seat::IsRobot); }

int Room::Awaited() const { return static_cast<int>(std::ranges::count_if(seats, &Seat::isAwaited)); }

void Room::Rank() {
    std::ranges::sort(seats, [](const Seat& a, const Seat& b) {
        if (a.points != b.points) return a.points > b.points;
        return a.thinking != b.thinking ? a.thinking < b.thinking : Engine::Collate(a.name, b.name) < 0;
    });
}

std::string Room::Winners() const {
    std::string names = seats.front().name;
    for (const Seat& seat : seats | std::views::drop(1))
        if (std::tie(seat.points, seat.thinking) == std::tie(seats.front().points, seats.front().thinking))
            names += " & " + seat.name;
    return names;
}

Milliseconds Now(const Visit& visit) {
    return std::chrono::duration_cast<Duration>(visit.clock.Now().time_since_epoch()).count();
}

// ---- Rules

static const Json& PlanIn(const Json& live, const std::string& id) {
    for (const Json& plan : live.at("rooms"))
        if (plan.at("id") == id) return plan;
    throw NoSchool("There is no room " + id + " any more.");
}

Rules::Rules(const Visit& visit, const Room& room)
    : school(visit.SchoolOf({.language = room.language})), live(school.battles.at("live")),
      plan(PlanIn(live, room.plan)) {}

const Json& Rules::TopicOf(const std::string& round) const {
    const Json& topics = plan.at("rounds");
    return topics.at(std::strtoul(round.c_str(), nullptr, 10) % topics.size());
}

std::string Rules::SubjectOf(const std::string& round) const {
    const std::string mission = TopicOf(round).at("mission");
    return mission.substr(0, mission.find('/'));
}

// ---- Between rounds

void SeatRobots(const Rules& rules, Room& room) {
    const int wanted = rules.plan.at("robots");
    for (const Json& robot : PickRobots(rules.school, rules.plan.at("segment"), Room::mostPlayers)) {
        const bool isNeeded = std::ranges::count_if(room.seats, &Seat::IsRobot) < wanted &&
                              std::ssize(room.seats) < Room::mostPlayers - 1;
        const std::string face = robot.at("avatar_url");
        if (isNeeded && !std::ranges::count(room.seats, face, &Seat::picture))
            room.seats.push_back({.id = robot.at("id"), .name = robot.at("display_name"), .picture = face});
    }
}

void ClearRound(const Rules& rules, Room& room) {
    room.round = std::to_string(room.roundsPlayed) + "-" + MakeToken().substr(0, 12);
    room.questions.clear();
    room.question = 0;
    room.winner.clear();
    room.coins = rules.live.at("jackpot").at("start");
    for (Seat& seat : room.seats) {
        seat.points = seat.coins = 0;
        seat.thinking = 0;
        seat.hasPlayed = seat.isFirst = seat.isAwaited = false;
        seat.turn = Turn::Watching;
    }
    SeatRobots(rules, room);
}

// ---- The table

static std::optional<Room> FirstOf(const std::vector<Row>& rows) {
    if (rows.empty()) return std::nullopt;
    return nlohmann::json::parse(rows.front().Text("state")).get<Room>();
}

static std::optional<Room> Stored(Visit& visit, const std::string& id) {
    return FirstOf(visit.database.Run("SELECT state FROM live_room WHERE id = ?", {id}));
}

// A room is stored once somebody has entered it.
static Room RoomOf(Visit& visit, const std::string& language, const std::string& plan) {
    Room room{.id = language + "-" + plan, .language = language, .plan = plan};
    if (std::optional<Room> stored = Stored(visit, room.id)) return *std::move(stored);
    ClearRound(Rules(visit, room), room);
    return room;
}

std::vector<Room> RoomsFor(Visit& visit) {
    std::vector<Room> rooms;
    for (const Json* plan : RoomPlansFor(*visit.school, visit.school->GradeOf(visit.account.grade).segment))
        rooms.push_back(RoomOf(visit, visit.school->language, plan->at("id")));
    return rooms;
}

std::vector<Room> RoomsBeside(Visit& visit, const Room& room) {
    const Rules rules(visit, room);
    std::vector<Room> rooms;
    for (const Json& plan : rules.live.at("rooms"))
        if (plan.at("segment") == rules.plan.at("segment") && plan.at("id") != room.plan)
            rooms.push_back(RoomOf(visit, room.language, plan.at("id")));
    return rooms;
}

std::optional<Room> FindRoom(Visit& visit, const std::string& id) {
    if (std::optional<Room> stored = Stored(visit, id)) return stored;
    for (Room& room : RoomsFor(visit))
        if (room.id == id) return std::move(room);
    return std::nullopt;
}

std::optional<Room> FindRoomOf(Visit& visit, int account) {
    if (account == 0) return std::nullopt;
    return FirstOf(visit.database.Run("SELECT state FROM live_room, json_each(state, '$.seats') AS seat "
                                      "WHERE json_extract(seat.value, '$.account') = ?", {account}));
}

void SaveRoom(Visit& visit, const Room& room) {
    visit.database.Run("INSERT OR REPLACE INTO live_room VALUES (?, ?)", {room.id, nlohmann::json(room).dump()});
}

}  // namespace Backend::Live
