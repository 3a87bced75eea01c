// Starts the game that a sphere leads to, and reports how it has ended. There is one at a time; it lies over the scene.
#pragma once

#include "junior/client/href.h"
#include "junior/common/button.h"

namespace Kelmo::Junior {

enum class ELearningGameType { combination_game, matching_game };
enum class ELearningGameThemeId { Autumn, Beach, Tutorial };
enum class EGameCompletedState { completed, interrupted };

// What the data of all games have in common.
class LearningGameModel : public Object {
    DESCRIBED
public:
    ELearningGameThemeId Theme() const;

    std::string theme;
    std::string content_type;
    int level = 0;
    Ref<Href> end_href;
};

struct GameFinishedEvent {
    float duration = 0;  // seconds
    bool success = false;
    float correct_ratio = 0;

    EGameCompletedState State() const {
        return success ? EGameCompletedState::completed : EGameCompletedState::interrupted;
    }
};

// At the root of a game's template, which is called like its type and lies above the veil.
class LearningGameManager : public JuniorComponent {
public:
    virtual Ref<LearningGameModel> MakeModel() const = 0;
    virtual void ApplyData(const Ref<LearningGameModel>&) = 0;
};

class LearningGameController : public Service {
public:
    using Service::Service;

    // With the input switched off and the world faded to black; both come back. OnExitGame follows in any case, also
    // when the game cannot be fetched, or the child does not wait for it.
    void StartLearningGame(const std::string& feature_type, const Ref<Href>& DataHref);
    static ELearningGameType ParseLearningGameType(const std::string& feature_type);
    void GameCompleted(const GameFinishedEvent&);

    bool IsGamePlaying() const { return wayOut || learningGameManager; }  // also while it is being fetched
    ELearningGameType CurrentLearningGameType() const { return currentLearningGameType; }
    const Ref<Junior::LearningGameManager>& LearningGameManager() const { return learningGameManager; }  // null in none

    Event<> OnStartGame;     // just before it is made
    Event<bool> OnExitGame;  // whether it was played to its end

private:
    bool StopWaiting();  // whether the game was still awaited
    void CreateGame(const Json& data);
    void GiveUp(const std::string& error);
    void Leave();
    void Hush() const;
    void LogCompleted(const GameFinishedEvent&);

    Ref<LearningGameModel> learningGameModel;
    Ref<Junior::LearningGameManager> learningGameManager;
    ELearningGameType currentLearningGameType = ELearningGameType::combination_game;
    Ref<Button> wayOut;  // while it is being fetched
};

}  // namespace Kelmo::Junior
