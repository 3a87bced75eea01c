// Live battles: how soon full rooms hear of an answer, and a frame of a full room whose tiles change places.
#include "backend/accounts/accounts.h"
#include "backend/accounts/keys.h"
#include "backend/live/room.h"
#include "battle/live/room/live_signals.h"
#include "battle/live/room/room_manager.h"
#include "battle/parts/test_battler.h"
#include "bench/software_frames.h"
#include "core/signals/websocket_signals.h"
#include "engine/http/http.h"
#include "engine/objects/random.h"
#include "engine/websocket/websocket.h"

namespace Kelmo {
namespace {

using namespace std::chrono_literals;
using Stopwatch = std::chrono::steady_clock;

constexpr int rooms = 20, playersInRoom = Backend::Live::Room::mostPlayers;

// ---- the server ----

// Without a password, whose hash would take longer than all the rest.
Backend::Reply MakePlayer(Backend::Visit& visit) {
    Backend::Account child{
        .name = "Player " + visit.form["number"], .language = visit.school->language, .avatar = "sem"};
    for (const Backend::Grade& grade : visit.school->grades)
        if (grade.segment == visit.form["segment"]) child.grade = grade.id;
    Backend::AddAccount(visit, child, "");
    return Backend::Give({{"access_token", MakeKey(visit, Backend::Key::Access, child, 1h)}});
}

struct ScriptedPlayer {
    std::string token, room, id, round;
    Ref<WebSocket> socket;
    bool isWelcome = false, isAsked = false;
    Stopwatch::time_point answeredAt;
};

class Crowd {
public:
    Crowd() {
        backend.Add({.name = "crowd", .addresses = {{"POST", "/crowd", Backend::For::Anybody, MakePlayer}}});
        backend.Stop();
        backend.Start();
        for (int number = 0; number < rooms * playersInRoom; ++number) Seat(players.emplace_back(), number);
        backend.Step(6s);
        ListenUntil([this] { return std::ranges::all_of(players, &ScriptedPlayer::isAsked); });
    }

    // Everybody within the same four seconds. The seconds from each answer until each player of its room has heard.
    std::vector<double> AnswerOneQuestion() {
        const Stopwatch::time_point start = Stopwatch::now();
        for (int i = 0; i < std::ssize(players); ++i) {
            ListenUntil([&] { return Stopwatch::now() >= start + i * 4000ms / std::ssize(players); });
            ScriptedPlayer& player = players[i % rooms * playersInRoom + i / rooms];
            player.answeredAt = Stopwatch::now();
            Post(player.token, player.room + "/answers", "is_correct=True&question_index=0&round_id=" + player.round,
                 [](const Json&) {});
        }
        ListenUntil([this] { return delays.size() == players.size() * playersInRoom; });
        return delays;
    }

private:
    void Seat(ScriptedPlayer& player, int number) {
        const int room = number / playersInRoom;
        const std::string language = room < 12 ? "nl" : "de",
                          segment = std::array{"junior", "medior", "senior"}[room / 4 % 3];
        player.room = FormatText("/v3/live-battles/{0}-{1}-{2}", language, segment, room % 4 + 1);
        Post("", "/" + language + "/crowd", FormatText("number={0}&segment={1}", number, segment),
             [&](const Json& reply) { player.token = reply.at("access_token"); });
        ListenUntil([&] { return !player.token.empty(); });

        player.socket = Make<WebSocket>(
            WebSocket::Options{.url = "ws" + backend.Address().substr(4) + "/push/" + player.token + "/device"});
        player.socket->received.Add(*player.socket, [this, &player](const std::string& text) { Hear(player, text); });
        player.socket->Connect();
        ListenUntil([&] { return player.isWelcome; });
        Post(player.token, player.room + "/join", "",
             [&](const Json& reply) { player.id = reply.at("current_player_id"); });
        ListenUntil([&] { return !player.id.empty() && !player.round.empty(); });
        byId[player.id] = &player;
    }

    void Hear(ScriptedPlayer& player, const std::string& text) {
        ++heard;
        const Json message = Json::parse(text).at("msg");
        const std::string type = message.at("type");
        player.isWelcome = true;
        player.isAsked |= type == "LiveBattleRoom_ShowQuestion";
        if (type == "LiveBattleRoom") {
            player.round = message.at("current_round_id");
            player.socket->Send(ToText({{"action", "client_ready"}, {"node_id", player.room}}), nullptr);
        }
        if (type == "LiveBattlePlayer_Answer")
            delays.push_back(
                std::chrono::duration<double>(Stopwatch::now() - byId.at(message.at("id"))->answeredAt).count());
    }

    void Post(const std::string& token, const std::string& path, const std::string& form,
              std::function<void(const Json&)> then) {
        http->Send({.method = "POST",
                    .url = backend.Address() + path,
                    .headers = {{"Authorization", "Bearer " + token}},
                    .body = form},
                   [then](const HttpReply& reply) { then(Json::parse(reply.body)); });
    }

    void ListenUntil(const std::function<bool()>& condition) {
        for (const Stopwatch::time_point limit = Stopwatch::now() + 20s; !condition();) {
            if (Stopwatch::now() > limit) throw std::runtime_error("the rooms have fallen silent");
            const long before = heard;
            http->Deliver();
            for (const ScriptedPlayer& player : players)
                if (player.socket) player.socket->Deliver();
            if (heard == before) std::this_thread::sleep_for(200us);
        }
    }

    LocalBackend backend;
    const Ref<Http> http = MakeHttp();
    std::deque<ScriptedPlayer> players;
    std::map<std::string, const ScriptedPlayer*> byId;
    std::vector<double> delays;
    long heard = 0;
};

// The time is that within which 99 in 100 have heard.
void AnswerInTwentyFullRooms(benchmark::State& state) {
    for (auto _ : state) {
        std::vector<double> delays = Crowd().AnswerOneQuestion();
        std::ranges::sort(delays);
        state.SetIterationTime(delays[delays.size() * 99 / 100]);
        state.counters["median_ms"] = Median(delays) * 1000;
    }
}
BENCHMARK(AnswerInTwentyFullRooms)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(1);

// ---- the app ----

void FrameOfAFullRoom(benchmark::State& state) {
    using namespace App::LiveBattle;
    SoftwareFrames frames({540, 960});
    Outside outside;
    Battler sem(outside, {"nl", "sem", "raket"});
    sem.OpenFromHome("launch_pad");
    sem.Press("room_tile");
    sem.Await([&] { return sem.Sees("room_screen") && !sem.IsWaiting(); });

    // The server's clock stands still from here on.
    const Ref<Bus> bus = sem.Get<Bus>();
    const Ref<RoomModel> room = sem.Get<RoomModel>();
    for (int number = 0; room->players.Count() < playersInRoom; ++number)
        bus->Publish(WebSocketAppSignals::cmd_LiveBattle_Player_Add,
                     Json{{"id", std::to_string(number)}, {"display_name", FormatText("Player {0}", number)},
                          {"avatar_url", room->players[0]->avatar_url}, {"state", "thinking"}});
    frames.Measure(state, sem, [&] {
        if (sem.stage.clock.frame % 20 != 0) return;
        const Ref<PlayerModel> climber = room->players[1 + Random::Below(playersInRoom - 1)];
        bus->Publish(WebSocketAppSignals::cmd_LiveBattle_Player_Answer, Json{{"id", climber->id},
                                                                             {"is_correct", true},
                                                                             {"points", room->players[0]->points + 10},
                                                                             {"delta_coins", 6}});
    });
}
BENCHMARK(FrameOfAFullRoom)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(300);

}  // namespace
}  // namespace Kelmo
