#include "minigames/catapult/game/catapult_screen.h"

#include "core/audio/audio_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "engine/world/visibility.h"
#include "minigames/catapult/game/aiming.h"

namespace Kelmo::Catapult {

DESCRIBE(CatapultFoliageBillboardController)
DESCRIBE(CatapultDisplayBinder, property<&T::Template, &T::isScaleOnInstantiation>())
DESCRIBE(CatapultAnswerController,
    property<&T::correctAudioClip, &T::incorrectAudioClip, &T::greenArrowTemplate>(),
    on<&T::OnTargetHit>(SignalsCatapult::model_Catapult_Hit))
DESCRIBE(CatapultScreen,
    inject<&T::segmentation>(),
    property<&T::Instantiables, &T::PlayerTemplate, &T::TemplateCatapultTargets, &T::CatapultInstances>(),
    property<&T::foliageBillboardController, &T::answerBehaviour>(),
    on<&T::OnTargetHit>(SignalsCatapult::model_Catapult_Hit),
    on<&T::WhenCardComes>(MissionSignals::cmd_question_stand_above))

// ---- the attempt ----

void CatapultScreen::ApplyModel(const CatapultQuestionTuple& tuple) {
    CatapultDisplayType = tuple.displayType;
    model = tuple.model;
    InitUiFromModel();
}

void CatapultScreen::InitUiFromModel() {
    State() = CatapultGameState::Setup;
    ClearAttempt();
    display = PlaceDisplay();
    currentCamera = display->GetCamera();
    foliageBillboardController->SetLookAt(*currentCamera->node);
    display->ApplyModel(*model);
    answerBehaviour->SetDisplayTypeBehaviour(display);

    CatapultPlayer& player = *node->stage.templates.Instantiate(PlayerTemplate, *Instantiables)->Get<CatapultPlayer>();
    player.Initialize(currentCamera->node->Get<CatapultWorldCamera>());
    player.shot.Add(*this, [this] { Shoot(); });
    State() = CatapultGameState::Ready;
    LookAtAnswers();
}

// A look that is still to come, such as when the last card went, would find the new answers in the air.
void CatapultScreen::LookAtAnswers() {
    if (look) look->Stop();
    look = Start(KeepAnswersInSight());
}

// Where the question is long, or the window nearly square, the camera rises until no answer hides behind it.
Routine CatapultScreen::KeepAnswersInSight() {
    constexpr float settling = 0.2f;  // or a slow frame would catch them in the air
    co_await Seconds(dropSeconds + settling);
    const std::optional<Rect>& question = node->stage.Shared<CatapultGame>().question;
    if (!question) co_return;
    float hidden = 0;  // metres
    for (const Ref<CatapultTarget>& target : Instantiables->GetAllBelow<CatapultTarget>()) {
        const Bounds3 answer = BoundsInWorld(*target->node);
        const auto seen = [&](float x, float y) { return currentCamera->WorldToStage({x, y, answer.Centre().z}); };
        const Vec2 left = seen(answer.min.x, answer.max.y), right = seen(answer.max.x, answer.max.y);
        const float metre = seen(answer.min.x, answer.max.y + 1).y - left.y;
        if (left.x < question->max.x && right.x > question->min.x)
            hidden = std::max(hidden, (left.y - question->min.y) / metre);
    }
    Node& eye = *currentCamera->node;
    Animate().Append(To<&Node::position, &Vec2::y>(eye, eye.position.y + hidden, 0.3f, ease::InOutQuad));
}

// The world steps back above it, and the question takes a larger part of that.
void CatapultScreen::WhenCardComes(Vec2) {
    if (display) LookAtAnswers();
}

void CatapultScreen::ClearAttempt() {
    for (const Ref<Node>& part : Instantiables->Children() | std::views::reverse) {
        part->SetActive(false);
        part->Destroy();
    }
}

Ref<ICatapultDisplayType> CatapultScreen::PlaceDisplay() {
    const std::size_t index = CatapultDisplayType == "catapult_boards"   ? 1
                              : CatapultDisplayType == "catapult_panels" ? 2
                                                                         : 0;
    const Ref<Node> catapultTargets = node->stage.templates.Instantiate(TemplateCatapultTargets, *Instantiables);
    for (std::size_t i = 0; i < CatapultInstances.size(); ++i)
        CatapultInstances[i]->Target = catapultTargets->Children().at(i);

    const CatapultDisplayBinder& binder = *CatapultInstances.at(index);
    PlaceScenery(*binder.Target);
    return binder.PlaceDisplay();
}

Ref<ICatapultDisplayType> CatapultDisplayBinder::PlaceDisplay() const {
    const Ref<Node> display = node->stage.templates.Instantiate(Template, *Target);
    const Vec3 own = display->scale, anchor = Target->scale;
    display->scale = isScaleOnInstantiation ? Vec3{1, 1, 1} : own * Vec3{1 / anchor.x, 1 / anchor.y, 1 / anchor.z};
    return display->Get<ICatapultDisplayType>();
}

// The fair stands in the child's own world.
void CatapultScreen::PlaceScenery(Node& anchor) {
    const SegmentsEnum segment = segmentation->GetCurrentSegmentation();
    const std::string world = segment == SegmentsEnum::medior   ? "sea"
                              : segment == SegmentsEnum::senior ? "space"
                                                                : "meadow";
    Models& models = node->stage.Shared<Models>();
    modelsInUse = {models.Find("games/fairground-" + world), models.Find("games/sky-" + world),
                   models.Find("games/catapult"), models.Find("games/common")};
    Node& fairground = ModelInstance::Instantiate(modelsInUse.front(), "fairground", anchor);
    AddModelCollider(fairground);
    TurnSails(fairground);
    SetScenery(anchor, world);
}

void CatapultScreen::Shoot() {
    State() = CatapultGameState::Pending;
    display->HoldStill();
    if (shootRoutine) shootRoutine->Stop();
    shootRoutine = Start(RetryTimer());
}

// After a miss, and after a hit where the question wants more than one.
Routine CatapultScreen::RetryTimer() {
    co_await Seconds(2);
    if (State() == CatapultGameState::Pending)
        currentCamera->node->Get<CatapultWorldCamera>()->MoveCameraBackToOrigin();
    co_await Seconds(0.5f);
    const bool hasMissed = State() == CatapultGameState::Pending;
    const bool wantsMore = State() == CatapultGameState::Done && !model->DoesAllAnswered();
    if (hasMissed || wantsMore) InitUiFromModel();
    if (hasMissed) bus->Publish(SignalsCatapult::cmd_Missed);
}

void CatapultScreen::OnTargetHit(const Ref<CatapultTarget>& target) {
    if (!target || !target->IsRunning()) return;
    target->SetCamera(currentCamera);
    currentCamera->node->Get<CatapultWorldCamera>()->MoveCameraBackToOrigin();  // to where all answers are in sight
    if (State() == CatapultGameState::Ready || State() == CatapultGameState::Pending) State() = CatapultGameState::Done;
}

void CatapultScreen::OnDisabled() {
    display = nullptr;
    if (Instantiables) ClearAttempt();
}

// ---- feedback ----

void CatapultAnswerController::SetDisplayTypeBehaviour(const Ref<ICatapultDisplayType>& display) {
    ClearArrows();
    currentDisplayType = display;
}

void CatapultAnswerController::ClearArrows() {
    for (const Ref<Node>& arrow : std::exchange(greenArrowList, {}))
        if (arrow) arrow->Destroy();
}

// The bus also tells it of the last hit of an earlier question, whose target is on its way out.
void CatapultAnswerController::OnTargetHit(const Ref<CatapultTarget>& answerTarget) {
    if (!answerTarget || !answerTarget->IsRunning()) return;
    const bool isCorrect = answerTarget->GetCorrectTarget();
    bus->Publish(AudioSignals::cmd_ClipSfx_Play, isCorrect ? correctAudioClip : incorrectAudioClip);
    answerTarget->SetColor(isCorrect ? RIGHT_ANS_COLOR : WRONG_ANS_COLOR);
    if (isCorrect) return;
    for (const Ref<ICatapultTarget>& target : currentDisplayType->Targets())
        if (target->GetCorrectTarget()) PointAt(*target);
}

void CatapultAnswerController::PointAt(ICatapultTarget& target) {
    const std::vector<Vec3> places = target.greenArrowPosition(), angles = target.greenArrowEulerAngle();
    for (std::size_t i = 0; i < places.size(); ++i) {
        Node& arrow = *greenArrowList.emplace_back(node->stage.templates.Instantiate(greenArrowTemplate, *node));
        arrow.SetStagePosition(places[i]);
        arrow.SetStageRotation(Quaternion::FromEuler(angles[i]));
        arrow.MoveTo(target.greenArrowParentTransform());
    }
    target.SetColor(RIGHT_ANS_COLOR);
}

void CatapultFoliageBillboardController::Turn(Node& parent, Vec3 eye) {
    for (const Ref<Node>& billboard : parent.Children()) {
        billboard->LookAt({eye.x, billboard->StagePosition().y, eye.z});
        Turn(*billboard, eye);
    }
}

}  // namespace Kelmo::Catapult
