// The monster feeder as the server offers it: a mission whose quizzes are its modes.
#pragma once

#include "home/content/mission_trainer_model.h"
#include "minigames/trainer/learning_game_questions.h"

namespace Kelmo {

// A set of letter groups to choose between. The reply to `start` fills it anew for each round.
class GameMode : public Object {
    DESCRIBED
public:
    std::string mode;  // its title
    int number_of_words = 20;
    QuestionsByAnswer words;  // by letter group
    Ref<ApiAction> batch_answer_question, answer_question, start;
    std::string id, current_mission_url;
};

class MonsterFeederGameModel : public App::Mission::MissionTrainerModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "MonsterFeederLearningGameMissionNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    void OnModelized(const Json&) override;

    std::vector<Ref<GameMode>> game_modes;
};

}  // namespace Kelmo
