// What makes scenery float, drift, settle or go back to its place. Each works on the Rigidbody of its node.
#pragma once

#include "core/engine.h"
#include "engine/physics/colliders.h"
#include "engine/physics/joint.h"
#include "engine/physics/rigidbody.h"

namespace Kelmo::Catapult::Effects {

class Balloonscript : public Component {
    DESCRIBED
    void OnStarted() override;
    void OnPhysicsStep(float) override { node->Get<Rigidbody>()->AddForce(way::up * CounterGrav); }

    float CounterGrav = 1;  // carries a mass of 1
};

// Leaves so much of the speed, and of the spin, after each step.
class Customdamp : public Component {
    DESCRIBED
protected:
    void OnPhysicsStep(float) override;

private:
    float CustomDamp = 0.5f, CustomADamp = 0.5f;
};

// A board that drifts along without tipping over.
class Boardpropulsion : public Customdamp {
    DESCRIBED
    void OnStarted() override { node->Get<Rigidbody>()->SetCentreOfMass({0, -5, 0}); }
    void OnUpdate(float) override;
    void OnPhysicsStep(float seconds) override;

    Vec3 MovementForce;  // along its own axes
};

// Beside a trigger.
class Puddlesplash : public Component, public ContactHandler {
    DESCRIBED
    void OnTriggerEnter(const Contact&) override;

    Ref<Node> Splashparticles;
};

// Beside a Joint: the first call notes how things are, and every call brings that back.
class CatapultJointManager : public Component {
    DESCRIBED
public:
    void ResetJointToOrigin();

private:
    struct Origin {
        Vec3 position;
        Quaternion rotation;
        Vec3 connectedAnchor;
    };
    std::optional<Origin> origin;
};

class StoreAndReset : public Component {
    DESCRIBED
public:
    void ResetObject();  // to where it began

private:
    void OnStarted() override;

    Vec3 position;
    Quaternion rotation;
};

class DemoReset : public Component {
    DESCRIBED
public:
    void ResetDemo();

private:
    Ref<StoreAndReset> cam, cameraparent, can, can2, can3, can4, table, rock;
};

}  // namespace Kelmo::Catapult::Effects
