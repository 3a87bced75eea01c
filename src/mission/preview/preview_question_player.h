// The screen on which an author tries out a question, and the end of that and of a whole mission that is tried out.
#pragma once

#include "core/i18n/babel.h"
#include "mission/preview/preview_question_player_manager.h"
#include "mission/screens/question_screens_workflow.h"
#include "mission/session/mission_endscreen_model.h"
#include "navigation/screen_interfaces.h"
#include "ui/buttons/action_button.h"

namespace Kelmo::App::Mission {

class PreviewQuestionPlayerModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view Type = "PreviewQuestionPlayer";
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }

    Json obj;  // the server's message
};

class PreviewQuestionPlayer : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<PreviewQuestionPlayerModel>&);

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void StartQuestion();
    void GiveUp();

    Ref<PreviewQuestionPlayerManager> manager;
    Ref<QuestionScreensWorkflow> workflow;
    Ref<PreviewQuestionPlayerModel> model;
};

class QuestionPreviewEndScreen : public BehaviourV2, public IMissionScreen {
    DESCRIBED
public:
    void ApplyModel(const Payload& shown, const Ref<MissionContext>&) override;
    void ExecuteRetryButtonCommand();

private:
    void OnEnabled() override;

    Ref<Babel> babel;
    Ref<SkinSetData> skins;
    Ref<ActionButton> retryButton;
    Ref<MissionEndscreenModel> model;
};

}  // namespace Kelmo::App::Mission
