// What the runner and the climber tell those who offer them, and the other way round.
#pragma once

#include <string_view>

namespace Kelmo::SceneAdditiveSignals {

inline constexpr const char* txn_AdditiveLoader_Scene_Load = "txn://additive-loader/scene/load";

}  // namespace Kelmo::SceneAdditiveSignals

namespace Kelmo::SignalsThreeWayQ {

// The scene of any game, by its name.
inline constexpr std::string_view cmd_Scene_Loaded_In_Memory = "cmd://3wayq/scene/memory/loaded";
inline constexpr std::string_view cmd_Scene_Loaded_And_Activated = "cmd://3wayq//scene/memory/loaded-activated";

// The beginning of a run.
inline constexpr std::string_view cmd_Play_Game = "cmd://3wayq/play";                              // with a level
inline constexpr std::string_view cmd_Activate_Scene_Parent = "cmd://3wayq/onActivateSceneParent";  // likewise
inline constexpr std::string_view cmd_On_Scene_Loaded = "cmd://3wayq/onGameSceneLoaded";
inline constexpr std::string_view cmd_Set_Camera_Stack = "cmd://3wayq/setcamerastack";
inline constexpr std::string_view cmd_SfxManager_Setter = "cmd://3wayq/SfxManager/Setter";
inline constexpr std::string_view cmd_EndPoint_Register = "cmd://3wayq/Endpoint/register";       // with its node
inline constexpr std::string_view cmd_Setter_Boarding_State = "cmd://3wayq/setterIsOnBoarding";  // with hints or not
inline constexpr std::string_view cmd_Setter_Boarding_Animator = "cmd://3wayq/setterOnboardingAnimator";
inline constexpr std::string_view cmd_Start_Runner_Web = "cmd://3wayq/start/runner/web";

// While it lasts.
inline constexpr std::string_view cmd_Sfx_Play = "cmd://3wayq/sfx-play";  // with the name of a clip
inline constexpr std::string_view cmd_Coin_Collected = "cmd://3wayq/coin/collected";
inline constexpr std::string_view cmd_Pause_Screen_Continue_Clicked = "cmd://3wayq/btnClickContinue";

// Its end. The first three come with whether it was won.
inline constexpr std::string_view cmd_EndOfLevel_End_Detected = "cmd://3wayq/level/end/detected";
inline constexpr std::string_view cmd_Game_Finished = "cmd://3wayq/finished";
inline constexpr std::string_view cmd_Show_VeilAndContinueButton = "cmd://3wayq/level/end/veilandbutton/show";
inline constexpr std::string_view cmd_Collect_Data = "cmd://3wayq/Stats/collect";
inline constexpr std::string_view cmd_Collect_Data_Params = "cmd://3wayq/Stats/collect/params";  // CollectDataPackage
inline constexpr std::string_view cmd_EndOfLevel_Level_Ended_Posted = "cmd://3wayq/level/end/ended/posted";
inline constexpr std::string_view cmd_EndOfLevel_Continue_Click = "cmd://3wayq/EndOfLevel/Continue/Click";
inline constexpr std::string_view cmd_Feedback_Click = "cmd://3wayq/Feedback/Click";  // with an answer
inline constexpr std::string_view cmd_Disable_Game = "cmd://3wayq/disable";
inline constexpr std::string_view cmd_Deactivate_Scene_Parent = "cmd://3wayq/onDeActivateSceneParent";

// Reserved.
inline constexpr std::string_view cmd_Load = "cmd://3wayq/load";
inline constexpr std::string_view cmd_Scene_Loaded = "cmd://3wayq/OnSceneLoadedInMemory";
inline constexpr std::string_view cmd_Show_Feedback_Screen = "cmd://3wayq/Feedback/Show";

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

inline constexpr std::string_view cmd_Play = "cmd://climber/play";  // with whether it can be played again
inline constexpr std::string_view cmd_Replay = "cmd://climber/replay";
inline constexpr std::string_view cmd_Close = "cmd://climber/close";
inline constexpr std::string_view cmd_Manager = "cmd://climber/manager";  // with an IClimberGame, once it is there
inline constexpr std::string_view cmd_LoadGeoRandom = "cmd://climber/loaded/loadGeoRandom";  // with a level
inline constexpr std::string_view cmd_LoadGeoPreset = "cmd://climber/loaded/loadGeoPreset";  // likewise
inline constexpr std::string_view cmd_LoadGeo = "cmd://climber/loaded/loadGeo";              // ClimberLoadGeoModel
inline constexpr std::string_view cmd_GeometryManager_Init = "cmd://climber/GeometryManager/Init";  // ChunkQueue
inline constexpr std::string_view cmd_RecalculateCameraFov = "cmd://climber/RecalculateCameraFov";
inline constexpr std::string_view cmd_Music_SpeedUp = "cmd://climber/music/speedup";
inline constexpr std::string_view cmd_InitialCoinCount = "cmd://climber/initialCoinCount";
inline constexpr std::string_view cmd_CoinCollected = "cmd://climber/coinCollected";
inline constexpr std::string_view cmd_NextLevel = "cmd://climber/level/nextlevel";
inline constexpr std::string_view cmd_Game_Finished = "cmd://climber/game/finished";  // with an IClimberGame
inline constexpr std::string_view cmd_Level_Ended_Posted = "cmd://climber/level/end/ended/posted";

}  // namespace Kelmo::ClimberSignals
