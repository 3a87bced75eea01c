#include "junior/behaviours/change_behaviours.h"
#include "core/utilities/extensions.h"
#include "junior/actions/move_action_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/looks/particle_effect.h"

namespace Kelmo::Junior {

DESCRIBE(BreakBehaviour, extends<ElementBehaviour>())
DESCRIBE(MergeBehaviour, extends<ElementBehaviour>())
DESCRIBE(TransformBehaviour, extends<ElementBehaviour>(), json<&T::triggeringBehaviourId, &T::targetElementId>())
DESCRIBE(CreateElementFromElementBehaviour, extends<ElementBehaviour>())

static void ShowPoof(const ElementBehaviourManager& element) {
    ParticleEffect::ShowAt(*element.node, "junior_poof", element.Look().Bounds().Centre() - element.Position());
}

// ---- breaking ----

void BreakBehaviour::OnCreated() { Listen(Element().OnTargetInteracted, &BreakBehaviour::HandleInteractedWith); }

void BreakBehaviour::HandleInteractedWith(ElementBehaviourManager& other) {
    if (other.Model().Is<IBreaker>()) RequestBreak(other);
}

void BreakBehaviour::RequestBreak(ElementBehaviourManager&) {
    Log().Info("Break requested");
    const IBreakable* const model = Element().Model().As<IBreakable>();
    if (model && !model->IsBroken) Request();
}

void BreakBehaviour::StartBehaviour() {
    Element().Model().As<IBreakable>()->IsBroken = true;
    Use<BreakActionController>().Execute(Element(), Then(&BreakBehaviour::CompleteBreak));
}

// ---- merging ----

void MergeBehaviour::OnCreated() { Listen(Element().OnInteractedWith, &MergeBehaviour::CheckMerge); }

void MergeBehaviour::CheckMerge(ElementBehaviourManager& partner) {
    const IMergeable* const model = partner.Model().As<IMergeable>();
    if (!model || partner.Model().id != ElementId()) return;
    if (!Use<ElementMapperController>().GetTemplateByElementId(model->ElementToMergeInto))
        return Log().Error("There is no element {0} to merge into", model->ElementToMergeInto);
    targetElementId = model->ElementToMergeInto;
    interactedElement = partner;
    Request();
}

// This one stays switched on to the end of the frame: else nobody would hear of the discovery.
void MergeBehaviour::StartBehaviour() {
    interactedElement->node->SetActive(false);
    const Vec3 place = OnTheGround(Element().Position());
    if (const auto merged = Use<ElementMapperController>().CreateElementFromId(targetElementId, place))
        ShowPoof(*merged);
    Completed(Succeeded);
}

void MergeBehaviour::OnBehaviourStopped() {
    if (interactedElement) interactedElement->node->Destroy();
    node->Destroy();
}

// ---- transforming ----

void TransformBehaviour::OnCreated() {
    Listen(OnTransformRequested, &TransformBehaviour::HandleTransformRequest);
    if (const Ref<ElementBehaviour> trigger = Element().GetBehaviourById(triggeringBehaviourId))
        Listen(trigger->OnCompleted, &TransformBehaviour::TriggeringBehaviourCompleted);
}

void TransformBehaviour::TriggeringBehaviourCompleted(ElementBehaviour&, EBehaviourCompletedEvent) {
    HandleTransformRequest(targetElementId);
}

void TransformBehaviour::HandleTransformRequest(EElementId id) {
    if (transformSequence) return;  // to start anew would be to stop, which destroys it
    targetId = id;
    Request();
}

Ref<ElementBehaviourManager> TransformBehaviour::FindOrCreateSuccessor() const {
    ElementMapperController& elements = Use<ElementMapperController>();
    const auto existing = elements.GetActiveElementsWithID(targetId);
    if (Use<TransformController>().isUniqueElement(targetId) && !existing.empty()) return existing.front();
    return elements.CreateElementFromId(targetId, OnTheGround(Element().Position()));
}

void TransformBehaviour::StartBehaviour() {
    successor = FindOrCreateSuccessor();
    if (!successor) return Completed(Interrupted);
    successor->node->scale = {};
    transformSequence = Animate(EndsWhen::SwitchedOff)
                            .Append(Element().ScaleTo(0, 0.3f))
                            .Call([this] { ShowPoof(Element()); })
                            .Append(successor->ScaleTo(1, 0.3f))
                            .WhenDone(ThenSucceed());
}

void TransformBehaviour::OnBehaviourStopped() {
    SafeKill(transformSequence);
    if (!successor) return;
    successor->node->scale = {1, 1, 1};
    node->Destroy();
}

// ---- giving ----

void CreateElementFromElementBehaviour::OnEnabled() {
    createElementModel = Element().Model().As<ICreateElement>();
    if (!createElementModel) return;
    if (Element().TryGetBehaviourById(createElementModel->ListenedToBehaviour, listenedToBehaviour))
        Listen(listenedToBehaviour->OnCompleted, &CreateElementFromElementBehaviour::TriggeringBehaviourCompleted);
}

void CreateElementFromElementBehaviour::OnDisabled() {
    if (listenedToBehaviour) listenedToBehaviour->OnCompleted.Remove(*this);
}

// Beside what it has given before: two in one place would look like one, and could not be put together.
Vec3 CreateElementFromElementBehaviour::LandingPlace() const {
    constexpr Vec3 ways[] = {{-1.5f, 0, -1}, {1.5f, 0, -1}, {-0.7f, 0, -2.4f}, {0.7f, 0, -2.4f}, {-2.4f, 0, 0}};
    const Vec3 here = Element().Position();
    const auto& all = Use<ElementMapperController>().AllActiveElements();
    const auto placeAt = [&](Vec3 way) { return Use<MoveActionController>().LastPointOnGround(here, here + way); };
    const auto isFree = [&](Vec3 way) {
        return std::ranges::none_of(all, [&](const Ref<ElementBehaviourManager>& other) {
            return !other->Model().Is<IMovableModel>() && (other->Position() - placeAt(way)).Length() < 0.7f;
        });
    };
    const auto free = std::ranges::find_if(ways, isFree);
    return placeAt(free == std::end(ways) ? ways[0] : *free);
}

void CreateElementFromElementBehaviour::StartBehaviour() {
    ElementMapperController& elements = Use<ElementMapperController>();
    const ElementTemplate* const gift = elements.GetTemplateByElementId(createElementModel->ElementToCreate);
    elements.CreateElementAtElement(gift, Element().Position(), LandingPlace());
    Completed(Succeeded);
}

}  // namespace Kelmo::Junior
