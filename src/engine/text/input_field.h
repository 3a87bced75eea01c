// A line to type into. One Text below it shows what is typed, another one a hint as long as that is nothing.
//
//     answer: height=136
//         Picture color=FFFFFF
//         InputField shown=typed hint=hint limit=30
//         typed: anchors=fill
//             Text font=Baloo-Bold size=92 color=002B33
//         hint: anchors=fill
//             Text text="Type your answer" font=Baloo-Bold size=60 color=8AB8BC
#pragma once

#include "engine/objects/event.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "engine/text/text_editor.h"

namespace Engine {

class InputField : public Component, public PressHandler, public DragHandler {
    DESCRIBED
public:
    enum class Content {
        Standard, Autocorrected, IntegerNumber, DecimalNumber, Alphanumeric, Name, EmailAddress, Password, Pin, Custom
    };
    enum class End { Done, Other };  // the key for it; or a touch elsewhere, another field, the program

    Ref<Text> shown, hint;
    Content content = Content::Standard;
    int limit = 0;            // in UTF-16 units; 0 is none
    bool isReadOnly = false;  // for keys; the program may still write
    bool keepsFocus = false;  // whatever is touched elsewhere
    bool showsPassword = false;
    Color caretColor{1, 0.72f, 0.15f};
    Color selectionColor{0.6f, 0.88f, 0.91f};

    const std::string& Value() const { return editor.text; }
    void SetValue(const std::string&);  // the caret goes to its end

    // Places are counted in bytes, as in std::string.
    std::size_t Caret() const { return editor.caret; }
    void Select(std::size_t begin, std::size_t end);  // the caret goes to the end

    void Focus();
    void Blur();
    bool HasFocus() const;

    Event<> begun;  // with the focus
    Event<const std::string&> changed;
    Event<const std::string&, End> ended;
    Event<const KeyPress&> refused;  // a key that would have changed the text of a read-only field
    Event<bool> focusChanged;
    Event<std::size_t, std::size_t> selectionChanged;  // begin and end

private:
    void OnCreated() override;
    void OnDisabled() override { Blur(); }
    void OnUpdate(float) override;
    void OnLateUpdate(float) override;
    void OnPointerDown(Pointer&) override;
    void OnDrag(Pointer&) override;
    void Draw(Painter&) override;
    void EndDrawing(Painter&) override;

    void Finish(End);
    void FocusNext(bool backwards);
    bool IsLeftBy(const Pointer&) const;
    void Press(const KeyPress&);
    void Type(std::string_view);
    bool Allows(char32_t) const;
    void Apply(TextEditor next);

    bool IsHidden() const { return content == Content::Password && !showsPassword; }
    std::string Visible() const;
    std::size_t PlaceAt(Vec2 onStage) const;
    float ShownLeft(std::size_t place) const;  // in the coordinates of `shown`
    void ScrollToCaret();

    TextEditor editor;
    double lastChange = 0, lastPress = -1;  // real time
    float home = 0;                         // of `shown`, when nothing has to scroll
};

}  // namespace Engine
