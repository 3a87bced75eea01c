// What is played in a game of bouncy sums, for how long, and how fast it begins.
#pragma once

#include "home/content/mission_trainer_model.h"
#include "minigames/bouncy/rules/question.h"

namespace Kelmo::BouncySums {

class BouncySumsGameModel : public Object {
    DESCRIBED
public:
    static constexpr const char* HighScoreKey = "bouncysums_highscore";
    static constexpr float GameTime = 60, Bpm = 110;

    virtual std::vector<int> Filters() { return filters.value_or(std::vector<int>()); }
    virtual Ref<BouncySumsQuestion> GetQuestion() const = 0;  // any one; games draw theirs from a generator
    std::string TrainedNumbers() const { return TablesJoinedBy(" "); }
    std::string TrainedNumbersComma() const { return TablesJoinedBy(", "); }

    std::string title;
    float game_time = GameTime;
    float bpm = Bpm;
    std::optional<std::vector<int>> filters;  // the tables
    std::vector<std::string> motivational_messages;
    std::string speedup_message;
    std::map<std::string, std::string> tableID;  // the server's id of the question for each table
    Ref<ApiAction> batch_answer_question, answer_question;

private:
    std::string TablesJoinedBy(std::string_view separator) const;
};

class MultiplicationGameModel : public BouncySumsGameModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "MultiplicationGame";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
    static float GetScore(int first, int second);  // the harder the product, the more

    MultiplicationGameModel() = default;
    explicit MultiplicationGameModel(std::vector<int> tables) { filters = std::move(tables); }

    std::vector<int> Filters() override;  // without any tables, it has all ten from then on
    Ref<BouncySumsQuestion> GetQuestion() const override;
    std::string Title() const;

private:
    bool HasTables() const { return filters && !filters->empty(); }
};

// The game as the server offers it: a mission whose first quiz starts each game.
class BouncySumsStartModel : public App::Mission::MissionTrainerModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "MultiplicationLearningGameMissionNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    BouncySumsStartModel();
    void OnModelized(const Json&) override;

    Ref<ApiAction> start;
    std::vector<Ref<MultiplicationGameModel>> modes;  // one for each table
};

}  // namespace Kelmo::BouncySums
