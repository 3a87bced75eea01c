// The edition's services, and how they are reached. There is one of each for all scenes, made when it is first
// asked for; they tell each other what happens by plain events.
//
//     class CuriosityController : public Service { using Service::Service; ... };
//
//     Use<AudioController>().PlaySFX(this, clip);    in a service or a JuniorComponent
//     Use<AudioController>(stage)                    anywhere else
//     Use<GridController>().OnGridOpened.Add(WhileOn(), [this] { ... });
//
// What a scene has only once is a component, which enters itself in a service while it is there.
#pragma once

#include "core/smart_logger.h"
#include "engine/objects/event.h"
#include "engine/scene/stage.h"

namespace Kelmo::Junior {

SmartLogger& Log();  // its errors reach the server

class Service : public RefTarget {
public:
    explicit Service(Stage& stage) : stage(stage) {}
    virtual ~Service() { stage.jobs.EndAllOf(this); }

protected:
    template <class T>
    T& Use() const;

    // These go on whichever scene is there.
    Ref<RoutineJob> Start(Routine routine) { return stage.jobs.Start(this, std::move(routine)); }
    Sequence& Animate() { return stage.jobs.Animate(this); }

    Stage& stage;

private:
    friend class Services;
    virtual void OnLoaded() {}  // the place to listen to others, which may ask for this one in turn
};

// Keeps them until the stage ends, which is after its last node has gone.
class Services {
public:
    explicit Services(Stage& stage) : stage(stage) {}
    ~Services();

    template <std::derived_from<Service> T>
    T& Get() {
        if (Service* const known = Find(typeid(T))) return static_cast<T&>(*known);
        return static_cast<T&>(Load(typeid(T), Make<T>(stage)));
    }

private:
    Service* Find(const std::type_info&) const;
    Service& Load(const std::type_info&, const Ref<Service>&);

    Stage& stage;
    std::vector<std::pair<const std::type_info*, Ref<Service>>> loaded;
};

template <class T>
T& Use(Stage& stage) {
    return stage.Shared<Services>().Get<T>();
}

template <class T>
T& Service::Use() const {
    return Junior::Use<T>(stage);
}

class JuniorComponent : public Component {
protected:
    template <class T>
    T& Use() const {
        return Junior::Use<T>(node->stage);
    }

    // For OnEnabled: whoever listens in this name hears nothing more once the component is switched off.
    const RefTarget& WhileOn() {
        if (!presence) presence = Make<RefTarget>();
        return *presence;
    }

private:
    void Leave() final { presence = nullptr; }

    Ref<RefTarget> presence;
};

}  // namespace Kelmo::Junior
