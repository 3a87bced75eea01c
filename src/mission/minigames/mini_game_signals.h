// What the runner and the climber tell those who offer them, and the other way round.
#pragma once

#include "core/engine.h"
#include "engine/objects/command.h"

namespace Engine {
class Animator;
class Node;
}  // namespace Engine
namespace Kelmo::App::Climber {
class Level;
struct ClimberLoadGeoModel;
}  // namespace Kelmo::App::Climber
namespace Kelmo::App::Mission {
class IClimberGame;
struct CollectDataPackage;
}  // namespace Kelmo::App::Mission
namespace Kelmo::Runner {
class ThreeWayQSfxManager;
}

namespace Kelmo::SceneAdditiveSignals {

inline constexpr const char* txn_AdditiveLoader_Scene_Load = "txn://additive-loader/scene/load";

}  // namespace Kelmo::SceneAdditiveSignals

namespace Kelmo::SignalsThreeWayQ {

// The scene of any game, by its name.
inline constexpr Command<std::string> cmd_Scene_Loaded_In_Memory{"cmd://3wayq/scene/memory/loaded"};
inline constexpr Command<std::string> cmd_Scene_Loaded_And_Activated{"cmd://3wayq//scene/memory/loaded-activated"};

// The beginning of a run.
inline constexpr Command<int> cmd_Play_Game{"cmd://3wayq/play"};                               // the level
inline constexpr Command<int> cmd_Activate_Scene_Parent{"cmd://3wayq/onActivateSceneParent"};  // likewise
inline constexpr Command<> cmd_On_Scene_Loaded{"cmd://3wayq/onGameSceneLoaded"};
inline constexpr Command<> cmd_Set_Camera_Stack{"cmd://3wayq/setcamerastack"};
inline constexpr Command<Ref<Runner::ThreeWayQSfxManager>> cmd_SfxManager_Setter{"cmd://3wayq/SfxManager/Setter"};
inline constexpr Command<Ref<Node>> cmd_EndPoint_Register{"cmd://3wayq/Endpoint/register"};
inline constexpr Command<bool> cmd_Setter_Boarding_State{"cmd://3wayq/setterIsOnBoarding"};  // with hints?
inline constexpr Command<Ref<Animator>> cmd_Setter_Boarding_Animator{"cmd://3wayq/setterOnboardingAnimator"};
inline constexpr Command<> cmd_Start_Runner_Web{"cmd://3wayq/start/runner/web"};

// While it lasts.
inline constexpr Command<std::string> cmd_Sfx_Play{"cmd://3wayq/sfx-play"};  // clip name
inline constexpr Command<> cmd_Coin_Collected{"cmd://3wayq/coin/collected"};
inline constexpr Command<> cmd_Pause_Screen_Continue_Clicked{"cmd://3wayq/btnClickContinue"};

// Its end. The first three come with whether it was won.
inline constexpr Command<bool> cmd_EndOfLevel_End_Detected{"cmd://3wayq/level/end/detected"};
inline constexpr Command<bool> cmd_Game_Finished{"cmd://3wayq/finished"};
inline constexpr Command<bool> cmd_Show_VeilAndContinueButton{"cmd://3wayq/level/end/veilandbutton/show"};
inline constexpr Command<> cmd_Collect_Data{"cmd://3wayq/Stats/collect"};
inline constexpr Command<App::Mission::CollectDataPackage> cmd_Collect_Data_Params{"cmd://3wayq/Stats/collect/params"};
inline constexpr Command<> cmd_EndOfLevel_Level_Ended_Posted{"cmd://3wayq/level/end/ended/posted"};
inline constexpr Command<> cmd_EndOfLevel_Continue_Click{"cmd://3wayq/EndOfLevel/Continue/Click"};
inline constexpr Command<std::string> cmd_Feedback_Click{"cmd://3wayq/Feedback/Click"};  // the answer
inline constexpr Command<> cmd_Disable_Game{"cmd://3wayq/disable"};
inline constexpr Command<> cmd_Deactivate_Scene_Parent{"cmd://3wayq/onDeActivateSceneParent"};

// Reserved.
inline constexpr Command<> cmd_Load{"cmd://3wayq/load"};
inline constexpr Command<> cmd_Scene_Loaded{"cmd://3wayq/OnSceneLoadedInMemory"};
inline constexpr Command<> cmd_Show_Feedback_Screen{"cmd://3wayq/Feedback/Show"};

inline constexpr const char* Runner_clip_Main_theme = "sfx://runner/Main_trance";
inline constexpr const char* Runner_clip_Countdown = "sfx://runner/Countdown";
inline constexpr const char* Runner_clip_Countdown_go = "sfx://runner/Countdown/go";
inline constexpr const char* Runner_clip_Coin_pickup = "sfx://runner/Coin_pickup";
inline constexpr const char* Runner_clip_Laser_beam_hit = "sfx://runner/Laser_beam_hit";
inline constexpr const char* Runner_clip_Fall = "sfx://runner/Q_Fall";
inline constexpr const char* Runner_clip_End_loop = "sfx://runner/End_loop";
inline constexpr const char* Runner_clip_Move_right = "sfx://runner/Move_right";
inline constexpr const char* Runner_clip_Move_left = "sfx://runner/Move_left";
inline constexpr const char* Runner_clip_Move_up = "sfx://runner/Move_up";
inline constexpr const char* Runner_clip_Move_down = "sfx://runner/Move_down";
inline constexpr const char* Runner_clip_Lose = "sfx://runner/Lose";

}  // namespace Kelmo::SignalsThreeWayQ

namespace Kelmo::ClimberSignals {

inline constexpr Command<bool> cmd_Play{"cmd://climber/play"};  // can it be played again?
inline constexpr Command<> cmd_Replay{"cmd://climber/replay"};
inline constexpr Command<> cmd_Close{"cmd://climber/close"};
inline constexpr Command<Ref<App::Mission::IClimberGame>> cmd_Manager{"cmd://climber/manager"};  // once it is there
inline constexpr Command<int> cmd_LoadGeoRandom{"cmd://climber/loaded/loadGeoRandom"};           // the level
inline constexpr Command<int> cmd_LoadGeoPreset{"cmd://climber/loaded/loadGeoPreset"};           // likewise
inline constexpr Command<App::Climber::ClimberLoadGeoModel> cmd_LoadGeo{"cmd://climber/loaded/loadGeo"};
inline constexpr Command<std::deque<Ref<App::Climber::Level>>> cmd_GeometryManager_Init{
    "cmd://climber/GeometryManager/Init"};
inline constexpr Command<> cmd_RecalculateCameraFov{"cmd://climber/RecalculateCameraFov"};
inline constexpr Command<> cmd_Music_SpeedUp{"cmd://climber/music/speedup"};
inline constexpr Command<int> cmd_InitialCoinCount{"cmd://climber/initialCoinCount"};
inline constexpr Command<> cmd_CoinCollected{"cmd://climber/coinCollected"};
inline constexpr Command<> cmd_NextLevel{"cmd://climber/level/nextlevel"};
inline constexpr Command<Ref<App::Mission::IClimberGame>> cmd_Game_Finished{"cmd://climber/game/finished"};
inline constexpr Command<> cmd_Level_Ended_Posted{"cmd://climber/level/end/ended/posted"};

}  // namespace Kelmo::ClimberSignals
