// One attempt at a question, which is set up anew after a miss, and the feedback on a hit.
#pragma once

#include "minigames/catapult/game/displays.h"
#include "minigames/catapult/game/slingshot.h"
#include "ui/skins/segmentation.h"

namespace Kelmo::Catapult {

class CatapultAnswerController : public BehaviourV2 {
    DESCRIBED
public:
    static constexpr Color RIGHT_ANS_COLOR{184 / 255.0f, 233 / 255.0f, 134 / 255.0f};
    static constexpr Color WRONG_ANS_COLOR{243 / 255.0f, 112 / 255.0f, 112 / 255.0f};

    void SetDisplayTypeBehaviour(const Ref<ICatapultDisplayType>&);
    void ClearArrows();

private:
    void OnTargetHit(const Ref<CatapultTarget>&);
    void PointAt(ICatapultTarget&);

    Ref<AudioClip> correctAudioClip, incorrectAudioClip;
    std::string greenArrowTemplate;
    Ref<ICatapultDisplayType> currentDisplayType;
    std::vector<Ref<Node>> greenArrowList;
};

// Turns flat plants below its node to the camera, about their upright axis.
class CatapultFoliageBillboardController : public Component {
    DESCRIBED
public:
    void SetLookAt(const Node& activeCamera) { Turn(*node, activeCamera.StagePosition()); }

private:
    static void Turn(Node& parent, Vec3 eye);
};

// Says what is built for one way of showing the answers.
class CatapultDisplayBinder : public Component {
    DESCRIBED
public:
    Ref<ICatapultDisplayType> PlaceDisplay() const;

    Ref<Node> Target;  // its anchor in the present attempt

private:
    std::string Template;
    bool isScaleOnInstantiation = false;  // then the display grows and shrinks with its anchor
};

class CatapultScreen : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const CatapultQuestionTuple&);

private:
    void OnDisabled() override;

    void InitUiFromModel();
    void LookAtAnswers();
    Routine KeepAnswersInSight();
    void WhenCardComes(Vec2);
    void ClearAttempt();
    Ref<ICatapultDisplayType> PlaceDisplay();
    void PlaceScenery(Node& anchor);
    void Shoot();
    Routine RetryTimer();
    void OnTargetHit(const Ref<CatapultTarget>&);
    CatapultGameState& State() { return node->stage.Shared<CatapultGame>().currentGameState; }

    Ref<ISegmentationProvider> segmentation;
    Ref<Node> Instantiables;
    std::string PlayerTemplate, TemplateCatapultTargets;  // the children of the second are the displays' anchors
    std::vector<Ref<CatapultDisplayBinder>> CatapultInstances;  // cans, boards and panels
    Ref<CatapultFoliageBillboardController> foliageBillboardController;
    Ref<CatapultAnswerController> answerBehaviour;

    std::string CatapultDisplayType = "catapult_cans";
    Ref<ChoiceQuestionModel> model;
    Ref<ICatapultDisplayType> display;
    Ref<WorldCamera> currentCamera;
    Ref<RoutineJob> shootRoutine, look;
    std::vector<ModelHandle> modelsInUse;  // kept from one attempt to the next
};

}  // namespace Kelmo::Catapult
