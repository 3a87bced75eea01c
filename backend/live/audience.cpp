#include "backend/live/audience.h"

#include "backend/live/messages.h"

namespace Backend::Live {
namespace {

// The accounts that watch, by channel and room.
struct Audience : std::map<std::pair<std::string, std::string>, std::set<int>> {};

// The news is made only when somebody watches.
void Tell(Visit& visit, std::string_view channel, const Room& room, const std::function<Json()>& news) {
    const std::set<int>& watching = visit.Memory<Audience>()[{std::string(channel), room.id}];
    if (!watching.empty()) visit.PushToAll({watching.begin(), watching.end()}, news());
}

// The coins are those of the fullest room: nobody can win those of several.
Json NumbersOf(const std::vector<Room>& rooms) {
    std::size_t players = 0;
    int coins = 0;
    for (const Room& room : rooms) {
        players += room.seats.size();
        coins = std::max(coins, room.coins);
    }
    return Typed("LaunchPad_Update", {{"players_count", players}, {"coins", coins}});
}

Json NewsOf(const Visit& visit, const Room& room) { return Typed("LiveBattleRoomItem_Update", TileOf(visit, room)); }

}  // namespace

Json ChannelAction(std::string_view channel) {
    const std::string node = "/live-channels/" + std::string(channel);
    const auto words = [&](const char* action) { return Json{{"action", action}, {"node_id", node}}.dump(); };
    return {{"node_id", node}, {"sub", words("subscribe")}, {"unsub", words("unsubscribe")}};
}

void Subscribe(Visit& visit, const std::string& channel, const std::vector<Room>& own) {
    if (channel != lobby && channel != detailedLobby && channel != launchPad) return;
    Unsubscribe(visit, channel);  // its age may have changed
    for (const Room& room : own) {
        visit.Memory<Audience>()[{channel, room.id}].insert(visit.account.id);
        if (channel == lobby) visit.Push(visit.account.id, NewsOf(visit, room));
    }
    if (channel == launchPad) visit.Push(visit.account.id, NumbersOf(own));
}

void Unsubscribe(Visit& visit, const std::string& channel) {
    for (auto& [key, accounts] : visit.Memory<Audience>())
        if (key.first == channel) accounts.erase(visit.account.id);
}

void TellOfRoom(Visit& visit, const Room& room) {
    Tell(visit, lobby, room, [&] { return NewsOf(visit, room); });
    Tell(visit, launchPad, room, [&] {
        std::vector<Room> rooms = RoomsBeside(visit, room);
        rooms.push_back(room);
        return NumbersOf(rooms);
    });
}

void TellOfJackpot(Visit& visit, const Room& room) {
    Tell(visit, detailedLobby, room, [&] { return NewsOf(visit, room); });
}

void TellOfWinner(Visit& visit, const Room& room, const Seat& winner) {
    Tell(visit, launchPad, room, [&] {
        return Typed("LaunchPad_Rewarded", {{"winner_name", winner.name},
                                            {"winner_coins", winner.coins},
                                            {"winner_avatar_url", visit.Picture(winner.picture)}});
    });
}

}  // namespace Backend::Live
