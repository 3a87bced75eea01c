// Rounds the corners of the picture on its node.
//
//     Picture color=TonesWHITE
//     RoundEffect radius=56 shadow=12
#pragma once

#include "ui/effects/tile_shape.h"
#include "engine/drawing/graphic.h"

namespace Kelmo {

class IRoundEffect {
public:
    virtual ~IRoundEffect() = default;
    virtual float Radius() const = 0;
    virtual void SetRadius(float) = 0;
    virtual int Divisions() const = 0;
    virtual void SetDivisions(int) = 0;
};

class RoundEffect : public MeshEffect, public IRoundEffect {
    DESCRIBED
public:
    float Radius() const override { return radius; }
    void SetRadius(float) override;
    int Divisions() const override { return divisions; }
    void SetDivisions(int) override;

    void SetLeftRound(bool);
    void SetRightRound(bool);
    void SetBottomLeftRound(bool);
    void SetBottomRightRound(bool);

private:
    void Reshape(Mesh&) override;

    float radius = 1;
    int divisions = 10;  // of each corner
    bool bottomLeft = true, topLeft = true, topRight = true, bottomRight = true;
    float shadow = 0;  // how far a flat shadow shows below
};

}  // namespace Kelmo
