// What a progress bar is made of. The light at the end of the filled part already waits at the beginning of the track,
// not yet on.
//
//     Picture
//     TrackEffect bar=bar
//     bar: anchors=fill
//         Picture
//         BarEffect
#pragma once

#include "core/engine.h"
#include "engine/drawing/picture.h"

namespace Kelmo {

// Makes the picture on its node the filled part: round, never shorter than high, with a shine.
class BarEffect : public MeshEffect {
    DESCRIBED
    void Reshape(Mesh&) override;

    bool light = true;
};

// Makes it the track: a tube of a very pale colour. Its rim has that of the bar, darkened until it stands out on white,
// so that nobody takes an empty track for a full one.
class TrackEffect : public MeshEffect {
    DESCRIBED
    void OnLateUpdate(float) override;
    void Reshape(Mesh&) override;

    Ref<Picture> bar;  // without one, the track's own colour counts
    bool light = true;
    float rim = 5;
    Color barColor;  // when the rim was drawn
};

}  // namespace Kelmo
