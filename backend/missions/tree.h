// The nodes that the app shows: subjects hold missions, missions hold levels, and each knows how far the
// child is. The app asks for no child of a node: whatever a node names travels ahead of it, children first.
#pragma once

#include "backend/missions/groups.h"

#include <set>

namespace Backend {

class Tree {
public:
    explicit Tree(Visit&);

    const std::map<std::string, std::string> progress;  // marks, by level

    // Each returns the node, and sends ahead what it names.
    Json LevelNode(const LevelRef&);
    Json MissionNode(const Mission&);
    Json CategoryNode(const Subject&, const std::string& segment);  // "all" segments, or one
    Json GroupsNode(const Subject&, const std::string& segment);
    Json GroupNode(const MissionGroup&);
    Json SubjectNode(const Subject&);
    Json Subjects();
    Json Featured();

    static std::string AddressOf(const Mission& mission) { return "/v3/missions/" + mission.name; }
    static std::string AddressOf(const LevelRef& level) { return "/v3/missions/" + level.Name(); }

    Json SendMission(const Mission&);  // returns the link to it
    Json Tile(const Subject&) const;   // which leads to it

    bool IsFinished(const std::string& level) const;  // "sums/tafels/2"
    bool IsFinished(const Mission& mission) const { return RatioOf(mission) == 1; }
    LevelRef OpenLevel(const Mission&) const;         // the first that is not finished, or the first of all
    std::vector<const Mission*> Ranked() const;       // the ones that the child had best play now come first

private:
    float RatioOf(const LevelRef&) const;  // from 0 to 1
    float RatioOf(const Mission&) const;
    std::string StateOf(const LevelRef&) const;
    std::string ThumbnailOf(const Mission&) const;
    int DistanceTo(const Mission&) const;  // 0 when it was made for children as old as this one
    bool IsNew(const Mission&) const;      // came lately, and has not been begun
    std::vector<const Mission*> Tips() const;
    Json PartTile(const Subject&, const std::string& title, const std::string& picture,
                  const std::vector<const Mission*>&, const std::string& segment) const;
    Json ListNode(const Subject&, const std::string& title, const std::string& href,
                  const std::vector<const Mission*>&);

    Visit& visit;
    std::optional<std::set<std::string>> subjectsAtStake;
};

// Event: missions are being shown. Those of these subjects have the golden chest behind their last level.
struct GoldenChestsAsked {
    std::set<std::string>& subjects;
};

// Event: the missions of a subject are being listed. Features add their own kinds, and send them ahead.
struct CategoryListed {
    const Subject& subject;
    const std::string& segment;  // or "all"
    Json& links;
};

// Event: the page of a subject is being shown.
struct SubjectShown {
    const Subject& subject;
    Json& page;
};

// Event: a tile tells how many missions such a list has, and how many of them are done.
struct CategoryCounted {
    const Subject& subject;
    const std::string& segment;
    int &all, &done;
};

}  // namespace Backend
