// A room of the live battle as it is stored, so that its round goes on after a restart.
#pragma once

#include "backend/server/visit.h"

#include <set>

namespace Backend::Live {

using Milliseconds = std::int64_t;  // since 1970; 0 is never

enum class Phase { Idle, Preparing, Answering, Standings, LastStandings, Reward };
enum class Turn { Watching, Thinking, Right, Wrong };  // with the question of the moment

struct Seat {
    std::string id, name, picture;
    int account = 0;     // 0 for a robot
    std::string device;  // that the child plays on

    int points = 0, coins = 0;  // of this round
    Milliseconds thinking = 0;  // that its right answers have taken
    bool hasPlayed = false;     // has answered in it, and so shares the jackpot
    Turn turn = Turn::Watching;
    bool isFirst = false;

    bool listens = true;     // its app follows the room
    bool isReady = false;    // and can show questions
    bool isAwaited = false;  // the question stays open for it
    Milliseconds awaySince = 0;

    Milliseconds answersAt = 0;  // what a robot has in mind
    bool willBeRight = false;

    bool IsRobot() const { return account == 0; }
    bool IsListening() const { return listens && !IsRobot(); }
};

struct Room {
    static constexpr int mostPlayers = 23;

    std::string id, language;
    std::string plan;  // its id in battles.json
    int roundsPlayed = 0;
    std::string round;      // "2-hJ3x", which names its topic
    std::string questions;  // as JSON; empty until somebody asks for them
    Phase phase = Phase::Idle;
    Milliseconds began = 0, ends = 0;  // the phase
    int question = 0;
    std::set<int> answered;  // the accounts that have answered it, also those that have left since
    int coins = 0;           // in the jackpot
    std::string winner;  // by name, once it has been paid
    std::vector<Seat> seats;

    Seat* SeatOf(int account);  // null when it has none
    bool HasChildren() const;
    bool MayJoin() const { return std::ssize(seats) < mostPlayers; }
    int Awaited() const;          // how many have yet to answer
    void Rank();                  // as the apps do: by points, then by speed, and then by name
    std::string Winners() const;  // once they are ranked: "Finn", or "Finn & Sem" who were equally quick, too
};

// What battles.json says about a room.
struct Rules {
    Rules(const Visit&, const Room&);

    const Json& TopicOf(const std::string& round) const;
    std::string SubjectOf(const std::string& round) const;
    int Questions() const { return plan.at("total_questions"); }
    Duration TimeToAnswer() const { return std::chrono::seconds(plan.at("answer_seconds").get<int>()); }
    Duration TimeFor(const char* pause) const { return std::chrono::seconds(live.at("seconds").at(pause).get<int>()); }

    const School& school;
    const Json &live, &plan;
};

Milliseconds Now(const Visit&);

std::vector<Room> RoomsFor(Visit&);                             // those of the account's language and age
std::vector<Room> RoomsBeside(Visit&, const Room&);             // the others of its language and age
std::optional<Room> FindRoom(Visit&, const std::string& id);    // that is stored, or that the account may open
std::optional<Room> FindRoomOf(Visit&, int account);            // in which it has a seat
void SaveRoom(Visit&, const Room&);

void SeatRobots(const Rules&, Room&);  // up to as many as the plan wants and as fit
void ClearRound(const Rules&, Room&);  // for the next one

}  // namespace Backend::Live
