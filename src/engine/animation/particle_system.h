// Many small pictures on their way: sparkles, coins, confetti, bubbles.
//
//     ParticleSystem sprite=effects/sparkle colors=FFD23F,FFFFFF burst=11 box=400,120 speed=50,200 gravity=300
//
// Where a range is asked for, as "50,200", each particle has a value of its own in it.
#pragma once

#include "engine/drawing/graphic.h"
#include "engine/drawing/sprites.h"

namespace Engine {

struct Particle {
    Vec2 position;  // from the node's pivot, or on the stage when `staysOnStage`
    Vec2 velocity;  // units a second
    float rotation = 0, spin = 0;  // degrees, and degrees a second
    float size = 0;
    float lifetime = 1, left = 1;  // seconds
    Rgba color;
    Vec3 origin;  // in a world that it stays in: where the node was at its birth, from which `position` counts
};

class ParticleSystem : public Graphic {
    DESCRIBED
public:
    ParticleSystem() { catchesTouches = false; }

    void Emit(int count);
    void Play();   // a burst, and then the steady ones
    void Stop();   // those that are there live on
    void Clear();  // removes them
    void Advance(float seconds);
    bool IsPlaying() const { return isPlaying; }

    std::vector<Particle> particles;  // that are alive; free to change

    // Where they begin: anywhere in a rectangle, or in a circle, around the node's pivot.
    Vec2 box;
    float radius = 0;

    int burst = 0;
    float rate = 0;  // how many a second, until Stop
    bool staysOnStage = false;  // when the node moves; else they go with it

private:
    void OnDisabled() override;
    void OnUpdate(float seconds) override { Advance(seconds); }
    void Draw(Painter&) override;
    Paint Build(Mesh&, float scale) override;
    Particle Born() const;
    bool StaysOnCanvas() const { return staysOnStage && !node->WorldNode(); }

    Ref<Sprite> sprite;
    std::vector<Color> colors;  // none: the graphic's own
    Vec2 size{30, 60};
    Vec2 lifetime{0.6f, 1};
    Vec2 speed{100, 300};
    Vec2 direction{0, 360};  // degrees, from the right to the left round
    Vec2 spin;
    float growsTo = 1;  // times its size, by the end of its life
    float gravity = 0;  // units a second, each second

    bool isPlaying = false;
    float due = 0;  // of the steady ones
};

}  // namespace Engine
