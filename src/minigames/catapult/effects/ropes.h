// Ropes, curtains and bands for the scenery. Those that are drawn have a LineRenderer beside them.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::Catapult::Effects {

// Keeps looking at something.
class Ropehelper : public Component {
    DESCRIBED
    void OnLateUpdate(float) override { node->LookAt(lookatme->StagePosition()); }

    Ref<Node> lookatme;
};

// The same without rolling, and ever slower.
class Rubberbandhelper : public Component {
    DESCRIBED
    void OnLateUpdate(float) override;

    Ref<Node> lookatme;
    float CustomDamp = 1;
};

// Names what a pouch faces, and leaves it alone.
class PouchHelper : public Component {
    DESCRIBED
    Ref<Node> lookatme;
};

// A straight line between two things that move.
class DrawRope : public Component {
    DESCRIBED
    void OnUpdate(float) override;

    Ref<Node> StartofLine, EndofLine;
};

// And between two that do not.
class CatapultPanelRope : public Component {
    DESCRIBED
    void OnStarted() override;

    Ref<Node> ropePoint1, ropePoint2;
};

// Ties the bodies of its children into a rope, each to the next.
class DrawPhysicalRope : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnLateUpdate(float) override;
};

// Beside a Joint: keeps the two bodies no further apart than they begin, and this one turned to the other.
class CurtainJoints : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnPhysicsStep(float) override;
};

}  // namespace Kelmo::Catapult::Effects
