// The cards of a board. What a card asks of the child is its `card_type`; its class only says which files come with it.
#pragma once

#include "cardmission/models/boss_model.h"
#include "net/data/data_model.h"
#include "net/data/data_spec.h"
#include "net/request/requests.h"

namespace Kelmo::App::CardMission {

namespace CardTypes {
inline constexpr std::string_view Onboarding = "onboarding";
inline constexpr std::string_view PlayQuestions = "play_x_questions";
inline constexpr std::string_view CorrectAnswers = "x_correct_answers";
inline constexpr std::string_view CorrectInARow = "x_correct_in_a_row";
inline constexpr std::string_view OneShot = "one_shot";
inline constexpr std::string_view Timed = "timed";
inline constexpr std::string_view Boss = "boss_card";
inline constexpr std::string_view Runner = "runner_card";
inline constexpr std::string_view Money = "money_card";
inline constexpr std::string_view Nasty = "nasty_card";
inline constexpr std::string_view Dynamic = "dynamic";  // brings a picture of its own
}  // namespace CardTypes

// A difficulty of a boss.
class PlayMode : public Object {
    DESCRIBED
public:
    int coins = 0;
    bool is_default = false;
    std::string name;
    std::string param;  // what the server calls it
};

class BaseCardModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "BaseCard";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    bool IsActive() const { return status == "active"; }
    bool IsOnboarding() const { return card_type == CardTypes::Onboarding; }
    bool IsContinuousProgress() const { return card_type == CardTypes::PlayQuestions || IsOnboarding(); }
    bool IsDiscreteProgress() const;
    bool IsOneShotProgress() const { return card_type == CardTypes::OneShot; }
    bool IsTimedProgress() const { return card_type == CardTypes::Timed; }
    bool IsBoss() const { return card_type == CardTypes::Boss; }
    bool IsRunner() const { return card_type == CardTypes::Runner; }
    bool IsCoin() const { return card_type == CardTypes::Money; }
    bool IsNasty() const { return card_type == CardTypes::Nasty; }
    bool IsChance() const { return is_possible_chance && (IsRunner() || IsCoin() || IsNasty()); }
    bool HasFlyingCoin() const { return !IsBoss() && !IsOneShotProgress() && !IsTimedProgress(); }
    std::string BonusCoins() const;  // "?" while they are still to be won

    std::string title, skin_code, card_type;
    int bonus_coins = 0;
    std::string status;
    std::string audio_url, image_url;
    std::string skip_audio_url;  // whether to skip the boss
    Ref<BossModel> boss;
    bool can_skip = false, has_lost = false;
    bool is_possible_chance = true;  // it may hide behind the reel
    std::vector<Ref<PlayMode>> play_modes;
    std::string nasty_boss_code, nasty_action;
    std::vector<Ref<BaseCardModel>> reelModels;
    int level_index = 0;  // of the runner
    Ref<ApiAction> end_card, start, skip_card;
};

class BossCardModel : public BaseCardModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "BossCard";
    static DataSpec ProvideSpec();
};

class MoneyCardModel : public BaseCardModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec();
};

class NastyCardModel : public BaseCardModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("NastyCard"); }
};

class QuizCardModel : public BaseCardModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec();
};

class RunnerCardModel : public BaseCardModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "RunnerCard";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
};

class TimedCardModel : public BaseCardModel {
    DESCRIBED
public:
    static constexpr int usualTime = 60;
    static DataSpec ProvideSpec();

    int allowed_time = usualTime;  // seconds
};

class OnboardingMessageModel : public Object {
    DESCRIBED
public:
    std::string text, audio_url;
};
using OnboardingMessages = std::vector<Ref<OnboardingMessageModel>>;

class OnboardingCardModel : public BaseCardModel, public IDataModel {
    DESCRIBED
public:
    static constexpr std::string_view Type = "OnboardingCard";
    static DataSpec ProvideSpec();
    void OnModelized(const Json&) override;

    OnboardingMessages start_steps, end_steps;  // before its questions, and after them
    std::vector<Ref<BossModel>> bosses;         // one at most
    bool onboardingDone = false;
};

// For actions of a card that have nothing to tell.
Ref<POSTRequest> PostWithoutData(const Ref<ApiAction>&);

}  // namespace Kelmo::App::CardMission
