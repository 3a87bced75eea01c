#include "backend/junior/worlds.h"

#include "backend/junior/content.h"
#include "engine/objects/parse_json.h"

#include <set>

namespace Backend::Junior {

namespace {

class Progress {
public:
    explicit Progress(Visit& visit) {
        for (const Row& row : visit.database.Run("SELECT * FROM junior_area WHERE account = ?", {visit.account.id})) {
            if (row.Int("is_placed")) placed[row.Int("area")] = Json::array({row.Int("q"), row.Int("r")});
            if (row.Int("is_completed")) completed.insert(row.Int("area"));
        }
    }

    bool IsNew() const { return completed.empty(); }
    bool IsCompleted(const Json& area) const { return completed.contains(area.at("id")); }
    Json CoordinateOf(const Json& area) const {  // null while it waits
        const auto found = placed.find(area.at("id"));
        return found != placed.end() ? found->second : area.value("coordinate", Json());
    }

private:
    std::map<int, Json> placed;
    std::set<int> completed;
};

const Json& WorldNamed(Visit& visit, const std::string& name) { return Written(visit, "worlds/" + name); }

// The way into a world, which shows how far the child has come there.
Json Door(Visit& visit, const Progress& progress, const std::string& element, const std::string& name) {
    const Json& world = WorldNamed(visit, name);
    const Json areas = world.at("type") == "home" ? Json::array() : world.at("areas");
    const auto count = [&](auto holds) { return std::count_if(areas.begin(), areas.end(), holds); };
    const auto completed = count([&](const Json& area) { return progress.IsCompleted(area); });
    std::string view = world.value("view", world.at("door"));
    std::ranges::replace(view, '_', '-');
    return {{"id", Written(visit, "numbers").at("elements").at(element)},
            {"next_world_href", LinkTo("/worlds/" + name, "GET", world.contains("leads_to") ? "Cinema" : "")},
            {"theme", world.at("door")},
            {"theme_image_url", "art:junior/portals/" + view},
            {"total_areas", areas.size()},
            {"completed_areas", completed},
            {"unlocked_areas", count([&](const Json& area) { return !progress.CoordinateOf(area).is_null(); })},
            {"is_completed", world.at("type") == "house" || (completed > 0 && completed == std::ssize(areas))}};
}

Json Area(Visit& visit, const Progress& progress, const Json& written, int goal) {
    const std::string element = written.at("element_id");
    const std::string href = "/worlds/" + visit.names[0] + "/areas/" + written.at("id").dump();
    Json area{{"id", written.at("id")}, {"element_id", element}};
    if (written.contains("pattern")) area["pattern"] = written.at("pattern");
    if (written.contains("leads_to"))
        area["element"] = Door(visit, progress, element, written.at("leads_to"));
    else
        area["element"]["id"] = Written(visit, "numbers").at("elements").at(element);

    if (const Json coordinate = progress.CoordinateOf(written); coordinate.is_null())
        area["unlock_area_href"] = LinkTo(href + "/unlock", "POST");
    else
        area["coordinate"] = coordinate;
    const bool isCompleted = progress.IsCompleted(written);
    const bool hasTask = written.contains("discoveries") || written.contains("leads_to");
    if (hasTask && !isCompleted) area["complete_area_href"] = LinkTo(href + "/complete", "POST");

    // The app compares a goal with all points of the world, and starts a visit at the sum of the completed goals.
    if (written.contains("discoveries"))
        area["required_curiosity_points"] = isCompleted ? written.at("discoveries").get<int>() : goal;
    return area;
}

// The one that the address names; null when there is none.
const Json* AreaAsked(Visit& visit) {
    const Json& world = WorldNamed(visit, visit.names[0]);
    if (world.is_null()) return nullptr;
    for (const Json& area : world.at("areas"))
        if (area.at("id").dump() == visit.names[1]) return &area;
    return nullptr;
}

bool IsCoordinate(const Json& value) {
    constexpr int farthest = 100;
    const auto isNear = [](const Json& part) {
        return part.is_number_integer() && part >= -farthest && part <= farthest;
    };
    return value.is_array() && value.size() == 2 && isNear(value[0]) && isNear(value[1]);
}

void AddRow(Visit& visit, const Json& area) {
    visit.database.Run("INSERT OR IGNORE INTO junior_area (account, area) VALUES (?, ?)",
                       {visit.account.id, area.at("id").get<int>()});
}

}  // namespace

Reply Start(Visit& visit) {
    Json start = Written(visit, "start");
    if (!Progress(visit).IsNew()) start["video_intro_url"] = "";
    start["min_allowed_build_number"] = visit.settings.oldestBuild;
    start["user"]["id"] = std::to_string(visit.account.id);
    return Give(OnTheWire(visit, start));
}

Reply World(Visit& visit) {
    const Json& written = WorldNamed(visit, visit.names[0]);
    if (written.is_null()) return RefuseUnknown();
    const Progress progress(visit);
    Json world = written;
    for (const char* key : {"door", "view", "leads_to", "reactions", "first_visit_reactions"}) world.erase(key);
    world["reactions_href"] = LinkTo("/worlds/" + visit.names[0] + "/reactions");
    world["first_time_visit_home"] = written.at("type") == "home" && progress.IsNew();
    if (written.contains("leads_to")) world["world_portal"] = Door(visit, progress, "BaseDoor", written.at("leads_to"));

    int goal = 0;
    for (Json& area : world["areas"]) {
        goal += area.value("discoveries", 0);
        area = Area(visit, progress, area, goal);
    }
    return Give(OnTheWire(visit, world));
}

Reply Reactions(Visit& visit) {
    const Json& world = WorldNamed(visit, visit.names[0]);
    if (world.is_null()) return RefuseUnknown();
    std::vector<std::string> files = world.at("reactions");
    if (Progress(visit).IsNew())
        for (const Json& file : world.value("first_visit_reactions", Json::array())) files.push_back(file);
    Json reactions = Json::array();
    for (const std::string& file : files)
        for (const Json& reaction : Written(visit, "reactions/" + file).at("data")) reactions.push_back(reaction);
    return Give({{"data", OnTheWire(visit, reactions)}});
}

// An area stays where it was first placed: the child's things stand on it.
Reply UnlockArea(Visit& visit) {
    const Json* const area = AreaAsked(visit);
    if (!area) return RefuseUnknown();
    const Json body = Engine::ParseJson(visit.request.body);
    const Json coordinate = body.is_object() ? body.value("coordinate", Json()) : Json();
    if (!IsCoordinate(coordinate)) return Refuse(400, "no_coordinate", "This is no field.");

    const Progress progress(visit);
    if (!progress.CoordinateOf(*area).is_null()) return Give(Json::object());
    for (const Json& other : WorldNamed(visit, visit.names[0]).at("areas"))
        if (progress.CoordinateOf(other) == coordinate) return Refuse(409, "field_taken", "There is land already.");
    AddRow(visit, *area);
    visit.database.Run("UPDATE junior_area SET is_placed = 1, q = ?, r = ? WHERE account = ? AND area = ?",
                       {coordinate[0].get<int>(), coordinate[1].get<int>(), visit.account.id,
                        area->at("id").get<int>()});
    return Give(Json::object());
}

// It may overtake the request that places the area.
Reply CompleteArea(Visit& visit) {
    const Json* const area = AreaAsked(visit);
    if (!area) return RefuseUnknown();
    AddRow(visit, *area);
    visit.database.Run("UPDATE junior_area SET is_completed = 1 WHERE account = ? AND area = ?",
                       {visit.account.id, area->at("id").get<int>()});
    return Give(Json::object());
}

}  // namespace Backend::Junior
