// The combination game: guests step up one after another, and the child drags what they order from the shelf. Its
// score is the share of them that were served without a wrong move.
#pragma once

#include "junior/combination/combination_request.h"
#include "junior/combination/ingredient_source.h"
#include "junior/common/button.h"

#include <deque>

namespace Kelmo::Junior {

class CombinationGameManager : public LearningGameManager {
    DESCRIBED
public:
    Ref<LearningGameModel> MakeModel() const override { return Make<CombinationGameModel>(); }
    void ApplyData(const Ref<LearningGameModel>&) override;
    void ExitGame();

    float BaseWidth() const { return baseWidth; }
    const Ref<CombinationRequest>& ActiveRequest() const { return activeRequest; }

private:
    void OnCreated() override;
    void OnResized() override;

    Routine Open();
    Routine DownloadCombinationGameData();
    Routine StartGameIntro();
    void CreateThemedAssets();
    void CreateCharacterRequests();
    void CreateIngredientSources();
    void StartGame();
    void SetNewCombination();
    void TryAddSource(const IngredientSource&);
    void OnCombinationDone(CombinationRequest&);
    void CompleteGame();
    Routine SayTheWayOut();

    Ref<CanvasGroup> veil;
    Ref<Picture> sourceParentImage;
    std::vector<Ref<Picture>> backgroundImages;
    Ref<Node> combinationRequestParent, ingredientSourceParent, endscreenParent, served;
    Ref<Button> close;
    Ref<AudioClip> winGameAudioClip;

    Ref<CombinationGameModel> combinationGameModel;
    std::deque<Ref<CombinationRequest>> combinationRequests;  // that wait
    Ref<CombinationRequest> activeRequest;
    Ref<RoutineJob> introSequence;
    std::optional<double> gameStartTime;
    float baseWidth = 1536;
    int totalQuestions = 0, correctQuestions = 0;
    bool isQuestionCorrect = true;
    bool isSuccessful = false;
};

}  // namespace Kelmo::Junior
