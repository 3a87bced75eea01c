// A screen taken apart: who has drawn what, and how much of that a person can see.
//
// It is drawn several times, with some of its parts in white, in black and away. Where white and black differ, they are
// seen, whatever lies above them or has their colour.
#pragma once

#include "core/engine.h"
#include "engine/drawing/bitmap.h"
#include "engine/scene/stage.h"
#include "engine/text/text.h"

#include <map>
#include <set>

namespace Kelmo {

// All places are pixels of the picture, from the lower left.
class Sketch {
public:
    struct Letter {
        Rect place;
        float alpha = 1;
        float seen = 0;  // a share of its ink
    };
    struct Writing {
        const Text* text;
        Rect place;
        std::vector<Letter> letters = {};
        float clearest = 0;                  // of the pixel that is seen best; little behind a veil
        std::optional<float> contrast = {};  // 1 is none, 21 the most; half of its pixels have less
        int sheet = 0;
    };
    struct Button {  // or whatever else hears taps
        const Node* node;
        Rect place;
        float seen = 0;                      // a share of all that is drawn in it
        bool isPlain = false;                // not behind a veil, nor wholly behind anything else
        Vec2 shown{-1, -1}, hidden{-1, -1};  // a pixel that is seen, and one that is not
        int sheet = 0;
    };

    explicit Sketch(Stage&);

    Rect Place(const Node&) const;
    Vec2 ToStage(Vec2 pixel) const { return screen.ToStage({pixel.x, screen.pixels.y - pixel.y}); }
    Rect Window() const { return {{}, screen.pixels}; }
    const Node* GroundOf(const Text&) const;             // the picture that it is written on
    const Node* CoverOf(const Node&, Vec2 pixel) const;  // what is drawn there after it and its children

    Bitmap picture;
    std::vector<Writing> writings;
    std::vector<Button> buttons;

private:
    using Point = Painter::Point;

    struct Stroke {
        const Node* node;
        std::size_t batch, begin, end;  // in the frame
        std::vector<Point> letters;     // before masks cut them
        int writing = -1, button = -1;
    };
    class Recorder;
    using IsMeant = std::function<bool(const Stroke&)>;

    void Record(Stage&);
    void FindWritings();
    void FindButtons(Node&);
    void AssignStrokes();

    Bitmap Draw(const IsMeant&, std::optional<Rgba> ink) const;  // without ink, they are away
    Bitmap DrawAlone(const IsMeant&, bool isWhole) const;
    void ReadSheet(int sheet);
    void RegardSheet(int sheet);

    Screen screen;
    Painter::Frame frame;
    std::vector<std::shared_ptr<RenderTarget>> targets;
    std::vector<Stroke> strokes;
    std::set<const Node*> painted;  // with more than letters
};

}  // namespace Kelmo
