// Where to go: which screen, what it shows, and how it comes and leaves.
//
//     const auto route = Make<Route>("GenericModal");
//     route->model = modal;
//     bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <functional>
#include <string>
#include <vector>

namespace Kelmo {

class ScreenStack;

class RouteModel : public Object {
    DESCRIBED
public:
    std::string href;       // of the model; empty when the route brings it along
    std::string href_type;  // names the screen and the class of its model
};

enum class ENautiloTransitionType { Uninitialized, SlideRight, SlideDown, SlideLeft, SlideUp };

class Route : public Object {
    DESCRIBED
public:
    Route() = default;
    explicit Route(std::string href_type, std::string href = {}, std::string route_key = {});
    explicit Route(Ref<RouteModel> route) : route(std::move(route)) {}

    Ref<RouteModel> route;
    std::string route_key;       // another screen for the same type, such as "home"
    bool no_cache = false;       // asks the server for the model even when it is there
    bool lazy_load = false;      // shows the screen without a model
    bool clear_stack = false;    // leaves all other screens first
    bool reapply_model = false;  // only gives the screen its model anew, where it is already there
    Ref<Object> model;
    std::string variationKey;  // tells several instances of one screen apart
    Weak<ScreenStack> localStack;
    bool ignoreLocalStackBack = false;  // "back" never leaves this screen
    bool staysOnTop = false;            // screens that come after it open below it
    bool isCancelled = false;           // a screen that is still on its way does not open
    bool isWaiting = false;             // the screen is there, its model is still on its way
    bool outlastsClearing = false;      // while it is on top, clear_stack does nothing
    ENautiloTransitionType transitionIn = ENautiloTransitionType::Uninitialized;
    ENautiloTransitionType transitionOut = ENautiloTransitionType::Uninitialized;
    std::function<void()> onComponentInstantiated;

    std::string RouteHash() const;             // there is one instance for each
    std::string RouteTemplateAddress() const;  // there is one template for each
    std::string ToString() const;
    void AlsoWhenInstantiated(std::function<void()>);  // after what is to happen by then already
};

class Routes : public Object {
    DESCRIBED
public:
    std::vector<Ref<Route>> routes;  // shown one after the other
};

}  // namespace Kelmo
