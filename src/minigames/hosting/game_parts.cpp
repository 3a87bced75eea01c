#include "minigames/hosting/game_parts.h"

#include "engine/drawing/color_table.h"
#include "engine/objects/random.h"
#include "engine/scene/setting.h"
#include "engine/world/world.h"

namespace Kelmo {

DESCRIBE(Puffs, extends<WorldRenderer>(),
    property<&T::model, &T::color, &T::count, &T::every, &T::life, &T::speed, &T::radius, &T::playsAtOnce>())

DESCRIBE(ModelPart, property<&T::partName>("part"))

float MovedTowards(float now, float goal, float most) {
    return std::abs(goal - now) <= most ? goal : now + std::copysign(most, goal - now);
}

Vec3 MovedTowards(Vec3 now, Vec3 goal, float most) {
    return (goal - now).Length() <= most ? goal : now + (goal - now).Normalized() * most;
}

float VerticalFieldOfView(float horizontal, float aspect) {
    return Degrees(2 * std::atan(std::tan(Radians(horizontal / 2)) / aspect));
}

std::string SoundVariants::Any() const { return FormatText("{0}_0{1}", stem, 1 + Random::Below(count)); }

void UseSmallestSize(const std::vector<Ref<Text>>& labels, float largest) {
    float size = largest;
    for (const Ref<Text>& label : labels) {
        label->style.size = largest;
        label->style.smallestSize = largest / 10;
        label->style.wraps = label->text.find(' ') != std::string::npos;
        label->node->LayOut();
        size = std::min(size, label->Layout().size);
    }
    for (const Ref<Text>& label : labels) {
        label->style.size = size;
        label->style.smallestSize = 0;
    }
}

// ---- models ----

void ModelPart::MakeChildren() {
    const Ref<Node> part = node->Parent()->Find(partName);
    node->SetParent(*part->Parent());
    node->SetLocalPosition(part->LocalPosition());
    node->rotation = std::exchange(part->rotation, {});
    node->scale = std::exchange(part->scale, {1, 1, 1});
    part->SetParent(*node);
    part->SetLocalPosition({});
}

static Vec3 VectorOf(const Json& numbers) { return {numbers.at(0), numbers.at(1), numbers.at(2)}; }

static Collider& AddShape(Node& node, const Json& shape) {
    if (shape.contains("sphere")) {
        SphereCollider& sphere = node.Add<SphereCollider>();
        sphere.radius = shape["sphere"];
        return sphere;
    }
    if (shape.contains("cylinder")) {
        CylinderCollider& cylinder = node.Add<CylinderCollider>();
        cylinder.radius = shape["cylinder"].at(0);
        cylinder.height = shape["cylinder"].at(1);
        return cylinder;
    }
    BoxCollider& box = node.Add<BoxCollider>();
    box.size = VectorOf(shape.at("box"));
    box.centre = VectorOf(shape.at("centre"));
    return box;
}

Collider& AddModelCollider(Node& node, std::string_view key) {
    Collider& collider = AddShape(node, node.Get<ModelInstance>()->Extras().at(key));
    collider.Refresh();
    return collider;
}

void SetScenery(Node& node, const std::string& scenery) {
    static const std::map<std::string, std::string_view> fogs = {
        {"meadow", "B4E3C4"}, {"sea", "1C9DBA"}, {"space", "6A48BE"}};
    World::Of(node)->fog.color = *ColorFromHex(fogs.at(scenery));
    const ModelHandle sky = node.stage.Shared<Models>().Find("games/sky-" + scenery);
    ModelInstance::Instantiate(sky, "sky", node).Get<ModelInstance>()->isSky = true;
}

void TurnSails(Node& scenery) {
    if (const Ref<Node> sails = scenery.Find("sails"))
        sails->Get<ModelInstance>()->Animate()
            .Append(By<&Node::rotation, &Vec3::z>(*sails, 360, 12, ease::Linear))
            .Repeat();
}

// ---- puffs ----

void Puffs::OnCreated() {
    if (playsAtOnce) sinceBurst = INFINITY;  // in its first frame, when it has been put in its place
}

void Puffs::Play() {
    const auto any = [] { return Random::Between(-1, 1); };
    for (int i = 0; i < count; ++i)
        puffs.push_back({node->StagePosition(), Vec3{any(), any(), any()}.Normalized() * speed + drift});
    sinceBurst = 0;
}

void Puffs::OnUpdate(float seconds) {
    for (Puff& puff : puffs) {
        puff.place = puff.place + puff.velocity * seconds;
        puff.age += seconds;
    }
    std::erase_if(puffs, [this](const Puff& puff) { return puff.age >= life; });
    sinceBurst += seconds;
    if (std::isinf(sinceBurst) || (every > 0 && sinceBurst >= every)) Play();
}

Bounds3 Puffs::Bounds() const {
    Bounds3 bounds;
    for (const Puff& puff : puffs)
        for (const float side : {-2.0f, 2.0f}) bounds.Include(puff.place + Vec3{1, 1, 1} * (side * radius));
    return bounds;
}

void Puffs::DrawInWorld(WorldPainter& painter) {
    if (puffs.empty()) return;
    const Bounds3 bounds = Bounds();
    const Submesh& look = model->parts[model->IndexOf("puff")].submeshes.front();
    for (const Puff& puff : puffs) {
        const Vec3 scale = Vec3{1, 1, 1} * (radius * (1 - puff.age / life));
        DrawCall call{.mesh = look.mesh, .toWorld = TransformOf(puff.place, {}, scale), .material = look.material};
        call.material.color = color;
        painter.DrawMesh(std::move(call), bounds);
    }
}

}  // namespace Kelmo
