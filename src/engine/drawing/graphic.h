// Something drawn in the node's rectangle. What lies below it gets no touches unless it lets them pass.
#pragma once

#include "engine/drawing/mesh.h"
#include "engine/scene/node.h"

namespace Engine {

class MeshEffect;

class Graphic : public Component {
    DESCRIBED
public:
    Color color;
    Color mixed{1, 1, 1, 0};  // its pixels go towards this colour, as far as the alpha says
    bool catchesTouches = true;
    bool isMaskable = true;
    std::optional<Material> material;  // for a shader of its own

protected:
    // Adds what it looks like now, at this many pixels to a unit, and says what to draw that with. Called each
    // frame; mesh effects run only when there is something new.
    virtual Paint Build(Mesh&, float /*scale*/) { return {}; }

    void Draw(Painter&) override;

    // For graphics that keep their triangles or need several textures. Soft ones end in transparent pixels, so
    // that their edges need no smoothing.
    void DrawMesh(Painter&, const Mesh&, Paint, bool isSoft);

private:
    bool CatchesTouches(Vec2) const override { return catchesTouches; }
    bool FindEffects();

    Mesh next, last, reshaped, smooth;  // kept for their memory, too
    std::vector<MeshEffect*> effects;
    float smoothScale = 0;
};

// Rewrites the triangles of the graphic on the same node, whenever these are new.
class MeshEffect : public Component {
    DESCRIBED
public:
    virtual void Reshape(Mesh&) = 0;
    void MarkDirty() { isDirty = true; }  // it would give something else now

private:
    friend class Graphic;

    bool isDirty = true;
};

}  // namespace Engine
