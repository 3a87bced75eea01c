#include "battle/live/room/player_models.h"

#include "engine/objects/collation.h"

namespace Kelmo::App::LiveBattle {

DESCRIBE(PlayerUpdateModel)
DESCRIBE(PlayerModel,
    modelize(),
    json<&T::id, &T::avatar_url, &T::display_name, &T::points, &T::coins, &T::answer_time_in_ms, &T::is_bot>(),
    json<&T::state, &T::status, &T::is_first>())

void PlayerUpdateModel::Fill(const Json& message) {
    id = ValueAt<std::string>(message, "id");
    answered_correct = ValueAt<bool>(message, "is_correct");
    is_first = ValueAt<bool>(message, "is_first");
    points = ValueAt<int>(message, "points");
    answer_time_in_ms = ValueAt<int>(message, "answer_time_in_ms");
    delta_points = ValueAt<int>(message, "delta_points");
    bonus_points = ValueAt<int>(message, "bonus_points");
    delta_coins = ValueAt<int>(message, "delta_coins");
}

void PlayerUpdateModel::Release() {
    id.clear();
    answered_correct = is_first = false;
    delta_points = delta_coins = 0;
}

// ---- a player ----

void PlayerModel::Update(const PlayerUpdateModel& update) {
    state = update.NewState();
    is_first = update.is_first;
    points = update.points;
    answer_time_in_ms = update.answer_time_in_ms;
}

void PlayerModel::Release() {
    id = avatar_url = display_name = status = "";
    points = coins = answer_time_in_ms = 0;
    is_bot = is_first = false;
    state = State::Hidden;
}

std::string PlayerModel::ToString() const {
    return FormatText("[PlayerModel: id={0}, {1} points={2}, state={3}]", id, display_name, points, state);
}

std::strong_ordering Standing::operator<=>(const Standing& other) const {
    if (points != other.points) return other.points <=> points;
    if (answer_time_in_ms != other.answer_time_in_ms) return answer_time_in_ms <=> other.answer_time_in_ms;
    return Collate(name, other.name);
}

// ---- the list ----

Ref<PlayerModel> PlayerListModel::TryGetPlayer(const std::string& id) const {
    const auto found = byId.find(id);
    return found == byId.end() ? nullptr : found->second;
}

int PlayerListModel::IndexOf(const Ref<PlayerModel>& player) const {
    const auto equals = std::ranges::equal_range(list, Standing::Of(player), {}, Standing::Of);
    const auto found = std::ranges::find(equals, player);
    return found != equals.end() ? static_cast<int>(found - begin()) : ~static_cast<int>(equals.begin() - begin());
}

bool PlayerListModel::TryAddPlayer(const Ref<PlayerModel>& player) {
    if (!byId.emplace(player->id, player).second) return false;
    list.insert(std::ranges::lower_bound(list, Standing::Of(player), {}, Standing::Of), player);
    return true;
}

bool PlayerListModel::TryDeletePlayer(const std::string& id) {
    const auto entry = byId.extract(id);
    return entry && std::erase(list, entry.mapped());
}

void PlayerListModel::SortPlayers() { std::ranges::sort(list, {}, Standing::Of); }

void PlayerListModel::Clear() {
    list.clear();
    byId.clear();
}

}  // namespace Kelmo::App::LiveBattle
