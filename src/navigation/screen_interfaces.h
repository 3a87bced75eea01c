// What a screen can say of itself and be told. The models that it takes are listed in its description:
//
//     DESCRIBE(ShopScreen, applies<&T::ApplyModel>())      gets the route's model, once it is there
//     DESCRIBE(ShopScreen, applies<&T::PreloadModel>())    gets what the route brings along, before that
#pragma once

#include "core/behaviour_v2.h"

namespace Kelmo {

class Route;

enum class ScreenOrientation { Portrait, Landscape };

class IScreen {
public:
    virtual ~IScreen() = default;
    virtual Ref<Node> root() const = 0;
};

// Base of the screens that routes lead to.
class RouteScreen : public BehaviourV2, public IScreen {
public:
    Ref<Node> root() const override { return node ? Ref<Node>(*node) : nullptr; }
};

class IScreenOverlay {  // leaves the screen below in sight
public:
    virtual ~IScreenOverlay() = default;
};

class IScreenBack {
public:
    virtual ~IScreenBack() = default;
    virtual bool IsBackDisabled() const = 0;
};

class IScreenVariation {
public:
    virtual ~IScreenVariation() = default;
    virtual std::string GetVariation() const = 0;
};

class IScreenAppResume {  // the app is back from the background, with this screen on top
public:
    virtual ~IScreenAppResume() = default;
    virtual void OnAppResume() = 0;
};

class IRefresh {  // the screen above has gone
public:
    virtual ~IRefresh() = default;
    virtual void Refresh() = 0;
};

class IRouteHost {  // shows screens of its own, which have to go before it does
public:
    virtual ~IRouteHost() = default;
    virtual void UnloadRoutes() = 0;
    virtual void WhenLoaded(const Route&) = 0;   // its content has come
    virtual void WhenGivenUp(const Route&) = 0;  // the user no longer waits for its content
};

class IScreenOrientation {
public:
    virtual ~IScreenOrientation() = default;
    virtual ScreenOrientation orientation() const = 0;
};

}  // namespace Kelmo
