// One thing that an element can do. It never starts itself: it asks with Request, and the element's manager decides.
#pragma once

#include "junior/catalogue/element_model.h"
#include "junior/common/service.h"

namespace Kelmo::Junior {

enum class EBehaviourType { Idle, Goal, Reflex };  // each outranks those before it

class ElementBehaviour : public JuniorComponent {
    DESCRIBED
public:
    ElementBehaviour(EBehaviourId id, EBehaviourType type, int priority = 0)
        : behaviour_id(id), Type(type), Priority(priority) {}

    ElementBehaviourManager& Element() const;
    EElementId ElementId() const;  // None without a manager

    const EBehaviourId behaviour_id;
    const EBehaviourType Type;
    const int Priority;  // among those of its type

    Event<ElementBehaviour&> OnRequested;
    Event<ElementBehaviour&> OnStarted;  // a run of it; hides the component's hook for its first frame
    Event<ElementBehaviour&, EBehaviourCompletedEvent> OnCompleted;
    Event<ElementBehaviour&> OnStopped;  // whether it has completed or not, and perhaps more than once

protected:
    using enum EBehaviourCompletedEvent;

    void Request() { OnRequested(*this); }
    void Completed(EBehaviourCompletedEvent how) { OnCompleted(*this, how); }  // when its work ends by itself
    void CompleteBehaviour() { Completed(Succeeded); }

    // One of its methods as a callback, which does nothing once the behaviour is gone.
    template <class Self, class... Values>
    std::function<void(Values...)> Then(void (Self::*method)(Values...)) {
        return Guarded(*this, std::bind_front(method, static_cast<Self*>(this)));
    }
    std::function<void()> ThenSucceed() { return Then(&ElementBehaviour::CompleteBehaviour); }

    // Calls one of its methods at each event, for as long as it is switched on.
    template <class Self, class... Values>
    void Listen(Event<Values...>& event, void (Self::*method)(Values...)) {
        event.Add(*this, [this, method](Values... values) {
            if (IsRunning()) (static_cast<Self*>(this)->*method)(values...);
        });
    }

private:
    friend class ElementBehaviourManager;

    virtual bool HasToFinish() const { return false; }  // nothing interrupts it, as what it does comes only once
    virtual bool WaitsForItsTurn() const { return Type == EBehaviourType::Goal; }  // else it is dropped
    virtual void ApplyModel(ElementModel&) {}
    virtual void StartBehaviour() = 0;     // may complete at once
    virtual void OnBehaviourStopped() {}  // cancels what it has started; also after it has completed, and again
    void Started();
    void Stopped();

    Weak<ElementBehaviourManager> elementBehaviourManager;
};

// One that needs a capability of its element's model.
template <class TModel>
class ElementBehaviourWith : public ElementBehaviour {
protected:
    using ElementBehaviour::ElementBehaviour;

    TModel* Model() const { return model; }  // null where the catalogue has a mistake

private:
    void ApplyModel(ElementModel& given) override {
        model = given.As<TModel>();
        const std::string_view wanted = typeName<TModel>.substr(typeName<TModel>.rfind('.') + 1);
        if (!model) Log().Warning("{0} model doesn't implement {1}", node->name, wanted);
    }

    TModel* model = nullptr;
};

// A behaviour that acts on another element. Reactions match their target against it.
struct ITargetedBehaviour {
    virtual Ref<ElementBehaviourManager> Target() const = 0;
};

struct EmotionRequest {
    EEmotionType Emotion = EEmotionType::None;
    bool Loop = false;
};

inline constexpr EmotionRequest happyEmotionRequest{EEmotionType::Happy, false};

// The behaviour ShowEmotions, as others know it.
struct IShowEmotion {
    Event<EmotionRequest> OnShowEmotionRequest;
};

}  // namespace Kelmo::Junior
