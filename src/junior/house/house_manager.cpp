/*
 * Builds the room for the current world and puts elements from the catalogue on the spots that its
 * template marks. The world's type picks the template and the wall colour, and the furniture is
 * hung under this node's parent, beside the node itself. The areas are reset before the first
 * element is created and reported as generated only when each spot has been gone through.
 */
#include "junior/house/house_manager.h"
#include "engine/scene/setting.h"
#include "junior/colliders/colliders.h"
#include "junior/components/portal.h"
#include "junior/elements/element_mapper_controller.h"
#include "junior/travel/world_api_controller.h"

namespace Kelmo::Junior::MivosHouse {

DESCRIBE(ElementSpot, extends<Component>(), property<&T::element, &T::leadsOut>())
DESCRIBE(HouseManager, extends<Component>(), property<&T::floor>())

namespace {

struct Room {
    const char* furniture;
    const char* wallColor;  // is seen until the wall's large picture has been drawn
};

// A type without a case of its own gets the living room, so there is a template to instantiate for
// each world.
Room RoomOf(EWorldType type) {
    switch (type) {
        case EWorldType::cinema: return {"cinema_room", "32236F"};
        case EWorldType::orvanta: return {"game_room", "CDF3E4"};
        default: return {"living_room", "FFE6C7"};
    }
}

}  // namespace

void HouseManager::OnStarted() {
    const Ref<WorldModel> world = Use<WorldApiController>().CurrentWorld();
    if (!world) return;
    // The rectangle is captured as a copy, so the test does not reach back into this component.
    // Height plays no part, as y is dropped and z becomes the second coordinate.
    node->Get<GroundCollider>()->covers = [floor = floor](Vec3 point) { return floor.Contains({point.x, point.z}); };
    Use<AreaController>().ResetAreas();
    const auto [furniture, wallColor] = RoomOf(world->WorldType());
    Use<WorldReferenceController>().Camera->background = *ColorFromHex(wallColor);
    const Ref<Node> room = node->stage.templates.Instantiate(furniture, *node->Parent());
    for (const Ref<ElementSpot>& spot : room->GetAllBelow<ElementSpot>()) Populate(*spot);
    Use<AreaController>().OnAreasGenerated(world);
}

void HouseManager::Populate(const ElementSpot& spot) {
    const std::vector<ElementTemplate>& catalogue = ElementCatalogue::Of(node->stage)->templates;
    const auto found = std::ranges::find(catalogue, spot.element, &ElementTemplate::name);
    // A name that is not in the catalogue leaves its spot empty, and the other spots are still
    // filled.
    if (found == catalogue.end()) return Log().Error("There is no element called {0}", spot.element);
    const auto element = Use<ElementMapperController>().CreateElement(&*found, spot.node->StagePosition(), true);
    const Ref<HouseModel> house = Use<HouseController>().HouseModel();
    // Needs both the house model and its portal. Without them the element still stands in the
    // room, but is given no context.
    if (spot.leadsOut && house && house->world_portal)
        element->node->Get<IApplyAreaContext>()->ApplyAreaContext(*house->world_portal);
}

}  // namespace Kelmo::Junior::MivosHouse
