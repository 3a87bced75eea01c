// Starts a turn and sends its answers. Where a reply is late, it decides by itself how the battle goes on.
#pragma once

#include "battle/splash/data/battles_list.h"
#include "battle/splash/data/splash_progress_manager.h"
#include "mission/playlist/mission_playlist.h"
#include "net/data/data_manager.h"

namespace Kelmo::App::SplashBattle {

inline constexpr char playlistName[] = "SplashBattlePlaylist";

struct AnswerOutcome {
    bool ended = false;  // the turn
    Ref<BattleItemModel> newBattle, completedBattle;
};

class SplashBattleAPI : public Object {
    DESCRIBED
public:
    void StartMission(const BattleItemModel&, ApiSuccess, ApiError);
    void ShowQuestion();
    void AnswerQuestion(SplashBattleAnswerActionParameters&, std::function<void(const AnswerOutcome&)>);
    void Reset();  // nobody hears of the answer that is on its way; it still arrives

private:
    void OnQuestionsReceived(Json& reply);
    AnswerOutcome OnReply(Json reply);
    AnswerOutcome OnLateReply();

    Ref<IModelizer> modelizer;
    Ref<IDataManager> dataManager;
    Ref<SplashBattleState> state;
    Ref<StudentSplashBattlesModel> list;
    Ref<SplashBattleProgressManager> progress;
    Ref<Mission::MissionPlaylist> playlist;

    Ref<ApiAction> answerAction;
    Ref<POSTRequest> currentAnswerRequest;
    const Ref<AnswerQuestionResponseModel> answerResponseModel = Make<AnswerQuestionResponseModel>();
    int initialQuestions = SplashBattleState::MAX_QUESTIONS;
};

}  // namespace Kelmo::App::SplashBattle
