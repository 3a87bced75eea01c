// What an InputField shows.
#include "engine/objects/unicode.h"
#include "engine/scene/stage.h"
#include "engine/text/input_field.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine {

// The bar is 0.085 of the text's size wide and runs from 0.16 below the baseline to 0.84 above it,
// so with a size of 60 it goes from -9.6 to 50.4.
constexpr float caretWidth = 0.085f, caretTop = 0.84f, caretBottom = -0.16f;  // in sizes of the text, from its baseline
constexpr double blinkSeconds = 0.5;

// One dot for each character, not for each byte: "gehéim" has 7 bytes and gives 6 dots. PlaceAt
// and ShownLeft rely on this, as they use character numbers of the shown text for the typed one.
std::string InputField::Visible() const {
    if (!IsHidden()) return editor.text;
    std::string dots;
    for (std::size_t i = CharactersOf(editor.text).size(); i > 0; --i) dots += "•";
    return dots;
}

// The layout counts characters and the editor bytes, so as many characters as lie before the caret
// are taken off the front, and what is left over tells the byte. In "Zoé" the caret after 3
// characters is at byte 4.
std::size_t InputField::PlaceAt(Vec2 onStage) const {
    std::string_view rest = editor.text;
    const Vec2 point = shown->node->toStage.Inverse() * onStage;
    for (std::size_t i = shown->Layout().CaretAt(point); i > 0 && !rest.empty(); --i)  // it may be a frame behind
        TakeCharacter(rest);
    return editor.text.size() - rest.size();
}

// The way back from PlaceAt. `place` has to lie between two whole characters; at the end of the
// text it reads the entry after the last character.
float InputField::ShownLeft(std::size_t place) const {
    return shown->Layout().lefts[CharactersOf(editor.text.substr(0, place)).size()];
}

void InputField::OnLateUpdate(float) {
    // The text has to be set before scrolling, as the layout that ScrollToCaret measures is made
    // from it.
    shown->text = Visible();
    if (hint) hint->SetEnabled(editor.text.empty());
    ScrollToCaret();
}

// A text that is longer than its room moves just as far as the caret needs.
void InputField::ScrollToCaret() {
    const TextLine& line = shown->Layout().lines[0];
    const float caret = ShownLeft(editor.caret), left = shown->node->rect.min.x;
    // EndDrawing puts the caret after the last letter 3 radii to the right, and it reaches one
    // radius further. These 4 radii are the two caret widths kept free here.
    const float right = shown->node->rect.max.x - 2 * caretWidth * shown->Layout().size;
    float& position = shown->node->position.x;
    // With home at 0, room from 0 to 100 and the caret at 180, a position of 0 becomes -80. When
    // the caret then goes back to 120 nothing moves; at 50 the position becomes -50.
    const float withCaret = std::clamp(position - home, left - caret, right - caret);
    // A line that fits returns to its home. A longer one is held so that no gap opens before its
    // first letter or after its last, for instance once its end has been deleted.
    position = home + (line.width <= right - left ? 0 : std::clamp(withCaret, right - line.Right(), left - line.left));
}

void InputField::Draw(Painter& painter) {
    if (!HasFocus() || editor.caret == editor.anchor) return;
    const TextLine& line = shown->Layout().lines[0];
    // The room stays still while the node moves, so in the node's own coordinates it shifts the
    // other way: at 80 to the left of home, a room from 0 to 100 becomes 80 to 180.
    const Edges scrolled{.left = home - shown->node->position.x, .right = shown->node->position.x - home};
    const Rect room = shown->node->rect.Without(scrolled);
    const Rect selected{{std::max(ShownLeft(editor.Begin()), room.min.x), line.bottom},
                        {std::min(ShownLeft(editor.End()), room.max.x), line.top}};
    Mesh mesh;
    AddRectangle(mesh, selected, {}, selectionColor);
    painter.Triangles(shown->node->toStage, mesh);
}

// Upright, with round ends.
static Mesh Bar(Vec2 bottom, Vec2 top, float radius, Rgba color) {
    constexpr int corners = 16;
    const auto corner = [&](int i) {
        // The half step puts corners 0 to 7 around the top and 8 to 15 around the bottom, with
        // none on the border between them. The long sides arise between corners 7 and 8, and
        // between 15 and 0.
        const float angle = 2 * std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / corners;
        return (i % corners < corners / 2 ? top : bottom) + Vec2{std::cos(angle), std::sin(angle)} * radius;
    };
    Mesh mesh;
    for (int i = 0; i < corners; ++i)
        for (const Vec2 place : {(bottom + top) * 0.5f, corner(i), corner(i + 1)}) mesh.push_back({place, {}, color});
    return mesh;
}

// Where the hint begins, seen from the text that is to take its place.
static float LeftOf(const Text& hint, const Text& shown) {
    return (shown.node->toStage.Inverse() * (hint.node->toStage * Vec2{hint.Layout().lines[0].left, 0})).x;
}

void InputField::EndDrawing(Painter& painter) {
    const double seconds = node->stage.clock.real - lastChange;
    // Shown for half a second from the last change, then hidden for as long: visible after 0.3
    // seconds, gone after 0.7, back after 1.2. A selection takes the caret's place, see Draw.
    if (!HasFocus() || editor.caret != editor.anchor || std::fmod(seconds, 2 * blinkSeconds) >= blinkSeconds) return;
    const TextLayout& layout = shown->Layout();
    const float radius = caretWidth * layout.size / 2;
    float left = ShownLeft(editor.caret);
    if (editor.text.empty() && hint) left = LeftOf(*hint, *shown) - 3 * radius;
    else if (editor.caret == editor.text.size()) left += 3 * radius;
    const float baseline = layout.lines[0].baseline;
    // The round ends add a radius beyond both points, so these are moved inwards by as much.
    const float bottom = baseline + caretBottom * layout.size + radius;
    const float top = baseline + caretTop * layout.size - radius;
    Mesh bar = Bar({left, bottom}, {left, top}, radius, caretColor);
    SmoothEdges(bar, 1 / painter.PixelsPerUnit(shown->node->toStage));
    painter.Triangles(shown->node->toStage, bar);
}

}  // namespace Engine
