#include "junior/saves/wardrobe.h"
#include "core/platform/platform.h"
#include "junior/actions/hold_action_controller.h"
#include "junior/client/user_model_controller.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/elements/hop_beside.h"
#include "junior/reactions/world_reactions_api_controller.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior {

void Wardrobe::OnLoaded() {
    Use<WorldApiController>().OnExitingWorld.Add(
        *this, [this] { Remember(Use<ElementMapperController>().MainCharacterElement()); });
    Use<WorldApiController>().OnWorldLoaded.Add(*this, [this](const Ref<WorldModel>&) {
        const Preferences& preferences = *stage.Shared<Platform>().preferences;
        if (preferences.Has(Key())) Start(DressOnArrival(EElementId{preferences.Int(Key())}));
    });
}

static Ref<Node> HeadOf(const Ref<ElementBehaviourManager>& wearer) {
    return wearer ? wearer->Look().Point("head") : nullptr;
}

std::string Wardrobe::Key() const { return "Wardrobe-" + Use<UserModelController>().userModel.id; }

void Wardrobe::Remember(const Ref<ElementBehaviourManager>& mainCharacter) {
    const Ref<Node> head = HeadOf(mainCharacter);
    if (!head) return;
    const Ref<ElementBehaviourManager> hat = HoldActionController::HeldAt(*head);
    Preferences& preferences = *stage.Shared<Platform>().preferences;
    hat ? preferences.Set(Key(), static_cast<int>(hat->Model().id)) : preferences.Remove(Key());
}

Routine Wardrobe::DressOnArrival(EElementId worn) {
    co_await Frames(2);  // by then the new scene has put back what was saved
    DressMainCharacterIn(worn);
}

void Wardrobe::DressMainCharacter() {
    const Preferences& preferences = *stage.Shared<Platform>().preferences;
    if (preferences.Has(Key())) DressMainCharacterIn(EElementId{preferences.Int(Key())});
}

void Wardrobe::DressMainCharacterIn(EElementId worn) const {
    const Ref<ElementBehaviourManager> wearer = Use<ElementMapperController>().MainCharacterElement();
    if (!HeadOf(wearer) || HoldActionController::HeldAt(*HeadOf(wearer))) return;
    if (const Ref<ElementBehaviourManager> hat = FindOrCopy(worn)) Dress(wearer, hat);
}

EElementId Wardrobe::WearerOf(const ElementBehaviourManager& hat) {
    const Ref<ElementBehaviourManager> bearer = BearerOf(hat);
    const Ref<Node> head = HeadOf(bearer);
    const bool isWorn = head && HoldActionController::HeldAt(*head).Get() == &hat;
    return isWorn && bearer->Model().id != EElementId::MainCharacter ? bearer->Model().id : EElementId::None;
}

void Wardrobe::PutBackOn(EElementId kind, const Ref<ElementBehaviourManager>& hat) const {
    std::vector<Ref<ElementBehaviourManager>> all = Use<ElementMapperController>().GetActiveElementsWithID(kind);
    std::erase_if(all, [](const auto& one) { return !HeadOf(one) || HoldActionController::HeldAt(*HeadOf(one)); });
    const auto distance = [&](const auto& one) { return (one->Position() - hat->Position()).Length(); };
    if (!all.empty()) Dress(std::ranges::min(all, {}, distance), hat);
}

// Without the behaviour for it, which would be a discovery.
void Wardrobe::Dress(const Ref<ElementBehaviourManager>& wearer, const Ref<ElementBehaviourManager>& hat) const {
    Use<HoldActionController>().Execute({.Holder = wearer,
                                         .Target = hat,
                                         .TargetTransform = HeadOf(wearer),
                                         .AlternativeSprite = hat->Model().As<IWearable>()->AlternativeSprite});
}

Ref<ElementBehaviourManager> Wardrobe::FindOrCopy(EElementId worn) const {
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
