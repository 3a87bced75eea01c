#include "cardmission/models/card_mission_model.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardModelLite, json<&T::href, &T::href_type>())
DESCRIBE(CardMissionModel,
    extends<MissionTrainerModel>(),
    inject<&T::dataManager>(),
    json<&T::adaptive_score_target, &T::boss_progress, &T::card_urls, &T::current_card, &T::new_cards>(),
    tells<&T::ProvideSpec>())
DESCRIBE(QuizCardPlayerModel, tells<&T::ProvideSpec>())
DESCRIBE(BossVictoryModel, json<&T::title, &T::image_url, &T::boss, &T::coin_reward>(), tells<&T::ProvideSpec>())

void CardMissionModel::OnBeforeModelize() {
    new_cards.clear();
    current_card = nullptr;
}

// A stored reply may fill the model again, and no card is to lie on the board twice.
void CardMissionModel::OnModelized(const Json&) {
    if (boss_progress) boss_progress->skin_code = skin_code;
    for (const Ref<CardModelLite>& dealt : new_cards)
        if (std::ranges::none_of(card_urls, [&](const Ref<CardModelLite>& link) { return link->href == dealt->href; }))
            card_urls.push_back(dealt);
}

}  // namespace Kelmo::App::CardMission
