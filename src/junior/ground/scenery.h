// What stands about in a world and does nothing.
#pragma once

#include "engine/drawing/picture.h"
#include "junior/ground/area_mapper_controller.h"

namespace Kelmo::Junior {

// Gives the Picture of its node the size that it was drawn in, and stands it on the origin of its drawing.
//
//     sofa: scenery place=3.3,0,0.9 picture.sprite=junior/house/sofa
class Standee : public Component {
    DESCRIBED
public:
    static Ref<Node> Create(const std::string& picture, Node& parent, Vec3 place);
    float Width() const;  // in the world

private:
    void OnCreated() override { Fit(); }
    void Fit();
};

// The small things along the rim of one area.
class AreaScenery : public JuniorComponent {
    DESCRIBED
public:
    void Show(const AreaTemplate&, std::size_t areaIndex, bool instant);
    void ClearView();  // takes away what would hide a neighbour

private:
    std::vector<Ref<Node>> tall;
};

// One thing that drifts on each free field beside the land.
class Flotsam : public JuniorComponent {
    DESCRIBED
public:
    void Scatter(const AreaTemplate&);
    void MakeWay(Vec3 place);  // for whoever appears there

private:
    Ref<Node> Launch(const std::string& picture, HexCoord);

    std::map<HexCoord, Ref<Node>> afloat;
};

}  // namespace Kelmo::Junior
