// A toy for a wait: one firefly breathes in the middle, and each tap sends off another one.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/scene/pointer.h"
#include "navigation/route.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_spec.h"
#include "ui/fun_loader/fun_loader_q.h"

namespace Kelmo {

class FunLoaderScreenModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "FunLoader";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

class FunLoaderScreen : public RouteScreen, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<FunLoaderScreenModel>&) { SpawnInitialQ(); }
    void OnClick();

private:
    void OnClick(Pointer&) override { OnClick(); }
    void SpawnInitialQ();
    void LaunchInitialQ();
    void SpawnQ();
    Vec3 DirectionFor(const FunLoaderQ&) const;

    Ref<ListBuilder> listBuilder;
    Ref<FunLoaderQ> initialQ, lastSpawnedQ;
    float minAngleDifference = 30;
    Vec2 sizeWhileAlone, usualSize;
};

}  // namespace Kelmo
