#include "backend/live/host.h"

#include "backend/accounts/wallet.h"
#include "backend/contests/robots.h"
#include "backend/diary/diary.h"
#include "backend/live/audience.h"
#include "backend/live/jackpot.h"
#include "backend/live/messages.h"

namespace Backend::Live {

static constexpr Milliseconds grace = 4000;              // for answers that the app still shows as right or wrong
static constexpr Milliseconds longestAbsence = 200'000;  // apps give up before that

// ---- The clock

namespace {
// When each room is woken next. A restart forgets them, and the next visit to a room sets its alarm anew.
struct Alarms : std::map<std::string, Milliseconds> {};
}  // namespace

void Host::Run(Visit& visit, Room room, const std::function<void(Host&)>& deed) {
    Host host(visit, room);
    host.FollowClock();
    host.CatchUp();
    if (deed) deed(host);
    host.CatchUp();
    SaveRoom(visit, room);
    host.SetAlarm();
}

Milliseconds Host::NextEvent() const {
    if (room.phase != Phase::Answering) return room.ends;
    if (room.Awaited() == 0) return now;
    Milliseconds next = room.ends + grace;
    for (const Seat& seat : room.seats)
        if (seat.IsRobot() && seat.isAwaited) next = std::min(next, seat.answersAt);
    return next;
}

// When the machine's clock is set back, the phase begins anew and does not wait for the old hour.
void Host::FollowClock() {
    const Milliseconds ahead = room.began - now;
    if (ahead <= 0) return;
    room.began -= ahead;
    room.ends -= ahead;
    for (Seat& seat : room.seats)
        for (Milliseconds* time : {&seat.answersAt, &seat.awaySince})
            if (*time) *time -= ahead;
}

void Host::CatchUp() {
    while (room.phase != Phase::Idle && NextEvent() <= now) {
        const auto isDue = [this](const Seat& seat) {
            return seat.IsRobot() && seat.isAwaited && seat.answersAt == NextEvent();
        };
        const auto robot = std::ranges::find_if(room.seats, isDue);
        robot != room.seats.end() ? Count(*robot, robot->willBeRight) : EndPhase();
    }
}

void Host::SetAlarm() const {
    if (room.phase == Phase::Idle) return;
    const Milliseconds due = NextEvent();
    Milliseconds& alarm = visit.Memory<Alarms>()[room.id];
    if (alarm > now && alarm <= due) return;
    visit.OnCommit([&alarm, due] { alarm = due; });
    visit.After(Duration(due - now), [id = room.id](Visit& later) {
        if (std::optional<Room> woken = FindRoom(later, id)) Run(later, *std::move(woken));
    });
}

// ---- Phases

void Host::Enter(Phase phase, Duration length) {
    room.phase = phase;
    room.began = now;
    room.ends = now + length.count();
    if (phase == Phase::Answering || phase == Phase::Preparing) return;  // these come with messages of their own
    TellProgress();
    TellAll(Typed("LiveBattleRoom_TimerUpdate", TimerOf(visit, room)));
}

void Host::EndPhase() {
    switch (room.phase) {
    case Phase::Answering: return CloseQuestion();
    case Phase::LastStandings: return Reward();
    case Phase::Reward: return BeginNextRound();
    default: return OpenQuestion();
    }
}

// ---- A question

void Host::OpenQuestion() {
    Enter(Phase::Answering, rules.TimeToAnswer());
    room.answered.clear();
    for (Seat& seat : room.seats) {
        seat.isFirst = false;
        seat.turn = seat.IsRobot() || seat.isReady ? Turn::Thinking : Turn::Watching;
        seat.isAwaited = seat.turn == Turn::Thinking && !seat.awaySince;
        if (const Json* const robot = seat.IsRobot() ? FindRobot(rules.school, seat.id) : nullptr) {
            const RobotAnswer answer = AnswerOf(*robot);
            seat.answersAt = now + answer.thinking.count();
            seat.willBeRight = answer.isRight;
        }
    }
    for (Seat& seat : room.seats)
        if (seat.isReady) Ask(seat);
}

void Host::Ask(Seat& seat) {
    seat.turn = Turn::Thinking;
    seat.isAwaited = !seat.awaySince;
    Json question = ProgressOf(room);
    question.update(TimerOf(visit, room));
    Tell(seat, Typed("LiveBattleRoom_ShowQuestion", std::move(question)));
}

bool Host::Answer(const std::string& round, int question, bool isRight) {
    Seat* const seat = room.SeatOf(visit.account.id);
    const bool isOpen = room.phase == Phase::Answering && round == room.round && question == room.question;
    if (!seat || !isOpen || seat->turn != Turn::Thinking) return false;
    room.answered.insert(seat->account);
    seat->hasPlayed = true;
    const int pointsBefore = seat->points;
    Count(*seat, isRight);
    Write(visit, OneAnswer(rules.TopicOf(round).at("mission"), isRight, seat->points - pointsBefore,
                           Duration(now - room.began)));
    Tell(*seat, Typed("LiveBattleRoom_TimerUpdate", TimerOf(visit, room)));
    HurryRobots();
    return true;
}

void Host::Count(Seat& seat, bool isRight) {
    seat.isFirst = isRight && std::ranges::none_of(room.seats, &Seat::isFirst);
    const int points = isRight ? rules.live.at("points").at("right").get<int>() : 0;
    const int bonus = seat.isFirst ? rules.live.at("points").at("first").get<int>() : 0;
    const int coins = isRight ? rules.live.at("jackpot").at("per_right_answer").get<int>() : 0;
    seat.turn = isRight ? Turn::Right : Turn::Wrong;
    seat.isAwaited = false;
    seat.hasPlayed |= seat.IsRobot();
    seat.points += points + bonus;
    if (isRight) seat.thinking += (seat.IsRobot() ? seat.answersAt : now) - room.began;
    room.coins += coins;
    if (isRight && !seat.IsRobot())
        Pay(visit, seat.account, "live-battle/" + room.round + "/" + std::to_string(room.question),
            {.xp = points + bonus});

    TellAll(Typed("LiveBattlePlayer_Answer", {{"id", seat.id},
                                              {"is_correct", isRight},
                                              {"is_first", seat.isFirst},
                                              {"points", seat.points},
                                              {"answer_time_in_ms", seat.thinking},
                                              {"delta_points", points},
                                              {"bonus_points", bonus},
                                              {"delta_coins", coins}}));
    TellProgress();
    if (isRight) TellOfJackpot(visit, room);
}

// Children who have all answered do not wait long for robots.
void Host::HurryRobots() {
    constexpr Milliseconds first = 1500, apart = 700;
    if (std::ranges::any_of(room.seats, [](const Seat& seat) { return seat.isAwaited && !seat.IsRobot(); })) return;
    Milliseconds latest = now + first;
    for (Seat& seat : room.seats)
        if (seat.isAwaited && seat.answersAt > latest) seat.answersAt = std::exchange(latest, latest + apart);
}

void Host::CloseQuestion() {
    for (Seat& seat : room.seats) {
        if (seat.turn != Turn::Thinking) continue;
        Count(seat, false);
        if (!seat.IsRobot()) SetAway(seat, true);
    }
    TellAll(Typed("LiveBattleRoom_All_Answered"));
    if (room.question + 1 == rules.Questions())
        return Enter(Phase::LastStandings, rules.TimeFor("leader_board_last_question"));
    ++room.question;
    Enter(Phase::Standings, rules.TimeFor("leader_board"));
}

// ---- The end of a round

void Host::Reward() {
    room.Rank();
    auto players = room.seats | std::views::filter(&Seat::hasPlayed);
    std::vector<int> points;
    for (const Seat& seat : players) points.push_back(seat.points);
    const std::vector<int> percents = rules.live.at("jackpot").at("shares");
    const std::vector<int> shares = ShareJackpot(room.coins, points, percents);
    for (std::size_t place = 0; Seat& seat : players) {
        seat.coins = shares[place++];
        if (!seat.IsRobot()) Pay(visit, seat.account, "live-battle/" + room.round, {.coins = seat.coins});
    }

    room.winner = room.Winners();
    Enter(Phase::Reward, rules.TimeFor("reward"));
    TellAll(Typed("LiveBattleRoom_Reward", {{"players", PlayersOf(visit, room)}}));
    TellOfWinner(visit, room, room.seats.front());
}

// Those who are gone lose their seat only now, when they have had their share. Robots do not play alone.
void Host::BeginNextRound() {
    std::erase_if(room.seats, [this](const Seat& seat) {
        return seat.awaySince && now - seat.awaySince > longestAbsence;
    });
    ++room.roundsPlayed;
    ClearRound(rules, room);
    TellAll(Typed("LiveBattleRoom_Update", SubjectOf(visit, room)));  // the countdown shows it
    TellAll(Typed("LiveBattleRoom_NextRound"));
    Enter(room.HasChildren() ? Phase::Preparing : Phase::Idle, rules.TimeFor("next_round"));
    TellAll(WholeStateOf(visit, room));
    TellAll(Typed("LiveBattleRoom_TimerUpdate", TimerOf(visit, room)));
    TellOfRoom(visit, room);
}

}  // namespace Backend::Live
