// The players of a room, and the order in which they stand.
#pragma once

#include "core/modelizer.h"

namespace Kelmo::App::LiveBattle {

namespace State {
inline constexpr std::string_view Thinking = "thinking", AnsweredCorrect = "answered_correct",
                                  AnsweredWrong = "answered_wrong", Hidden = "hidden";
}

// What one answer has brought.
class PlayerUpdateModel : public Object, public IPoolableObject {
    DESCRIBED
public:
    void Fill(const Json& message);
    void Release() override;
    std::string_view NewState() const { return answered_correct ? State::AnsweredCorrect : State::AnsweredWrong; }

    std::string id;
    bool answered_correct = false, is_first = false;
    int points = 0;  // in all
    int answer_time_in_ms = 0;
    int delta_points = 0, bonus_points = 0;
    int delta_coins = 0;  // for the jackpot
};

class PlayerModel : public Object, public IPoolableObject {
    DESCRIBED
public:
    bool IsDisconnected() const { return status == "disconnected"; }
    bool IsStatusActive() const { return status == "active"; }
    void Update(const PlayerUpdateModel&);
    void Release() override;
    std::string ToString() const;

    std::string id, avatar_url, display_name;
    int points = 0, coins = 0;
    int answer_time_in_ms = 0;  // of its right answers together
    bool is_bot = false;
    std::string state{State::Hidden};
    std::string status;
    bool is_first = false;  // with a right answer to this question
};

// More points come first, then the quicker answers, and then names as in a dictionary.
struct Standing {
    int points, answer_time_in_ms;
    std::string_view name;

    static Standing Of(const Ref<PlayerModel>& player) {
        return {player->points, player->answer_time_in_ms, player->display_name};
    }
    friend bool operator==(const Standing&, const Standing&) = default;
    std::strong_ordering operator<=>(const Standing&) const;
};

class PlayerListModel {
public:
    int Count() const { return static_cast<int>(list.size()); }
    const Ref<PlayerModel>& operator[](int place) const { return list.at(place); }
    auto begin() const { return list.begin(); }
    auto end() const { return list.end(); }

    Ref<PlayerModel> TryGetPlayer(const std::string& id) const;  // null when there is none
    int IndexOf(const Ref<PlayerModel>&) const;                  // negative when there is none
    bool TryAddPlayer(const Ref<PlayerModel>&);                  // not a second one of its id
    bool TryDeletePlayer(const std::string& id);
    void SortPlayers();
    void Clear();

private:
    std::vector<Ref<PlayerModel>> list;
    std::map<std::string, Ref<PlayerModel>> byId;
};

}  // namespace Kelmo::App::LiveBattle
