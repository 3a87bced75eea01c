#include "junior/island/mivo_state_handler.h"
#include "core/utilities/extensions.h"
#include "junior/elements/hop_beside.h"
#include "junior/elements/taps.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/world/camera_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

DESCRIBE(MivoStateHandler, extends<Component>())

static constexpr const char* stateChangeParticles = "junior_poof";
static constexpr Vec3 particleOffset{0, 1.15f, 0};
static constexpr float stepAside = 2, timeToStepAside = 1.2f;
static constexpr Vec3 halfSize{0.5f, 0.5f, 1}, fullSize{1, 1, 1};

void MivoStateHandler::OnCreated() {
    Use<WorldReferenceController>().MivoStateHandler = *this;
    pivot = Element().Look().Point("pivot");
    starRenderer = node->stage.templates.Instantiate("mivo_star", *Element().Look().Point("star"))->Get<Picture>();
    interactableParticles = ParticleEffect::AddTo(*pivot, "mivo_glow");
    node->Get<ElementTapHandler>()->PushTapHandler<&MivoStateHandler::ReplayLatestObjective>(*this);
}

void MivoStateHandler::OnEnabled() {
    AreaController& areas = Use<AreaController>();
    areas.OnAreaUnlocked.Add(WhileOn(), [this](const Ref<AreaModel>&) { OnAreaUnlocked(); });
    areas.ChangeMivoToAreaCreator.Add(WhileOn(), [this] { ChangeToAreaCreator(); });
    areas.ChangeMivoToWorldCompletedState.Add(WhileOn(), [this](auto& then) { AnimateToWorldCompletedState(then); });
    areas.MoveMivoOutOfWay.Add(WhileOn(), [this] { MoveMivoOutOfWay(); });
}

// ---- taps ----

void MivoStateHandler::ReplayLatestObjective() { Use<WorldReactionsAPIController>().ReplayLatestObjective(); }

// To a child that is choosing a field already, he tells again how.
void MivoStateHandler::HandleTapToMovetoMivo() {
    if (Use<CameraController>().GetCurrentCameraMode() == CameraModes::AreaSelectMode) return ReplayLatestObjective();
    Use<TapController>().TriggerTap(Element());
}

// ---- looks ----

void MivoStateHandler::Show(MivoSpriteState state) {
    ElementLook& look = Element().Look();
    shown = state;
    look.ShowPart("outer", state.OuterSprite);
    for (const char* const part : {"inner", "arm-left", "arm-right"}) look.ShowPart(part, state.InnerSprite);
    look.ShowPart("eye-left", state.LeftEyeSprite);
    look.ShowPart("eye-right", state.RightEyeSprite);
}

void MivoStateHandler::ShowStateChangeParticles() const {
    ParticleEffect::ShowAt(*node, stateChangeParticles, particleOffset);
}

void MivoStateHandler::PerformChangeSequence(std::function<void()> whenSmallest) {
    SafeKill(changeSequence);
    changeSequence = Animate(EndsWhen::SwitchedOff)
                         .Wait(0.3f)
                         .Append(To<&Node::scale>(*pivot, halfSize, 0.6f, ease::InOutQuad))
                         .Call(std::move(whenSmallest))
                         .Append(To<&Node::scale>(*pivot, fullSize, 0.5f, ease::OutBackBy(3.5f)));
}

void MivoStateHandler::ChangeToAreaCreator() {
    if (std::exchange(Element().Model().As<ICreateArea>()->CanCreateArea, true)) return;
    Use<WorldReactionsAPIController>().HandleMivoEvolveReaction();
    node->Get<ElementTapHandler>()->PushTapHandler<&MivoStateHandler::HandleTapToMovetoMivo>(*this);
    ComeIntoSight(Element());  // from here on, it is the only way on
    PerformChangeSequence([this] {
        Show(mivoAreaCreatorState);
        ShowStateChangeParticles();
        interactableParticles->Play();
    });
}

void MivoStateHandler::OnAreaUnlocked() {
    ChangeToBaseState();
    node->Get<ElementTapHandler>()->RemoveTapHandler<&MivoStateHandler::HandleTapToMovetoMivo>(*this);
}

void MivoStateHandler::ChangeToBaseState() {
    Element().Model().As<ICreateArea>()->CanCreateArea = false;
    PerformChangeSequence([this] {
        interactableParticles->Stop();
        Show(mivoBaseState);
    });
}

// ---- the end of a world ----

// A star sinks into it; it trembles, shrinks to nothing, and bursts out in its new colours.
void MivoStateHandler::AnimateToWorldCompletedState(const std::function<void()>& onDone) {
    SafeKill(worldCompletedSequence);
    SafeKill(changeSequence, true);
    Node& star = *starRenderer->node;
    const float intoMivo = pivot->position.y + 0.15f - star.Parent()->position.y;
    worldCompletedSequence =
        Animate(EndsWhen::SwitchedOff)
            .Append(To<&Picture::color, &Color::a>(*starRenderer, 1, 1.5f))
            .Join(To<&Node::position, &Vec2::y>(star, intoMivo, 2))
            .Call([this] { Show({"completed", shown.OuterSprite, "completed", "completed"}); })
            .Append(To<&Node::scale>(*pivot, halfSize, 0.6f, ease::InOutQuad))
            .Join(Shake<&Node::position>(*Element().Look().Part("outer"), {0.08f, 0.08f}, 0.6f, 25, ease::Linear))
            .Call([this] {
                AssignCompletedSprites();
                ShowStateChangeParticles();
            })
            .Append(FromTo(Vec3(), fullSize, 0.6f, [this](Vec3 scale) { pivot->scale = scale; }, ease::OutElastic))
            .Join(To<&Picture::color, &Color::a>(*starRenderer, 0, 0.3f))
            .Call([&star, onDone] {
                star.position = {};
                onDone();
            });
}

void MivoStateHandler::ForceCompletedState() {
    pivot->scale = fullSize;
    AssignCompletedSprites();
    ElementBehaviour& collecting = *Element().GetBehaviourById(EBehaviourId::ParticleCollection);
    collecting.OnStarted.Add(*this, [this](ElementBehaviour&) { LoseCompletedState(); });
    collecting.OnCompleted.Add(*this, [this](const auto&...) { ChangeToCompletedState(); });
}

void MivoStateHandler::ChangeToCompletedState() {
    PerformChangeSequence([this] {
        AssignCompletedSprites();
        Node& outer = *Element().Look().Part("outer");
        Animate().Append(To<&Node::rotation, &Vec3::z>(outer, 1080, 3, ease::InOutQuad)).Call([&outer] {
            outer.rotation = {};
        });
    });
}

void MivoStateHandler::MoveMivoOutOfWay() {
    SafeKill(moveSequence);
    moveSequence = Animate(EndsWhen::SwitchedOff)
                       .Append(By<&Node::position, &Vec2::x>(*node, -stepAside, timeToStepAside))
                       .Call([this] { StandInSightBesideDoor(); });
}

// A hut may stand there. Next to that, he could be before the door again, and so its other side comes first.
void MivoStateHandler::StandInSightBesideDoor() {
    ElementBehaviourManager& mivo = Element();
    const Vec3 otherSide = mivo.Position() + way::right * stepAside * 2;
    if (!WouldBeHidden(mivo, mivo.Position())) return;
    const bool isLand = Use<AreaController>().Contains(HexCoord::At(otherSide, AreaController::HexSize));
    if (!isLand || WouldBeHidden(mivo, otherSide)) return void(ComeIntoSight(mivo));
    Animate(EndsWhen::SwitchedOff).Append(mivo.MoveTo(otherSide, timeToStepAside));
}

}  // namespace Kelmo::Junior
