#include "junior/saves/world_saved_data.h"
#include "engine/objects/parse_json.h"

namespace Kelmo::Junior {

static Json JsonOf(Vec3 place) { return {{"x", place.x}, {"y", place.y}, {"z", place.z}}; }

static Json JsonOf(Quaternion turn) { return {{"x", turn.x}, {"y", turn.y}, {"z", turn.z}, {"w", turn.w}}; }

static Vec3 PlaceIn(const Json& json) {
    return {ValueAt(json, "x", 0.f), ValueAt(json, "y", 0.f), ValueAt(json, "z", 0.f)};
}

static Quaternion TurnIn(const Json& json) {
    const Vec3 axis = PlaceIn(json);
    return {.x = axis.x, .y = axis.y, .z = axis.z, .w = ValueAt(json, "w", 1.f)};
}

std::string WorldSavedData::ToText() const {
    Json things = Json::array(), played = Json::array(), discoveries = Json::array();
    for (const auto& [element, position, rotation, wearer] : elements) {
        things.push_back({{"element", element}, {"position", JsonOf(position)}, {"rotation", JsonOf(rotation)}});
        if (wearer != EElementId::None) things.back()["wearer"] = wearer;
    }
    for (const Ref<ReactionOutputModel>& output : onceReactions) played.push_back(output->ToJson());
    for (const auto& [element, behaviour] : uniqueCompletedBehaviours)
        discoveries.push_back({{"Item1", element}, {"Item2", behaviour}});
    const Json document{{"world_id", world_id},
                        {"elements", std::move(things)},
                        {"buildingBlockReferenceIds", buildingBlockReferenceIds},
                        {"onceReactions", std::move(played)},
                        {"uniqueCompletedBehaviours", std::move(discoveries)},
                        {"mainCharacterPosition", mainCharacterPosition ? JsonOf(*mainCharacterPosition) : Json()},
                        {"curiosity", curiosity ? Json(*curiosity) : Json()}};
    return document.dump(2, ' ', false, Json::error_handler_t::replace);
}

std::optional<WorldSavedData> WorldSavedData::FromText(std::string_view text) {
    const Json document = ParseJson(text);
    if (!document.is_object()) return std::nullopt;
    WorldSavedData data;
    data.world_id = ValueAt<std::string>(document, "world_id");
    for (const Json& thing : ValueAt<std::vector<Json>>(document, "elements"))
        data.elements.push_back({ValueAt(thing, "element", EElementId::None), PlaceIn(ValueAt<Json>(thing, "position")),
                                 TurnIn(ValueAt<Json>(thing, "rotation")), ValueAt(thing, "wearer", EElementId::None)});
    data.buildingBlockReferenceIds = ValueAt<std::vector<int>>(document, "buildingBlockReferenceIds");
    data.onceReactions = ValueAt<std::vector<Ref<ReactionOutputModel>>>(document, "onceReactions");
    for (const Json& pair : ValueAt<std::vector<Json>>(document, "uniqueCompletedBehaviours"))
        data.uniqueCompletedBehaviours.emplace_back(static_cast<EElementId>(ValueAt(pair, "Item1", 0)),
                                                    static_cast<EBehaviourId>(ValueAt(pair, "Item2", 0)));
    if (const Json place = ValueAt<Json>(document, "mainCharacterPosition"); place.is_object())
        data.mainCharacterPosition = PlaceIn(place);
    if (const int points = ValueAt(document, "curiosity", -1); points >= 0) data.curiosity = points;
    return data;
}

}  // namespace Kelmo::Junior
