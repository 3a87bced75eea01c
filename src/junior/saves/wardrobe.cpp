#include "junior/saves/wardrobe.h"
#include "junior/actions/hold_action_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

void Wardrobe::OnLoaded() {
    Use<WorldApiController>().OnExitingWorld.Add(*this, [this] { TakeAlong(); });
    Use<WorldApiController>().OnWorldLoaded.Add(*this, [this](const Ref<WorldModel>&) { Start(Dress()); });
}

static Ref<Node> HeadOf(const Ref<ElementBehaviourManager>& wearer) {
    return wearer ? wearer->Look().Point("head") : nullptr;
}

void Wardrobe::TakeAlong() {
    const Ref<Node> head = HeadOf(Use<ElementMapperController>().MainCharacterElement());
    const Ref<ElementBehaviourManager> hat = head ? HoldActionController::HeldAt(*head) : nullptr;
    worn = hat ? hat->Model().id : EElementId::None;
}

// Without the behaviour for it, which would be a discovery.
Routine Wardrobe::Dress() {
    co_await Frames(2);  // by then the new scene has put back what was saved
    const Ref<ElementBehaviourManager> wearer = Use<ElementMapperController>().MainCharacterElement();
    const Ref<Node> head = HeadOf(wearer);
    if (worn == EElementId::None || !head) co_return;
    if (const Ref<ElementBehaviourManager> hat = FindOrCopy())
        Use<HoldActionController>().Execute({.Holder = wearer,
                                             .Target = hat,
                                             .TargetTransform = head,
                                             .AlternativeSprite = hat->Model().As<IWearable>()->AlternativeSprite});
}

Ref<ElementBehaviourManager> Wardrobe::FindOrCopy() const {
    ElementMapperController& elements = Use<ElementMapperController>();
    for (const Ref<ElementBehaviourManager>& saved : elements.AllActiveElements())
        if (saved->Model().id == worn && !saved->IsAttached()) return saved;
    bool& isSilent = Use<WorldReactionsAPIController>().WorldReactionsOnElementCreatedDisabled;
    const bool before = std::exchange(isSilent, true);
    const auto copy = elements.CreateElement(elements.GetTemplateByElementId(worn),
                                             elements.MainCharacterElement()->Position(), true);
    isSilent = before;
    return copy;
}

}  // namespace Kelmo::Junior
