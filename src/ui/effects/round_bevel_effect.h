// Makes the picture on its node a tile with a thick edge: raised, flat, or pressed into the ground.
//
//     Picture color=KelmoJRPrimary
//     RoundBevelEffect radius=48 bevelDistance=18 bevelColor=KelmoJRPrimaryDark child=content shadow=10 rim=7
#pragma once

#include "ui/effects/layout_group_button_bevel.h"
#include "ui/effects/round_effect.h"

namespace Kelmo {

class RoundBevelEffect : public IRoundEffect {
    DESCRIBED
public:
    RoundBevelEffect() : IRoundEffect(5) {}

    bool RoundLeft() const { return roundLeft; }
    void SetRoundLeft(bool on) { Change(roundLeft, on); }
    bool RoundRight() const { return roundRight; }
    void SetRoundRight(bool on) { Change(roundRight, on); }

    float BevelDistance() const { return bevelDistance; }  // of the face above the ground
    void SetBevelDistance(float);
    Color CarveColor() const { return carveColor; }  // shows above a face that has sunk
    void SetCarveColor(Color color) { Change(carveColor, color); }
    Color BevelColor() const { return bevelColor; }  // shows below a raised one
    void SetBevelColor(Color color) { Change(bevelColor, color); }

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
    Color carveColor, bevelColor;
    float bevelDistance = 1;
    float rim = 0;  // how wide the edge lies round a flat face
};

}  // namespace Kelmo
