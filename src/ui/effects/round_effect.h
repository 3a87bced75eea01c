// Rounds the corners of the picture on its node.
//
//     Picture color=TonesWHITE
//     RoundEffect radius=56 shadow=12
#pragma once

#include "engine/drawing/graphic.h"
#include "ui/effects/tile_shape.h"

namespace Kelmo {

// What has a radius that others may drive.
class IRoundEffect : public MeshEffect {
    DESCRIBED
public:
    float Radius() const { return radius; }
    void SetRadius(float value) { Change(radius, value); }
    int Divisions() const { return divisions; }
    void SetDivisions(int value) { Change(divisions, value); }

protected:
    explicit IRoundEffect(int divisions) : divisions(divisions) {}

    template <class T>
    void Change(T& field, std::type_identity_t<T> value) {
        field = value;
        MarkDirty();
    }

    float radius = 1;
    int divisions;     // of each corner
    float shadow = 0;  // how far a flat shadow shows below
};

class RoundEffect : public IRoundEffect {
    DESCRIBED
public:
    RoundEffect() : IRoundEffect(10) {}

    void SetBottomLeftRound(bool on) { Change(bottomLeft, on); }
    void SetBottomRightRound(bool on) { Change(bottomRight, on); }
    void SetLeftRound(bool);
    void SetRightRound(bool);

private:
    void Reshape(Mesh&) override;

    bool bottomLeft = true, topLeft = true, topRight = true, bottomRight = true;
};

}  // namespace Kelmo
