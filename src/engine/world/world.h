// A world in three dimensions, seen in the rectangle of its node. All nodes below stand in it, in metres.
//
//     meadow: anchors=fill
//         World fog=CDEBFF fogStart=60 fogEnd=200
//         eye: place=0,3,-8 rotation=15,0,0
//             WorldCamera fieldOfView=50 background=7FD0FF
//         tree: place=2,0,5 layer=Scenery
//             ModelInstance model=games/meadow part=tree
//         sign: place=0,2,5 size=300,100 scale=0.01
//             Text text="This way"
//
// Pictures, texts and particles stand in it as flat things. They are drawn from the farthest to the nearest, those with
// a higher `drawOrder` later; see SortingGroup. On the canvas the world is one graphic among others, so that screens
// can lie under and over it. It is drawn anew only when something in sight has changed.
#pragma once

#include "engine/drawing/graphic.h"
#include "engine/world/world_camera.h"
#include "engine/world/world_painter.h"

namespace Engine {

class World : public Graphic {
    DESCRIBED
public:
    static Ref<World> Of(const Node&);  // that the node stands in; null on the canvas

    std::vector<Ref<WorldCamera>> Cameras() const;                // that are running, in drawing order
    std::vector<Ref<WorldCamera>> CamerasAt(Vec2 onStage) const;  // that draw there, the topmost first
    Ref<WorldCamera> MainCamera() const;                          // the first that draws on the screen; may be null
    bool Sees(const Bounds3&, Layer) const;                       // by any camera

    float coveredBelow = 0;  // share of the rectangle: cameras show above it what they would show in all of it
    Fog fog;
    bool hasSmoothEdges = true;

private:
    void Prepare() override { node->holdsWorld = true; }
    void OnDisabled() override { view = nullptr; }
    void Draw(Painter&) override;

    bool IsInSight(const Painter&) const;
    void FitView(Vec2 pixels);
    void Record(const std::vector<Ref<WorldCamera>>&, RenderTarget&);
    void ShowView(Painter&);

    WorldPainter worldPainter;
    std::shared_ptr<RenderTarget> view;  // of the cameras without a target of their own
    Vec2 lastPixels;
    Mesh rectangle;
};

}  // namespace Engine
