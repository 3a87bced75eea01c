// The matching game from its first picture to its last: it deals the items, moves the view, and ends by itself.
#pragma once

#include "junior/common/button.h"
#include "junior/matching/matching_game_controller.h"

namespace Kelmo::Junior {

class MatchingGameManager : public LearningGameManager, public PressHandler {
    DESCRIBED
public:
    Ref<LearningGameModel> MakeModel() const override { return Make<MatchingGameModel>(); }
    void ApplyData(const Ref<LearningGameModel>&) override;
    void ForceEndGame();

    Event<> OnAllMatched;  // when the box is to open

private:
    void OnCreated() override;
    void OnLateUpdate(float) override;
    void OnDisabled() override;
    void OnPointerDown(Pointer&) override;  // beside the items

    Routine Open();
    void StartGame();
    Routine PerformEndGameSequence(float matchAudioSeconds);
    void DistributeMatches();
    GameFinishedEvent Result(bool success) const;

    void TransitionCameraOut() { MoveCamera(endCameraPosition); }
    void TransitionCameraToBox() { MoveCamera(startCameraPosition); }
    void TransitionCameraToCircle() { MoveCamera(circleShowCaseCameraPosition); }
    void MoveCamera(Vec3 to);

    Ref<Node> board, circle;
    Ref<Picture> background;
    Ref<SpotAssignmentUtility> spotAssignmentUtility;
    Ref<MatchingRewardBox> rewardBox;
    Ref<Button> close;
    float cameraTransitionTime = 2.5f;
    float disableTimeAfterAllMatches = 4;

    // All is flat, so the camera is a point of the board, and in z how much of the board's height it sees.
    Vec3 startCameraPosition, endCameraPosition, circleShowCaseCameraPosition;
    Vec3 gameCamera;
    Ref<Sequence> cameraMove;

    Ref<MatchingGameController> matchingGameController;
    Ref<MatchingGameModel> model;
    std::optional<double> gameStartTime;
};

}  // namespace Kelmo::Junior
