// Makes the screens of routes and gives them their models. There is one instance for each route hash.
#pragma once

#include "core/behaviour_v2.h"
#include "navigation/component_ref_mapper.h"
#include "net/data/data_manager.h"

namespace Kelmo {

class Router : public BehaviourV2 {
    DESCRIBED
public:
    using Created = std::function<void(const Ref<Node>& instance)>;

    // When there is no such screen, `otherwise` is called in place of `created`; the reason is in the log.
    void Instantiate(const Ref<Route>&, Created created, std::function<void()> otherwise = nullptr);
    bool TryReapplyRoute(const Ref<Route>&, const Created& = nullptr);  // false when it has no instance
    void Refresh(const Ref<Route>& route) { TryReapplyRoute(route); }
    void Unload(const Route&);

    void ApplyModelToInstance(const Ref<Route>&, const Ref<Node>& instance);
    void ApplyModel(const Ref<Node>& instance, const ClassInfo& model, const Ref<Object>&);
    void PreloadModel(const Ref<Node>& instance, const ClassInfo& model, const Ref<Object>&);

private:
    bool Accept(const Ref<Route>&, const Ref<Node>& instance);
    void RequestModel(const Ref<Route>&, const Ref<Node>& instance, const ClassInfo& model);
    void GiveUp(const Ref<Route>&);

    Ref<IDataManager> dataManager;
    Ref<ComponentRefMapper> componentRefMapper;
    std::map<std::string, Ref<Node>> routesMap;
};

}  // namespace Kelmo
