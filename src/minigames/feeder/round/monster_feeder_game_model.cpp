#include "minigames/feeder/round/monster_feeder_game_model.h"

namespace Kelmo {

DESCRIBE(GameMode,
    json<&T::mode, &T::number_of_words, &T::id, &T::current_mission_url>(),
    json<&T::batch_answer_question, &T::answer_question, &T::start>())
DESCRIBE(MonsterFeederGameModel, extends<MissionTrainerModel>(), inject<&T::dataManager>(), tells<&T::ProvideSpec>())

void MonsterFeederGameModel::OnModelized(const Json& data) {
    MissionTrainerModel::OnModelized(data);
    game_modes.clear();
    for (std::size_t i = 0; i < quizzes.size(); ++i) {
        const Ref<GameMode>& mode = game_modes.emplace_back(Make<GameMode>());
        mode->mode = quizzes[i]->level_title;
        mode->start = quizzes[i]->start;
        mode->current_mission_url = quiz_urls[i]->href;
    }
}

}  // namespace Kelmo
