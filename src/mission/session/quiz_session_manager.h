// The mission that is being played, as the server began it. Answers are counted here, so that the child sees its coins
// at once; the server gets them in the background and counts by the same rules.
#pragma once

#include "core/config/locale_configuration.h"
#include "core/modelizer.h"
#include "engine/drawing/color.h"
#include "home/content/mission_trainer_model.h"
#include "home/content/route_models.h"
#include "home/content/unlocked_features.h"
#include "mission/playlist/mission_playlist.h"
#include "mission/session/chest_reward_model.h"
#include "mission/session/mission_progress_state.h"
#include "navigation/route.h"

namespace Kelmo::App::Mission {

class GemBasedCalculator : public Object {
    DESCRIBED
public:
    int current_gem_progress = 0, total_gem_progress = 0, index = 0, days_left_to_earn_new_gems = 0;
};

// What a child gets for finishing a quiz.
class AvailableBonuses : public Object {
    DESCRIBED
public:
    int completion_multiplier = 5;  // of its coins
    int one_time_bonus = 100;
};

// A link to a quiz or a trainer. Of the one to play next, the quiz is there as soon as this one has ended.
class SuggestedMission : public ApiAction {
    DESCRIBED
public:
    std::string type;
    Ref<QuizModel> model;
};

class QuizSessionManager : public Object, public IDataModel, public IDataNoCacheModel {
    DESCRIBED
public:
    static constexpr Color neutralAnswerColor{1, 1, 1, 1};  // of answers about which nothing is told

    QuizSessionManager(Ref<Bus>, Ref<IModelizer>, Ref<IDataManager>, Ref<ILocaleConfiguration>,
                       Named<Ref<MissionPlaylist>, "MissionPlaylist">);

    static DataSpec ProvideSpec() { return DataSpec("MissionSession"); }

    void StartQuiz(const Ref<QuizModel>&, std::function<void()> onStart);
    void ShowCurrentQuestion();
    void AnswerQuestion(const Ref<AnswerActionParameters>&, std::function<void()> onAnswer);
    void CollectMiniGameCoins();
    void Leave();  // what is still on its way no longer matters to anybody

    bool NoFeedback() const { return shownQuestion && shownQuestion->isNoFeedback; }
    bool HasReward() const { return bool(chest_reward); }
    bool IsAtStake() const { return !session->ended || (HasReward() && !isRewardGiven); }  // for who would leave now
    Ref<ProviderMessageScreenModel> ProviderMessage() const;  // in place of the end screen; null when there is none

    const Ref<MissionPlaylist> playlist;
    Ref<QuizModel> CurrentQuiz;
    Ref<PlayItem> shownQuestion;
    Ref<MissionProgressState> progressState;
    Ref<ChestRewardModel> ChestReward;
    Ref<Mission::UnlockedFeatures> UnlockedFeatures;
    Ref<MissionTrainerModel> currentMission, suggestMission;
    bool isRewardGiven = false;  // the end has been shown
    bool going_to_a_new_mission = false;
    std::string monsterFeederQuestionData;  // the whole session as it came, for games that ask the questions themselves

    // From the server.
    std::string game_session_id;
    Ref<QuizSessionModel> session;
    std::vector<Ref<BonusModel>> bonusses;
    Ref<FixedCalculator> coins_calculator;
    Ref<GoalBasedCalculator> points_calculator, progress_calculator;
    Ref<GemBasedCalculator> weekly_gem_calculator;
    Ref<AvailableBonuses> available_bonusses;
    Ref<ApiAction> answer_question;
    Ref<ApiAction> chest_reward, unlocked_features;
    Ref<ApiAction> dictavo_endscreen;
    Ref<RouteModel> guided_demo_endscreen;
    Ref<GETRequest> quiz_exit_modal;
    bool ask_for_app_review = false;
    Ref<SuggestedMission> current_level, next_level, suggested_mission, current_mission, next_mission;

private:
    void OnModelized(const Json&) override;
    void TakeOver(const Json& reply);
    void FillGaps();
    void Forget();
    void FindNeighbours();
    void OnStartResponseReceived(const Json& reply);
    void LoadUnlockedFeatures();
    void AnnounceChest();

    void CalculateProgress(AnswerActionParameters&);
    void CountGems();
    void Complete(AnswerActionParameters&);
    void Post(const AnswerActionParameters&, IDataManager::OnAnswer);
    void OnAnswerAPIResponse(Json reply);
    void FindSuggestedQuiz();
    template <class M>
    Ref<M> CacheOnly_GET(const Ref<ApiAction>&) const;

    SmartLogger& logger = SmartLogger::GetLogger<QuizSessionManager>();
    const Ref<Bus> bus;
    const Ref<IModelizer> modelizer;
    const Ref<IDataManager> dataManager;
    const Ref<ILocaleConfiguration> localeConfiguration;
    Ref<POSTRequest> start;
    std::chrono::milliseconds questionStartTime{};
};

}  // namespace Kelmo::App::Mission
