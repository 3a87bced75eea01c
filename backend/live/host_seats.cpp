#include "backend/live/host.h"

#include "backend/live/audience.h"
#include "backend/live/messages.h"
#include "backend/server/secrets.h"

namespace Backend::Live {

// ---- Coming and going

// A child has one seat. On another device it keeps its points under a new id, and the first device hears that its
// player has left.
const Seat* Host::Join(const std::string& device) {
    const Account& child = visit.account;
    Seat* const before = room.SeatOf(child.id);
    if (before && before->device == device) return Return(), before;
    if (!before && !room.MayJoin()) return nullptr;

    const std::string picture = visit.school->PictureOfAvatar(child.avatar);
    Seat seat = before ? *before : Seat{.name = child.name, .picture = picture, .account = child.id};
    if (before) Unseat(before->id);
    seat.id = "child-" + MakeToken().substr(0, 12);
    seat.device = device;
    seat.awaySince = 0;
    TellAll(Typed("LiveBattlePlayer_Join", PlayerOf(visit, seat)));
    seat.listens = false;  // until it has been told all
    room.seats.push_back(seat);
    MakeRoom();
    if (room.phase == Phase::Idle) Enter(Phase::Preparing, rules.TimeFor("preparing"));
    TellProgress();
    TellOfRoom(visit, room);
    Return();
    return room.SeatOf(child.id);
}

// Robots never fill the last seat.
void Host::MakeRoom() {
    const auto robot = std::ranges::find_if(room.seats, &Seat::IsRobot);
    if (!room.MayJoin() && robot != room.seats.end()) Unseat(robot->id);
}

void Host::Unseat(std::string id) {
    TellAll(Typed("LiveBattlePlayer_Leave", {{"id", id}}));
    std::erase_if(room.seats, [&](const Seat& seat) { return seat.id == id; });
}

void Host::Remove(int account) {
    Seat* const seat = room.SeatOf(account);
    if (!seat) return;
    seat->listens = false;
    Unseat(seat->id);
    if (!room.HasChildren()) BeginNextRound();
    TellProgress();
    TellOfRoom(visit, room);
}

// ---- Following the room

void Host::Return() {
    Seat* const seat = room.SeatOf(visit.account.id);
    if (!seat) return visit.Push(visit.account.id, Typed("LiveBattleRoom_KickedOut"));
    seat->isReady = false;
    SetAway(*seat, false);
    seat->listens = true;
    Tell(*seat, WholeStateOf(visit, room));
}

void Host::Ready() {
    constexpr Milliseconds leastToAnswer = 3000;
    Seat* const seat = room.SeatOf(visit.account.id);
    if (!seat || !seat->listens) return;
    seat->isReady = true;
    SetAway(*seat, false);

    const bool isOpen = room.phase == Phase::Answering && room.ends - now >= leastToAnswer;
    const bool asks = isOpen && !room.answered.contains(seat->account);
    const char* const screen = asks ? "question_screen" : "leader_board_screen";
    Tell(*seat, Typed("LiveBattleRoom_StartClient", {{"id", room.id}, {"screen", screen}}));
    if (!asks) Tell(*seat, Typed("LiveBattleRoom_TimerUpdate", TimerOf(visit, room)));
    if (room.phase == Phase::Reward) Tell(*seat, Typed("LiveBattleRoom_Reward", {{"players", PlayersOf(visit, room)}}));
    if (!asks) return;
    Ask(*seat);
    TellProgress();
}

void Host::StepOut() {
    Seat* const seat = room.SeatOf(visit.account.id);
    if (!seat) return;
    seat->listens = seat->isReady = seat->isAwaited = false;
    SetAway(*seat, true);
    TellProgress();
}

// The question that is open still waits for it: most sockets are back within seconds.
void Host::LoseTouch() {
    if (Seat* const seat = room.SeatOf(visit.account.id)) SetAway(*seat, true);
}

void Host::KeepInTouch() {
    Seat* const seat = room.SeatOf(visit.account.id);
    if (!seat || !seat->listens) return;
    SetAway(*seat, false);
    seat->isAwaited = room.phase == Phase::Answering && seat->turn == Turn::Thinking;
}

void Host::SetAway(Seat& seat, bool isAway) {
    if (isAway == (seat.awaySince != 0)) return;
    seat.awaySince = isAway ? now : 0;
    TellAll(Typed("LiveBattlePlayer_Update", PlayerOf(visit, seat)));
}

// ---- Telling

void Host::Tell(const Seat& seat, const Json& message) const {
    if (seat.IsListening()) visit.Push(seat.account, message);
}

void Host::TellAll(const Json& message) const {
    std::vector<int> listeners;
    for (const Seat& seat : room.seats)
        if (seat.IsListening()) listeners.push_back(seat.account);
    visit.PushToAll(std::move(listeners), message);
}

void Host::TellProgress() const { TellAll(Typed("LiveBattleRoom_Update", ProgressOf(room))); }

}  // namespace Backend::Live
