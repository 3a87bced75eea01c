// A scanline flood fill. It spreads over pixels of exactly the colour that it starts on, unless that is an outline's.
#pragma once

#include "engine/objects/describe.h"
#include "questions/colouring/drawing_utilities.h"

#include <bit>

namespace Kelmo::App::Mission {

class FloodFillAlgorithm : public Object {
    DESCRIBED
public:
    // Counted from the lower left corner. It has called back when it returns, also where there was nothing to fill.
    void FloodFillAtPoint(int x, int y, const PaintSurface&, Color, std::function<void()> onCompleted);
    static bool ColorMatch(Rgba a, Rgba b) { return std::bit_cast<unsigned>(a) == std::bit_cast<unsigned>(b); }

    int nodeCount = 0;  // points that the last fill has pushed: one for each run of pixels

private:
    struct Point {
        int x, y;
    };

    void FloodFill(int width, int height, int x, int y, Rgba target, Rgba start);
    void FillRun(Point, Rgba target, Rgba start);
    void PushRuns(int left, int right, int y, Rgba start);
    void Push(Point);
    Rgba* Row(int y);
    void FloodfillComplete();

    PaintSurface tex;
    std::vector<Rgba> flattenedPixelArray;
    std::vector<Point> stack;
    std::function<void()> OnCompleted;
};

}  // namespace Kelmo::App::Mission
