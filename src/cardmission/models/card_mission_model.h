// A mission that is a board of cards, and what the screens on the way from it are given.
#pragma once

#include "cardmission/models/card_models.h"
#include "home/content/mission_trainer_model.h"

namespace Kelmo::App::CardMission {

using namespace Mission;

class CardProxy;

// A link to a card.
class CardModelLite : public Object {
    DESCRIBED
public:
    bool IsOnboarding() const { return href_type == OnboardingCardModel::Type; }
    Ref<GETRequest> Request() const { return Make<GETRequest>(href); }

    std::string href, href_type;
};

class CardMissionModel : public MissionTrainerModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "CardMissionNode";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    void OnBeforeModelize() override;
    void OnModelized(const Json&) override;
    bool HasNewCards() const { return !new_cards.empty(); }
    bool HasOnboardingCard() const { return card_urls.size() == 1 && card_urls.front()->IsOnboarding(); }

    std::string adaptive_score_target = "100";
    Ref<BossBarModel> boss_progress;
    std::vector<Ref<CardModelLite>> card_urls;  // in the order of the board, the new ones last
    Ref<CardModelLite> current_card;
    std::vector<Ref<CardModelLite>> new_cards;  // dealt since the last reply
    std::vector<Ref<BaseCardModel>> cards;      // the active ones, once they have been loaded

    // For the board, after a card has been played.
    bool animateNewCard = false;
    Weak<CardProxy> cardProxy;        // where it lies
    Ref<BaseCardModel> newCardModel;  // what takes its place; may be null
};

class QuizCardPlayerModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "QuizCardPlayer";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    Ref<BaseCardModel> baseCardModel;
};

class BossVictoryModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "BossVictory";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    std::string title, image_url;  // of the mission
    Ref<BossModel> boss;
    int coin_reward = 0;
};

}  // namespace Kelmo::App::CardMission
