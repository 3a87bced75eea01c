// Runs a room for the length of one visit: lets players in and out (host_seats.cpp), and leads through questions,
// standings and rewards (host_rounds.cpp).
//
//     Host::Run(visit, room, [](Host& host) { host.Join(device); });
#pragma once

#include "backend/live/room.h"

namespace Backend::Live {

class Host {
public:
    // Catches up with the clock before and after the deed, stores the room, and sees to it that it is woken in time.
    static void Run(Visit&, Room, const std::function<void(Host&)>& deed = nullptr);

    // All of these are about the visit's account.
    const Seat* Join(const std::string& device);  // null when the room is full
    void Ready();                                 // its app can show questions
    void Return();                                // its app wants to know how things stand
    void StepOut();                               // its app no longer follows
    void LoseTouch();                             // one of its sockets has closed, which may be an old one
    void KeepInTouch();
    bool Answer(const std::string& round, int question, bool isRight);  // whether it counts

    void Remove(int account);

private:
    Host(Visit& visit, Room& room) : visit(visit), room(room), rules(visit, room), now(Now(visit)) {}

    void FollowClock();
    void CatchUp();
    Milliseconds NextEvent() const;
    void SetAlarm() const;

    void Enter(Phase, Duration);
    void EndPhase();
    void OpenQuestion();
    void Ask(Seat&);
    void Count(Seat&, bool isRight);
    void HurryRobots();
    void CloseQuestion();
    void Reward();
    void BeginNextRound();

    void MakeRoom();
    void Unseat(std::string id);
    void SetAway(Seat&, bool);

    void Tell(const Seat&, const Json& message) const;
    void TellAll(const Json& message) const;
    void TellProgress() const;

    Visit& visit;
    Room& room;
    const Rules rules;
    const Milliseconds now;
};

}  // namespace Backend::Live
