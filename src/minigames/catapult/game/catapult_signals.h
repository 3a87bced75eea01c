// The commands of the catapult, and the state that all its parts go by.
#pragma once

#include "questions/choice/choice_question_model.h"

namespace Kelmo::Catapult {

class CatapultTarget;

using App::Mission::ChoiceAnswerModel;
using App::Mission::ChoiceQuestionModel;

struct CatapultQuestionTuple {
    std::string displayType;
    Ref<ChoiceQuestionModel> model;
    bool hasOnboarding = true;
};

enum class CatapultGameState { Setup, Ready, Pending, Done };  // Pending while the ball flies

// As stage.Shared<CatapultGame>().
struct CatapultGame {
    CatapultGameState currentGameState = CatapultGameState::Setup;
    std::optional<Rect> question;  // where it lies on the stage, if there is one above the game
};

namespace SignalsCatapult {
inline constexpr Command<CatapultQuestionTuple> cmd_Play_Game{"cmd://catapult/play"};
inline constexpr Command<CatapultQuestionTuple> cmd_Activate_Scene_Parent{"cmd://catapult/onActivateSceneParent"};
inline constexpr Command<bool> cmd_Set_Player_Movement_Enabled{"cmd://catapult/player/movement/set"};
inline constexpr Command<> cmd_Onboarding_Done{"cmd://catapult/onboarding/done"};
inline constexpr Command<Ref<CatapultTarget>> model_Catapult_Hit{"model://catapult/target-hit"};
inline constexpr Command<> cmd_Missed{"cmd://catapult/missed"};  // and all is ready for the next try
inline constexpr Command<> cmd_Tapped{"cmd://catapult/tapped"};  // an answer, which is no way to give it
inline constexpr Command<> cmd_Disable_Game{"cmd://catapult/disable"};
inline constexpr Command<> cmd_Deactivate_Scene_Parent{"cmd://catapult/onDeActivateSceneParent"};
inline constexpr Command<> cmd_Reposition_Catapult_Sub_Elements{"cmd://catapult/reposition-catapult/sub-elements"};

// Reserved.
inline constexpr Command<> cmd_Reposition_Catapult_Top_Text{"cmd://catapult/reposition-catapult/top-text"};
inline constexpr Command<> cmd_Set_Game_State{"cmd://catapult/game-state/set"};
}  // namespace SignalsCatapult

}  // namespace Kelmo::Catapult
