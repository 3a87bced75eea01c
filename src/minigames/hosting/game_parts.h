// What the games in three dimensions share.
#pragma once

#include "core/engine.h"
#include "engine/models/model_instance.h"
#include "engine/physics/colliders.h"
#include "engine/text/text.h"

namespace Kelmo {

float MovedTowards(float now, float goal, float most);
Vec3 MovedTowards(Vec3 now, Vec3 goal, float most);

float VerticalFieldOfView(float horizontal, float aspect);

// The one that the maker of the node's model has described under that key.
Collider& AddModelCollider(Node&, std::string_view key = "collider");

// "meadow", "sea" or "space": gives the node's world its sky and the colour of its fog.
void SetScenery(Node&, const std::string& scenery);
void TurnSails(Node& scenery);  // of its windmill, if it has one

// Sounds that are called "<stem>_01" and so on.
struct SoundVariants {
    std::string Any() const;

    const char* stem;
    int count;
};

// Puts its node in the place of a part of a model, and that part below it, so that a template can give the part
// components and children. The model stands on the parent, or on an earlier sibling.
class ModelPart : public Component, public ChildMaker {
    DESCRIBED
    void Prepare() override { MakeChildren(); }
    void MakeChildren() override;

    std::string partName;
};

// Gives all of them the size to which the longest has to shrink. Single words are never broken.
void UseSmallestSize(const std::vector<Ref<Text>>&, float largest);

// Small meshes that fly apart and shrink. They stay behind when their node moves on.
class Puffs : public WorldRenderer {
    DESCRIBED
public:
    void Play();  // one burst
    Bounds3 Bounds() const override;

    Vec3 drift;  // a speed that all of them have

private:
    struct Puff {
        Vec3 place, velocity;
        float age = 0;
    };

    void OnCreated() override;
    void OnUpdate(float seconds) override;
    void OnDisabled() override { puffs.clear(); }
    void DrawInWorld(WorldPainter&) override;

    ModelHandle model;
    Color color;
    int count = 5;
    float every = 0;  // seconds between bursts; 0 leaves them to Play
    float life = 0.4f, speed = 2, radius = 0.3f;
    bool playsAtOnce = false;

    std::vector<Puff> puffs;
    float sinceBurst = 0;
};

}  // namespace Kelmo
