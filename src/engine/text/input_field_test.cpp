/*
 * Plays input fields in a whole app, with keys and touches going in through the stage as a user's
 * would, and checks the text, caret, selection, events and drawn points that follow. The fixture
 * opens a form of two fields and writes the events of the first into one string, which a test
 * takes and thereby empties. Input is followed by a step of the app before its effect is looked
 * at. The last test has an app of its own, as its field is built without the text it needs.
 */
#include "engine/text/input_field.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <ranges>

namespace Kelmo {
namespace {

class Fields : public testing::Test {
protected:
    Fields() {
        app.stage.templates.Add("field", R"(
field: height=140
    Picture color=FFFFFF
    InputField shown=typed hint=hint
    typed: anchors=fill
        Text font=Baloo-Bold size=60
    hint: anchors=fill
        Text text="Type your answer" font=Baloo-Bold size=60
)");
        // `age` is the same template with two properties of its InputField changed. `rest` takes
        // the height that the fields leave and is where a test touches to be outside of them.
        app.stage.templates.Add("form", R"(
form: size=800,600
    Column
    name: field
    age: field
        InputField content=IntegerNumber limit=3
    rest: flexible=1
        Picture
)");
        form = app.Open("form");
        name = form->Find("name")->Get<InputField>();
        age = form->Find("age")->Get<InputField>();
        name->changed.Add(*name, [this](const std::string& text) { Tell("\"" + text + "\""); });
        // Only `name` is listened to; what happens to `age` never gets into the story.
        name->ended.Add(*name, [this](const std::string&, InputField::End how) {
            Tell(how == InputField::End::Done ? "done" : "left");
        });
        app.Step();
    }

    void Tell(const std::string& event) { story += (story.empty() ? "" : ", ") + event; }
    // Leaves an empty story behind, so that the next check sees only what came after this one.
    std::string TakeStory() { return std::exchange(story, {}); }

    void Type(const std::string& text) {
        app.stage.keyboard.Type(text);
        app.Step();
    }
    void Press(Key key, bool shift = false, bool control = false) {
        app.stage.keyboard.Press({key, {}, shift, control});
        app.Step();
    }

    std::string story;  // outlives the app, whose fields lose the focus when they go
    TestApp app;
    Ref<Node> form;
    Ref<InputField> name, age;
};

TEST_F(Fields, TakeWhatIsTypedOnceTheyAreTouched) {
    Type("a");
    EXPECT_EQ(name->Value(), "") << "it has no focus yet";
    app.Tap("name");
    Type("Zoé");
    Press(Key::Backspace);
    Press(Key::Enter);
    // The typed word arrives as one change, not three, and Backspace takes the whole é although it
    // is two bytes.
    EXPECT_EQ(TakeStory(), "\"Zoé\", \"Zo\", done");
    EXPECT_FALSE(name->HasFocus());

    app.Tap("name");
    app.Tap("rest");
    // Nothing was typed this time, so there is an end without a change before it.
    EXPECT_EQ(TakeStory(), "left");

    name->Focus();
    Press(Key::Tab);
    EXPECT_TRUE(age->HasFocus());
    // The letter and the space are turned away by the content, and 4 and 5 by the limit.
    Type("1a2 345");
    EXPECT_EQ(age->Value(), "123") << "only digits, and three of them";
}

TEST_F(Fields, EditWithTheKeysOfADesktop) {
    name->Focus();
    name->SetValue("een twee żółw");
    // Each step goes on from the one before, so their order matters. Carets are in bytes: ż, ó and
    // ł take two each, which makes the end 16 and the place before the w 15. Going back a word
    // from there leads to 9, and Right then drops the selection at its end instead of moving on.
    struct {
        Key key;
        bool shift, control;
        std::string_view text;
        std::size_t caret;
        std::string_view selected;
    } const steps[] = {
        {Key::Left, false, false, "een twee żółw", 15, ""},
        {Key::Left, true, true, "een twee żółw", 9, "żół"},
        {Key::Right, false, false, "een twee żółw", 15, ""},
        {Key::Backspace, false, false, "een twee żów", 13, ""},
        {Key::Home, false, false, "een twee żów", 0, ""},
        {Key::Delete, false, true, "twee żów", 0, ""},
        {Key::SelectAll, false, false, "twee żów", 10, "twee żów"},
        {Key::Delete, false, false, "", 0, ""},
    };
    // Changed by the event alone. An expected "" after a selection therefore also checks that its
    // loss is announced.
    std::string selection;
    name->selectionChanged.Add(*name, [&](std::size_t begin, std::size_t end) {
        selection = name->Value().substr(begin, end - begin);
    });
    for (const auto& [key, shift, control, text, caret, selected] : steps) {
        Press(key, shift, control);
        EXPECT_EQ(name->Value(), text);
        EXPECT_EQ(name->Caret(), caret);
        EXPECT_EQ(selection, selected);
    }
}

TEST_F(Fields, SelectWithAFinger) {
    name->SetValue("een twee drie");
    app.Step();
    const Ref<Text> shown = name->shown;
    // One unit to the right of the character's left edge, so that the caret nearest to the touch
    // is the one before it.
    const auto placeBefore = [&](std::size_t character) {
        return shown->node->toStage * Vec2{shown->Layout().lefts[character] + 1, 0};
    };
    std::string selection;
    name->selectionChanged.Add(*name, [&](std::size_t begin, std::size_t end) {
        selection = name->Value().substr(begin, end - begin);
    });
    app.stage.pointers.Press(0, placeBefore(4));
    app.Step();
    // From before the t to the space behind the word, which leaves that space out of the
    // selection.
    app.stage.pointers.Move(0, placeBefore(8));
    app.Step();
    app.stage.pointers.Release(0, placeBefore(8));
    app.Step(60);
    EXPECT_EQ(selection, "twee");
    Type("2");
    EXPECT_EQ(name->Value(), "een 2 drie");

    // The text is "een 2 drie" by now, so 7 is the place before the r, inside the last word. The
    // second press takes the whole word.
    for (int press = 0; press < 2; ++press) {
        app.stage.pointers.Press(0, placeBefore(7));
        app.stage.pointers.Release(0, placeBefore(7));
        app.Step();
    }
    EXPECT_EQ(selection, "drie") << "pressed twice";
}

TEST_F(Fields, MarkNothingBesideTheRoomOfALongText) {
    name->SetValue(std::string(200, 'm'));
    name->Focus();
    // The caret is at the end now and the text has scrolled there, so most of the selection lies
    // to the left of the field.
    Press(Key::SelectAll);
    Painter painter;
    painter.Begin(app.stage.screen);
    app.stage.Draw(painter);
    const Rect field = painter.ToPixels(name->node->toStage).BoundsOf(name->node->rect);
    const auto isMark = [&](const Painter::Point& point) { return point.color == Rgba(name->selectionColor); };
    // The selection is recognized by its color. Six points are the two triangles of one rectangle.
    EXPECT_EQ(std::ranges::count_if(painter.frame.points, isMark), 6) << "a rectangle";
    for (const Painter::Point& point : painter.frame.points | std::views::filter(isMark)) {
        EXPECT_GE(point.pixel.x, field.min.x);
        EXPECT_LE(point.pixel.x, field.max.x);
    }
}

TEST_F(Fields, HidePasswordsAndObeyTheirScreen) {
    std::string copied;
    app.stage.keyboard.copy = [&](const std::string& text) { copied = text; };
    name->content = InputField::Content::Password;
    name->SetValue("gehéim");
    name->Focus();
    Press(Key::SelectAll);
    Press(Key::Copy);
    // Six dots for seven bytes.
    EXPECT_EQ(name->shown->InWords(), "••••••");
    EXPECT_EQ(copied, "");
    name->showsPassword = true;
    // The shown text is set anew in the late update, so the dots stay until a step has passed.
    app.Step();
    EXPECT_EQ(name->shown->InWords(), "gehéim");

    name->isReadOnly = name->keepsFocus = true;
    Type("x");
    app.Tap("rest");
    EXPECT_TRUE(name->HasFocus());
    EXPECT_EQ(name->Value(), "gehéim");
    // It has the focus, but no keyboard is asked for while keys cannot write.
    EXPECT_FALSE(app.stage.keyboard.isWanted);
}

TEST(BrokenTemplate, LacksAPartAndTheAppGoesOn) {
    TestApp app;
    // The InputField gets no `shown`. Touching it and typing must neither stop the app nor keep
    // the Picture from being drawn, and the missing part has to be named among the errors.
    const Ref<Node> field = app.OpenText("field: size=100,100\n    Picture\n    InputField");
    app.Tap("field");
    app.Type("a");
    EXPECT_EQ(app.Picture().At(540, 960)[0], 255) << "what is there is drawn";
    EXPECT_NE(app.TakeErrors().find("Engine.Text is missing\n"), std::string::npos);
}

}  // namespace
}  // namespace Kelmo
