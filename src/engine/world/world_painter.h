// The painter that the components of a world get. It leaves out what the camera does not see, and sorts the rest:
// solid things from near to far, then the sky, then what is blended from far to near. Clips do not hold here.
#pragma once

#include "engine/drawing/painter.h"
#include "engine/world/world_camera.h"

namespace Engine {

class WorldPainter final : public Painter {
public:
    void Record(const Node& holder, const WorldCamera&, Vec2 targetPixels, Pass&);

    // Bounds are in the world.
    void DrawMesh(DrawCall, const Bounds3&, std::span<const Transform> joints = {});
    void DrawSky(DrawCall);  // a mesh within 1 of its origin, which goes wherever the camera goes
    void DrawTriangles(DrawCall, std::span<const MeshVertex> inWorld);
    void Triangles(const Transform& toWorld, std::span<const Vertex>, const Paint&) override;

    // Until its end, everything is sorted as one thing at that place.
    void BeginGroup(Vec3 place);
    void EndGroup() { --openGroups; }

    Vec3 Eye() const { return eye; }
    float PixelsPerUnit(const Transform& toWorld) const override;
    Transform ToPixels(const Transform& toWorld) const override;

private:
    enum class Queue { Solid, Sky, Outline, Blended };
    struct Rank {
        Queue queue;
        int drawOrder;
        float distance;     // negative where the farthest comes first
        std::size_t group;  // the number of its first item
        int orderInGroup;
        std::size_t item;

        friend auto operator<=>(const Rank&, const Rank&) = default;
    };

    void Walk(const Node& parent, Layer, int drawOrder);
    bool Shows(const Bounds3& bounds) const {
        return Alpha() > 0 && pass->projection.Shows(bounds.Through(pass->view));
    }
    void Add(DrawCall, Vec3 place);
    void HideInside(DrawCall);
    void AddStreamed(DrawCall, std::size_t first, std::optional<Vec3> place);
    void Finish();

    Pass* pass = nullptr;
    LayerMask cullingMask;
    Vec3 eye;
    float skyRadius = 0;
    float pixelsHigh = 0;

    bool isOnShownLayer = false;  // of the node that is being drawn, as is
    int drawOrder = 0;
    int openGroups = 0;
    Rank group;

    std::vector<DrawCall> items;
    std::vector<Rank> ranks;
    std::vector<MeshVertex> vertices;  // of the items, before they are sorted
};

// Draws in worlds alone.
class WorldRenderer : public Component {
    DESCRIBED
public:
    virtual Bounds3 Bounds() const = 0;  // in the world

private:
    void Draw(Painter&) final;
    virtual void DrawInWorld(WorldPainter&) = 0;
};

}  // namespace Engine
