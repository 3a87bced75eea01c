#include "junior/elements/element_assembly.h"
#include "engine/objects/console.h"
#include "junior/colliders/colliders.h"
#include "junior/elements/taps.h"
#include "junior/world/camera_controller.h"
#include "junior/world/world_reference_controller.h"

namespace Kelmo::Junior {

// The class of a behaviour is its id and "Behaviour", but for these.
static std::string ClassOfBehaviour(const std::string& id) {
    static const std::map<std::string, std::string> others{
        {"ShowEmotions", "ShowEmotion"},  {"UserDrag", "Drag"},
        {"MoveOnTap", "PlayerGuide"},     {"CreateElement", "CreateElementFromGrid"},
        {"Fountain", "ActivateFountain"}, {"ParticleCollection", "CollectParticles"}};
    return (others.contains(id) ? others.at(id) : id) + "Behaviour";
}

static void AttachByName(Node& node, const std::string& className, const Json& settings = Json::object()) {
    const auto complain = [&](const std::string& fault) {
        Console::Write({ConsoleKind::Error, "element_catalogue.json: " + node.name + ": " + fault});
    };
    const ClassInfo* const type = FindClass("Kelmo.Junior." + className);
    const Ref<Component> component = type && type->make ? type->make().As<Component>() : nullptr;
    if (!component) return complain("there is no component " + className);
    for (const std::string& fault : Fill(*component, settings)) complain(fault);
    for (const auto& [key, value] : settings.items())
        if (key != "id" && !HasField(*type, key)) complain(className + " has no field " + key);
    node.Attach(component);
}

static void AttachLook(Node& node, const std::string& name) {
    const auto look = Make<ElementLook>();
    node.Attach(look);
    look->Build(name);
    if (!look->Record().idle.empty()) node.Attach(Make<ElementAnimator>());
    node.Attach(Make<CameraRotationMatcher>());

    const auto collider = Make<UprightCollider>();
    collider->area = look->Record().bounds;
    node.Attach(collider);
}

// The manager comes first, as behaviours may ask it to run as soon as they are enabled; the tap router comes before
// the behaviours, whose taps lie above its own.
Ref<ElementBehaviourManager> AssembleElement(const ElementTemplate& entry, Node& world, Vec3 position) {
    Node& node = world.AddChild(entry.name);
    node.layer = Layer("Elements");
    node.SetLocalPosition(position);

    const auto element = Make<ElementBehaviourManager>(entry.CopyModel());
    node.Attach(element);
    const bool isAtHome = Use<WorldReferenceController>(world.stage).IsIn(EWorldType::home);
    AttachLook(node, isAtHome ? entry.record.value("look_at_home", entry.name) : entry.name);
    for (const Json& component : entry.record.at("components")) AttachByName(node, component);
    for (const Json& behaviour : entry.record.at("behaviours"))
        AttachByName(node, ClassOfBehaviour(behaviour.at("id")), behaviour);
    node.Get<UprightCollider>()->catchesTouches = node.Get<ElementTapHandler>() != nullptr;

    node.Wake();
    return element;
}

}  // namespace Kelmo::Junior
