// The ice climber as a reward within a mission.
#pragma once

#include "engine/objects/event.h"
#include "mission/minigames/mini_game_signals.h"
#include "mission/session/quiz_session_manager.h"
#include "net/hud/screen_hud.h"

namespace Kelmo::App::Mission {

// The game, as far as a mission has to know it.
class IClimberGame {
public:
    virtual ~IClimberGame() = default;
    virtual int Metres() const = 0;  // as the child reads them
    virtual int CoinCount() const = 0;
    virtual float TimeRemaining() const = 0;  // seconds
    virtual float GameTime() const = 0;       // of the whole game

    Event<int> heightReached;                 // in metres, when it is a new record
    Event<int, const Ref<Node>&> coinEarned;  // with the number of all, and this one
};

class ClimberManager : public Object, public IDataModel, public IDataNoCacheModel {
    DESCRIBED
public:
    ClimberManager(Ref<IDataManager>, Ref<Bus>, Ref<ScreenHUD>, Ref<QuizSessionManager>);

    static DataSpec ProvideSpec() { return DataSpec("Climber"); }

    void Play(bool replayable);
    void PostClimberLevelCompleted(const IClimberGame&);

    bool IsLoaded = false;  // the game is in memory
    int level_index = 0, level_height = 0;
    Ref<ApiAction> level_completed;

private:
    void IncreaseLevel() { ++level_index; }
    void OnSceneLoadedInMemory(const std::string& sceneName);
    void OnSceneClose() { IsLoaded = false; }
    void OnClimbEnded(const Ref<IClimberGame>& game) { PostClimberLevelCompleted(*game); }

    const Ref<IDataManager> dataManager;
    const Ref<Bus> bus;
    const Ref<ScreenHUD> hud;
    const Ref<QuizSessionManager> quizSessionManager;
};

}  // namespace Kelmo::App::Mission
