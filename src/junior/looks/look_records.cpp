/*
 * Fills look and clip records from JSON and computes how far a track has moved at a given share of
 * its clip. The described maps lead to the Read overloads, one for each kind of record. Keys
 * fetched with at() are demanded, while those fetched with value() bring their own default. A
 * track is computed from its own numbers alone, so nothing is remembered between calls.
 */
#include "junior/looks/look_records.h"
#include "engine/objects/describe.h"

#include <numbers>

namespace Kelmo::Junior {

DESCRIBE(LookRecords, json<&T::elements>())
DESCRIBE(ElementClips, json<&T::clips>())

static Vec2 PairOf(const Json& numbers) { return {numbers.at(0), numbers.at(1)}; }

static Rect RectOf(const Json& numbers) { return {PairOf(numbers), {numbers.at(2), numbers.at(3)}}; }

void Read(const JsonValue& value, LookRecord& look) {
    const Json& json = value.AsObject();
    look = {.picture = json.at("picture"),
            .states = ValueAt<decltype(look.states)>(json, "states"),
            .size = PairOf(json.at("size")),
            .origin = PairOf(json.at("origin")),
            .bounds = RectOf(json.at("bounds")),
            .shadow = json.value("shadow", 0.0f),
            .idle = json.value("idle", ""),
            .seatsBehind = json.value("seats_behind", ""),
            .armReach = json.value("arm_reach", 1.0f)};
    // An array, since the order of parts matters; points pass through a map and so end up sorted
    // by name.
    for (const Json& part : json.value("parts", Json::array()))
        look.parts.push_back({part.at("name"), PairOf(part.at("pivot")), part.value("parent", "")});
    for (const auto& [name, point] : ValueAt<std::map<std::string, Json>>(json, "points"))
        look.points.push_back({name, PairOf(point.at("at")), point.value("parent", "")});
    for (const auto& [name, rect] : ValueAt<std::map<std::string, Json>>(json, "rects"))
        look.rects[name] = RectOf(rect);
}

void Read(const JsonValue& value, ElementClip& clip) {
    // Ties each name in the data to the field it moves. A name that is not here makes at() throw.
    static const std::map<std::string, float PartPose::*> moves{{"turn", &PartPose::turn},
                                                                {"lift", &PartPose::lift},
                                                                {"stretch", &PartPose::stretch},
                                                                {"height", &PartPose::height}};
    const Json& json = value.AsObject();
    clip = {.seconds = json.at("seconds"),
            .loop = json.value("loop", false),
            .steps = json.value("steps", 0),
            .face = json.value("face", "")};
    for (const Json& track : json.at("tracks"))
        clip.tracks.push_back({.part = track.at("part"),
                               .move = moves.at(track.at("move")),
                               .wave = ValueAt(track, "wave", ElementClip::Wave::sine),
                               .rest = track.value("rest", 0.0f),
                               .swing = track.value("swing", 0.0f),
                               .beats = track.value("beats", 0.0f),
                               .phase = track.value("phase", 0.0f)});
}

float ElementClip::Track::ValueAt(float share) const {
    constexpr float pi = std::numbers::pi_v<float>;
    // Counts beats since the phase: 2 beats with phase 0.25 give 0.75 halfway through the clip,
    // where a sine stands at rest - swing.
    const float at = beats * share - phase;
    switch (wave) {
        case Wave::sine: return rest + swing * std::sin(2 * pi * at);
        // The absolute value makes one arch for each whole beat, and it touches rest between them.
        case Wave::hop: return rest + swing * std::abs(std::sin(pi * at));
        // Subtracting the floor leaves a share of the beat from 0 to 1, even for a negative value,
        // so the swing shows in the last 3% of each beat.
        case Wave::blink: return at - std::floor(at) > 0.97f ? rest + swing : rest;
    }
    return rest;
}

}  // namespace Kelmo::Junior
