// Marks what moves of a page when that comes into sight: its content, while header and world stand still. It drifts in
// from one side.
//
// Only its picture moves. A touch finds everything where it will be, and ends the movement.
#pragma once

#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace Kelmo {

class Drift : public Component {
    DESCRIBED
public:
    enum class From { Left = -1, Right = 1 };
    void Begin(From);
    static void Begin(const Node& page, From);  // of its uppermost mark; without one it just appears

private:
    void OnUpdate(float seconds) override;
    void BeginDrawing(Painter&) override;
    void EndDrawing(Painter&) override;

    float secondsLeft = 0;
    From from = From::Right;
    std::size_t pointsBefore = 0;  // in the frame that is being painted
};

}  // namespace Kelmo
