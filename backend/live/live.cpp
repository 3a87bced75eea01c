#include "backend/live/live.h"

#include "backend/accounts/accounts.h"
#include "backend/accounts/player.h"
#include "backend/contests/quiz.h"
#include "backend/home/home.h"
#include "backend/live/audience.h"
#include "backend/live/host.h"
#include "backend/live/messages.h"

namespace Backend {
namespace Live {

static Reply NoSuchRoom() { return Refuse(404, "not_found", "There is no such room."); }

// ---- The way in

static Json WidgetNode(Visit& visit) {
    return {{"type", "LiveBattleWidget"},
            {"ranking", 6},
            {"image_url", visit.Picture("jackpot/chest-4")},
            {"launch_pad", ChannelAction(launchPad)}};
}

static Reply Widget(Visit& visit) { return Give(WidgetNode(visit)); }

static void AddToHome(Visit& visit, const HomeAsked& home) {
    home.AddWidget("live_battle", "/v3/live-battle-widget", WidgetNode(visit));
}

// The app shows the first few: those in which children play, and then those that have been played least.
static Reply Lobby(Visit& visit) {
    std::vector<Room> rooms = RoomsFor(visit);
    std::ranges::sort(rooms, {}, [](const Room& room) {
        return std::tuple(!room.HasChildren(), room.roundsPlayed, room.id);
    });
    std::ranges::reverse(rooms | std::views::take(3));  // the app shows these three, the last one on top
    Json tiles = Json::array();
    for (const Room& room : rooms) tiles.push_back(TileOf(visit, room));
    return Give({{"type", "LiveBattleRooms"},
                 {"rooms", tiles},
                 {"wss_actions", {{"lobby", ChannelAction(lobby)}, {"detailed_lobby", ChannelAction(detailedLobby)}}}});
}

// Looking at rooms wakes those that a restart has left in the middle of a round.
static Reply HearAudience(Visit& visit) {
    const std::string& channel = visit.names[0];
    if (visit.message["action"] != "subscribe") return Unsubscribe(visit, channel), Reply();
    for (Room& room : RoomsFor(visit))
        if (room.phase != Phase::Idle) Host::Run(visit, std::move(room));
    Subscribe(visit, channel, RoomsFor(visit));
    return {};
}

// ---- Players

static void Vacate(Visit& visit, std::optional<Room> room, int account) {
    if (room) Host::Run(visit, *std::move(room), [&](Host& host) { host.Remove(account); });
}

static Reply Join(Visit& visit) {
    std::vector<Room> rooms = RoomsFor(visit);
    const auto room = std::ranges::find(rooms, visit.names[0], &Room::id);
    if (room == rooms.end()) return NoSuchRoom();

    if (std::optional<Room> other = FindRoomOf(visit, visit.account.id); other && other->id != room->id) {
        visit.Push(visit.account.id, Typed("LiveBattlePlayer_Leave", {{"id", other->SeatOf(visit.account.id)->id}}));
        Vacate(visit, std::move(other), visit.account.id);
    }
    const std::string address = AddressOf(*room);
    std::string player;
    Host::Run(visit, *room, [&](Host& host) {
        if (const Seat* const seat = host.Join(visit.form["client_socket_id"])) player = seat->id;
    });
    if (player.empty()) return Refuse(400, "room_full", "This room is full.");
    return Give({{"current_player_id", player},
                 {"node_id", address},
                 {"leave", Action(address + "/leave")},
                 {"answer_question", Action(address + "/answers")}});
}

static Reply Leave(Visit& visit) {
    Vacate(visit, FindRoom(visit, visit.names[0]), visit.account.id);
    TellOfWallet(visit);
    return Give({{"ok", 1}});
}

// All players of a round get the same ones. Who asks for those of an earlier round is about to hear of this one.
static Reply Questions(Visit& visit) {
    std::optional<Room> room = FindRoom(visit, visit.names[0]);
    if (!room) return NoSuchRoom();
    if (room->questions.empty()) {
        std::vector<int> children;
        for (const Seat& seat : room->seats)
            if (!seat.IsRobot()) children.push_back(seat.account);
        const Rules rules(visit, *room);
        room->questions = DrawQuiz(visit, rules.TopicOf(room->round).at("mission"), rules.Questions(), children).dump();
        SaveRoom(visit, *room);
    }
    return Give({{"questions", MakeQuiz(visit, Json::parse(room->questions))}});
}

static Reply Answer(Visit& visit) {
    std::optional<Room> room = FindRoom(visit, visit.names[0]);
    if (!room) return NoSuchRoom();
    if (!room->SeatOf(visit.account.id)) return Refuse(400, "not_in_room", "Only its players answer in a room.");
    bool counts = false;
    Host::Run(visit, *std::move(room), [&](Host& host) {
        TextMap& form = visit.form;
        counts = host.Answer(form["round_id"], std::atoi(form["question_index"].c_str()), form["is_correct"] == "True");
    });
    return Give({{"counted", counts}});
}

static Reply HearPlayer(Visit& visit) {
    constexpr std::pair<std::string_view, void (Host::*)()> deeds[] = {{"client_ready", &Host::Ready},
                                                                       {"client_reconnect", &Host::Return},
                                                                       {"app_closed", &Host::StepOut},
                                                                       {"show_question_done", &Host::KeepInTouch}};
    const std::optional<Room> room = FindRoom(visit, visit.names[0]);
    for (const auto& [action, deed] : deeds)
        if (room && visit.message["action"] == action) Host::Run(visit, *room, deed);
    return {};
}

static void NoteClosedSocket(Visit& visit, const SocketClosed&) {
    if (std::optional<Room> room = FindRoomOf(visit, visit.account.id))
        Host::Run(visit, *std::move(room), &Host::LoseTouch);
}

static void ForgetPlayer(Visit& visit, const AccountDeleted& account) {
    Vacate(visit, FindRoomOf(visit, account.id), account.id);
}

}  // namespace Live

Feature LiveBattlesFeature() {
    using namespace Live;
    return {.name = "live battles",
            .steps = {"CREATE TABLE live_room (id TEXT PRIMARY KEY, state TEXT)"},
            .addresses = {{"GET", "/v3/live-battle-widget", For::User, Widget},
                          {"GET", roomsAddress, For::User, Lobby},
                          {"POST", "/v3/live-battles/*/join", For::User, Join},
                          {"POST", "/v3/live-battles/*/leave", For::User, Leave},
                          {"GET", "/v3/live-battles/*/rounds/*", For::User, Questions},
                          {"POST", "/v3/live-battles/*/answers", For::User, Answer},
                          {"SOCKET", "/v3/live-battles/*", For::User, HearPlayer},
                          {"SOCKET", "/live-channels/*", For::User, HearAudience}},
            .listeners = {AddToHome, NoteClosedSocket, ForgetPlayer}};
}

}  // namespace Backend
