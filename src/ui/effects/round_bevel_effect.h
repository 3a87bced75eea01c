// Makes the picture on its node a tile with a thick edge: raised, flat, or pressed into the ground.
//
//     Picture color=KelmoJRPrimary
//     RoundBevelEffect radius=48 bevelDistance=18 bevelColor=KelmoJRPrimaryDark child=content shadow=10 rim=7
#pragma once

#include "ui/effects/layout_group_button_bevel.h"
#include "ui/effects/round_effect.h"

namespace Kelmo {

class RoundBevelEffect : public MeshEffect, public IRoundEffect {
    DESCRIBED
public:
    float Radius() const override { return radius; }
    void SetRadius(float) override;
    int Divisions() const override { return divisions; }
    void SetDivisions(int) override;
    bool RoundLeft() const { return roundLeft; }
    void SetRoundLeft(bool);
    bool RoundRight() const { return roundRight; }
    void SetRoundRight(bool);

    float BevelDistance() const { return bevelDistance; }  // of the face above the ground
    void SetBevelDistance(float);
    Color CarveColor() const { return carveColor; }  // shows above a face that has sunk
    void SetCarveColor(Color);
    Color BevelColor() const { return bevelColor; }  // shows below a raised one
    void SetBevelColor(Color);

private:
    void OnEnabled() override { SetBevelDistance(bevelDistance); }
    void FitNode(Axis) override;
    void Reshape(Mesh&) override;
    void AddRim(Mesh&) const;
    RoundedCorners Corners() const { return {roundLeft, roundLeft, roundRight, roundRight}; }

    Ref<Node> child;  // rides on the face
    bool skipPositionUpdate = false;
    Ref<LayoutGroupButtonBevel> layoutGroupButtonBevel;  // of the same node
    bool roundLeft = true, roundRight = true;
    float radius = 1;
    int divisions = 5;  // of each corner
    Color carveColor, bevelColor;
    float bevelDistance = 1;
    float shadow = 0;  // how far a flat shadow shows below a raised tile
    float rim = 0;     // how wide the edge lies round a flat face
};

}  // namespace Kelmo
