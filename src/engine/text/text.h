// A text in the node's rectangle.
//
//     title: height=120
//         Text text="Sums up to <b>20</b>" font=Baloo-Bold size=64 color=002B33
#pragma once

#include "engine/drawing/graphic.h"
#include "engine/drawing/sprites.h"
#include "engine/text/remembered.h"
#include "engine/text/text_mesh.h"

namespace Engine {

class Text : public Graphic {
    DESCRIBED
public:
    std::string text;
    TextStyle style;
    bool hasTags = true;
    bool keepsHeight = false;  // rows and columns that shrink leave room for all lines
    Ref<Text> continues;       // in place of a text of its own, what was cut off there

    // Of the text as it is now, in the rectangle of the last layout. Places are the node's own.
    const ShapedText& Characters() const;  // those that are shown, without tags
    const TextLayout& Layout() const;
    std::size_t LineCount() const;
    float RightEdge() const;                       // of what is drawn
    Vec2 PreferredSize(float width = 1e9f) const;  // if it may be so wide
    std::string LinkAt(Vec2 onStage) const;        // empty where there is none

    std::string InWords() const override;

private:
    float MinimumLength(Axis axis) const override {
        return keepsHeight && axis == &Vec2::y ? PreferredLength(axis) : -1;
    }
    float PreferredLength(Axis) const override;
    void Draw(Painter&) override;

    void DrawSprite(Painter&, Sprite&, std::size_t character, bool isMoving);
    std::size_t Begin() const { return continues ? continues->Layout().lines.back().end : 0; }

    mutable Remembered<ShapedText, std::string, Ref<Font>, FontStyle, bool> shaped;
    mutable Remembered<TextLayout, unsigned, TextStyle, Rect, std::size_t> layout;
    mutable Remembered<Vec2, unsigned, TextStyle, float, std::size_t> preferred[2];  // width, then height
    Remembered<TextMesh, unsigned, Color, Transform, float> mesh;
    Remembered<std::vector<std::pair<std::size_t, Ref<Sprite>>>, unsigned> sprites;  // by their characters
    Transform lastPlace, sharpPlace;
    float sharpness = 0;
};

}  // namespace Engine
