// The one place where elements are made and found. It also passes on what any of them does.
#pragma once

#include "junior/catalogue/element_catalogue.h"
#include "junior/elements/element_behaviour_manager.h"

namespace Kelmo::Junior {

// Beside a World: new elements become children of its node.
class ElementHost : public JuniorComponent {
    DESCRIBED
    void OnCreated() override;
};

class ElementMapperController : public Service {
public:
    using Service::Service;
    using Element = Ref<ElementBehaviourManager>;
    using OnCreated = std::function<void(ElementBehaviourManager&)>;

    const ElementTemplate* GetTemplateByElementId(EElementId);  // null when there is none

    // ---- making ----

    // A position of zero is a free spot near the main character. Without a template they log and give null. The
    // element has registered itself and started its first behaviour when they return.
    Element CreateElementFromId(EElementId, Vec3 position = {});
    Element CreateElement(const ElementTemplate*, Vec3 spawnPosition = {}, bool createdByArea = false);
    Element CreateElementAtElement(const ElementTemplate*, Vec3 sourceElementPosition, Vec3 position = {});  // hops out
    Vec3 GetSpawnPosition() const;

    // Spheres and blocks come in a later frame, and with TryCreatePower only when the child is not busy.
    // `onCompleted` is the place to give them their data.
    void TryCreatePower(const ElementTemplate*, Element sourceElement = {}, Vec3 position = {}, OnCreated = nullptr);
    void ForceSpawnPower(const ElementTemplate*, Element sourceElement = {}, Vec3 position = {}, OnCreated = nullptr);
    void CancelSpawnAwaitable() { stage.jobs.EndAllOf(this); }
    bool IsChildBusy() const;     // listening, building, or away from the world
    bool IsWorldCovered() const;  // by a game, a film or the settings: what happens now is not seen

    // ---- finding: those that are switched on, in the order in which they were ----

    const std::vector<Element>& AllActiveElements() const { return allActiveElements; }
    std::vector<Element> GetActiveElementsWithID(EElementId) const;  // also all of a group
    template <class T>
    std::vector<Element> GetActiveElementsWithAttribute() const;
    template <class T>
    std::vector<Ref<T>> GetActiveBehavioursOfType(EBehaviourId) const;
    Element MainCharacterElement() const;                 // null outside a world
    const Ref<Node>& WorldNode() const { return host; }  // likewise

    // ---- for the elements themselves ----

    void RegisterElement(ElementBehaviourManager&);
    void UnregisterElement(ElementBehaviourManager&);
    void ElementDestroyed(ElementBehaviourManager& element) { OnElementDestroyed(element); }

    Event<ElementBehaviourManager&, bool /*createdByArea*/> OnElementInstantiated;
    Event<ElementBehaviourManager&> OnElementDestroyed;
    Event<ElementBehaviourManager&> OnElementRegistered;  // each time it is switched on, and when a power has its data

    // Of all behaviours but the idle ones and the walk to a tap.
    Event<ElementBehaviour&> OnBehaviourStarted, OnBehaviourStopped;
    Event<ElementBehaviour&, EBehaviourCompletedEvent> OnBehaviourCompleted;

    float spawnRange = 5;  // to each side of the main character

private:
    friend class ElementHost;

    struct PowerRequest {
        const ElementTemplate* elementToSpawn;
        Element sourceElement;
        Vec3 position;
        OnCreated onCompleted;
    };

    void BuildLookup();
    bool IsInReach(Vec3 ground) const;
    Element Instantiate(const ElementTemplate*, Vec3 position) const;
    Routine SpawnPower(PowerRequest, bool waitsForQuiet);

    Ref<Node> host;
    std::map<EElementId, const ElementTemplate*> templateMap;
    std::vector<Element> allActiveElements;
};

template <class T>
std::vector<Ref<ElementBehaviourManager>> ElementMapperController::GetActiveElementsWithAttribute() const {
    std::vector<Element> found = allActiveElements;
    std::erase_if(found, [](const Element& element) { return !element->Model().Is<T>(); });
    return found;
}

template <class T>
std::vector<Ref<T>> ElementMapperController::GetActiveBehavioursOfType(EBehaviourId id) const {
    std::vector<Ref<T>> found;
    for (const Element& element : allActiveElements)
        if (const Ref<T> behaviour = element->GetBehaviourById(id).As<T>()) found.push_back(behaviour);
    return found;
}

}  // namespace Kelmo::Junior
