// Above the questions of a battle: the child, the boss, and the bar between them.
#pragma once

#include "cardmission/bosses/boss_manager.h"
#include "cardmission/headers/boss_battle_bar.h"
#include "cardmission/rules/quiz_card_session_model.h"
#include "ui/images/content_image.h"

namespace Kelmo::App::CardMission {

class BossBattleHeader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<BossBattleHeaderModel>&);  // the battle begins
    void QuestionAnswered();

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;

    void ComeIn();
    void WhenLost(const Ref<QuizCardSessionModel>&);
    void OnTick();
    void Exit();

    Ref<BossBattleProgressModel> model;
    Ref<IBossManager> bossManager;
    Ref<BossBattleBar> progressBar;
    Ref<ContentImage> avatar;
    Ref<Node> avatarIcon;
    Ref<SkeletonGraphic> boss;

    Vec2 avatarPlace, bossPlace, headerPlace;  // as the template has them
    Ref<Sequence> entrance, animation;
    Ref<BossBattleHeaderModel> headerModel;
    Ref<QuizCardSessionModel> quizCardSessionModel;
    bool isLost = false;
};

}  // namespace Kelmo::App::CardMission
