// The world that is being shown, and where the parts of its scene find each other. Each enters itself, and reads as
// null once it has gone.
#pragma once

#include "engine/world/world_camera.h"
#include "junior/world/area_controller.h"

namespace Kelmo::Junior {

class BackpackStateHandler;
class BuildingBlockSpawnManager;
class InventoryUIManager;
class MivoStateHandler;

class WorldReferenceController : public Service {
public:
    using Service::Service;

    // These two are the WorldApiController's to change.
    Ref<WorldModel> CurrentWorld;
    bool isWorldCompleted = false;

    bool IsIn(EWorldType type) const { return CurrentWorld && CurrentWorld->WorldType() == type; }
    EBuildType CurrentBuildType() const { return CurrentWorld ? CurrentWorld->BuildType() : EBuildType::none; }

    Ref<WorldCamera> Camera;
    Ref<Node> MainCharacter, WorldCanvas, GridTransform;
    Ref<Node> Settings;  // with the question whether to log out
    Ref<PlacedAreas> AreaManager;
    Ref<Junior::BuildingBlockSpawnManager> BuildingBlockSpawnManager;
    Ref<Junior::BackpackStateHandler> BackpackStateHandler;
    Ref<Junior::InventoryUIManager> InventoryUIManager;
    Ref<Junior::MivoStateHandler> MivoStateHandler;

    bool AreSettingsOpen() const { return Settings && Settings->IsActive(); }

    Vec3 MostRecentEntryPortalPosition;  // where the child has left the home world

    void SetAngle(float degrees) { currentAngle = degrees; }
    float CurrentAngle() const { return currentAngle; }  // by which the camera looks down
    float DPICoefficient() const;                        // from 0.8 on dense screens to 1.2 on coarse ones

private:
    float currentAngle = 0;
};

// On the canvas that lies over a world.
class WorldCanvas : public JuniorComponent {
    DESCRIBED
    void OnCreated() override { Use<WorldReferenceController>().WorldCanvas = *node; }
};

}  // namespace Kelmo::Junior
