// How elements are drawn (element_looks.json) and how their parts move (element_clips.json). Lengths are units of the
// world, from the element's feet; everybody faces right.
#pragma once

#include "core/engine.h"
#include "engine/objects/json.h"
#include "engine/scene/assets.h"
#include "engine/scene/geometry.h"

namespace Kelmo::Junior {

struct LookRecord {
    // A group of the picture's SVG, or a place where something is held, worn or seated.
    struct Place {
        std::string name;
        Vec2 at;
        std::string parent;  // the part that takes it along
    };

    std::string picture;
    std::map<std::string, std::string> states;  // other pictures of the same size and with the same parts
    Vec2 size;
    Vec2 origin;  // the feet, as shares of the picture from its lower left corner
    Rect bounds;  // of what is drawn
    float shadow = 0;           // its width
    std::vector<Place> parts;   // from back to front, each at its pivot
    std::vector<Place> points;
    std::map<std::string, Rect> rects;  // where something else is shown
    std::string idle;                   // the clip that it rests with; none where nothing moves
    std::string seatsBehind;            // the part that hides the passengers' feet
    float armReach = 1;                 // short arms swing less
};

class LookRecords : public Asset {
    DESCRIBED
public:
    std::map<std::string, LookRecord> elements;
};

// How far a part has left its rest.
struct PartPose {
    float turn = 0;     // degrees, anticlockwise
    float lift = 0;
    float stretch = 0;  // higher and narrower
    float height = 0;
};

struct ElementClip {
    enum class Wave { sine, hop, blink };

    struct Track {
        float ValueAt(float share) const;  // of the clip's length

        std::string part;  // "all" is the whole picture; who lacks the part skips the track
        float PartPose::*move = &PartPose::turn;
        Wave wave = Wave::sine;
        float rest = 0, swing = 0, beats = 0, phase = 0;
    };

    float seconds = 1;
    bool loop = false;
    int steps = 0;     // how often a foot comes down
    std::string face;  // the state whose eyes and mouth show
    std::vector<Track> tracks;
};

class ElementClips : public Asset {
    DESCRIBED
public:
    std::map<std::string, ElementClip> clips;
};

void Read(const JsonValue&, LookRecord&);
void Read(const JsonValue&, ElementClip&);

}  // namespace Kelmo::Junior
