/*
 * Stands drawings up in the world and decides when they may be seen. Standee gives each one its
 * size and its foot; AreaScenery and Flotsam both make their things through Standee::Create.
 * ClearView and Scatter ask AreaController which fields are land, so they have to be called again
 * when land is added.
 */
#include "junior/ground/scenery.h"
#include "engine/objects/random.h"
#include "junior/world/area_controller.h"

#include <sstream>

namespace Kelmo::Junior {

DESCRIBE(Standee, extends<Component>())
DESCRIBE(AreaScenery, extends<Component>())
DESCRIBE(Flotsam, extends<Component>())

// As shares of the drawing, from its lower left corner.
static Vec2 OriginOf(const Sprite& sprite) {
    // The viewBox holds left, top, width and height, with y running downwards. For -50 -80 100 100
    // the origin lies at 0.5 from the left and 1 - 0.8 = 0.2 from the bottom. Without a viewBox it
    // is the middle of the lower edge.
    constexpr std::string_view key = "viewBox=\"";
    const std::size_t found = sprite.artwork.isSvg ? sprite.artwork.file->find(key) : std::string::npos;
    if (found == std::string::npos) return {0.5f, 0};
    float left = 0, top = 0, width = 1, height = 1;
    std::istringstream(sprite.artwork.file->substr(found + key.size(), 64)) >> left >> top >> width >> height;
    return {-left / width, 1 + top / height};
}

Ref<Node> Standee::Create(const std::string& picture, Node& parent, Vec3 place) {
    const Ref<Node> made = parent.stage.templates.Instantiate("scenery", parent);
    made->SetLocalPosition(place);
    made->GetBelow<Picture>()->sprite = parent.stage.Shared<Sprites>().Get(picture);
    // Fit also runs in OnCreated, but this sprite is set only just above, so size and pivot must
    // be taken again.
    made->GetBelow<Standee>()->Fit();
    return made;
}

void Standee::Fit() {
    const Ref<Sprite> sprite = node->Get<Picture>()->sprite;
    if (!sprite) return;
    node->size = sprite->size;
    node->pivot = OriginOf(*sprite);
    node->scale = Vec3{1, 1, 1} * (1 / worldUnit);
}

float Standee::Width() const { return node->size.x * node->scale.x; }

// ---- on land ----

void AreaScenery::Show(const AreaTemplate& look, std::size_t areaIndex, bool instant) {
    // Also keeps the remainder below from dividing by zero. With three sets, area 4 takes set 1.
    if (look.scenery.empty()) return;
    float delay = 0.3f;  // until the land is there
    for (const Ref<SceneryItem>& item : look.scenery[areaIndex % look.scenery.size()]) {
        const Ref<Node> made = Standee::Create(item->picture, *node, {item->x, 0, item->z});
        if (item->isTall) tall.push_back(made);
        if (instant) continue;
        // Hidden at once, or it would stand there in full until its turn. The first item grows
        // after 0.36 seconds, the next after 0.42.
        made->scale = {};
        Animate().Wait(delay += 0.06f).Append(To<&Node::scale>(*made, {1, 1, 1}, 0.35f, ease::OutBack));
    }
}

// A palm's crown is much wider than its trunk.
void AreaScenery::ClearView() {
    const auto isLand = [&](Vec3 place) {
        return Use<AreaController>().Contains(HexCoord::At(place, AreaController::HexSize));
    };
    // Looks two units behind each tall thing, at its middle and half its width to either side: a
    // width of 3 tests -1.5, 0 and 1.5. Land at one of them hides it. The answer is worked out
    // anew on each call, so call it after the land has changed.
    for (const Ref<Node>& item : tall) {
        const Vec3 behind = item->StagePosition() + way::forward * 2;
        const Vec3 aside = way::right * (item->GetBelow<Standee>()->Width() / 2);
        item->SetActive(!isLand(behind) && !isLand(behind - aside) && !isLand(behind + aside));
    }
}

// ---- on the water ----

void Flotsam::Scatter(const AreaTemplate& look) {
    const AreaController& areas = Use<AreaController>();
    // The node is destroyed before its entry goes. Fields that are still water keep theirs, so
    // what drifts there is not disturbed.
    std::erase_if(afloat, [&](const auto& entry) {
        if (areas.Contains(entry.first)) entry.second->Destroy();
        return areas.Contains(entry.first);
    });
    for (const HexCoord field : areas.GetAllNeighborHexes())
        if (!afloat.contains(field)) afloat[field] = Launch(look.afloat, field);
}

void Flotsam::MakeWay(Vec3 place) {
    const auto inTheWay = afloat.find(HexCoord::At(place, AreaController::HexSize));
    // Only hidden: the entry stays, so Scatter launches nothing new on that field while it is
    // water.
    if (inTheWay != afloat.end()) inTheWay->second->SetActive(false);
}

Ref<Node> Flotsam::Launch(const std::string& picture, HexCoord field) {
    // Spreads things over -1, 0 and 1 beside the middle, by field: q 1 and r 1 give 3 % 3 - 1 =
    // -1, q 2 and r 1 give 0. Without abs, negative fields would fall outside that range.
    const Vec3 offMiddle{std::abs(field.Q() + 2 * field.R()) % 3 - 1.0f, 0, -0.6f};
    const Ref<Node> made = Standee::Create(picture, *node, field.ToWorldPosition(AreaController::HexSize) + offMiddle);
    made->scale.x = field.R() % 2 == 0 ? 1 : -1;
    // The random length of each swing keeps neighbours from moving in step.
    made->GetBelow<Standee>()
        ->Animate()
        .Append(By<&Node::position, &Vec2::x>(*made, 0.5f, Random::Between(4, 7), ease::InOutSine))
        .Repeat(endless, Loop::BackAndForth);
    return made;
}

}  // namespace Kelmo::Junior
