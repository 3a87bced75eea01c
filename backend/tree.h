// The nodes that the app shows: subjects hold missions, missions hold levels, and each knows how far the
// child is. The app asks for no child of a node: whatever a node names travels ahead of it, children first.
#pragma once

#include "backend/visit.h"

namespace Backend {

class Tree {
public:
    explicit Tree(Visit&);

    // Each returns the node, and puts what it names into the parcel.
    Json LevelNode(const Mission&, int level);
    Json MissionNode(const Mission&);
    Json CategoryNode(const Subject&, const std::string& segment);  // "all" segments, or one
    Json SubjectNode(const Subject&);
    Json Subjects();
    Json Featured();

    static std::string AddressOf(const Mission& mission) { return "/v3/missions/" + mission.name; }

    void SendAhead(const std::string& href, Json node);
    Reply Give(Json node);  // with everything that was sent ahead

private:
    float RatioOf(const Mission&, int level) const;
    float RatioOf(const Mission&) const;
    std::string StateOf(const Mission&, int level) const;
    int DistanceTo(const Mission&) const;  // 0 when it was made for children as old as this one
    Json Tile(const Subject&) const;
    Json SendMission(const Mission&);  // returns the link to it

    Visit& visit;
    const std::map<std::string, float> progress;
    Json parcel = Json::array();
};

}  // namespace Backend
