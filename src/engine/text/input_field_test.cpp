#include "engine/text/input_field.h"
#include "testing/test_app.h"

#include <gtest/gtest.h>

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
        name->ended.Add(*name, [this](const std::string&, InputField::End how) {
            Tell(how == InputField::End::Done ? "done" : "left");
        });
        app.Step();
    }

    void Tell(const std::string& event) { story += (story.empty() ? "" : ", ") + event; }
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
    EXPECT_EQ(TakeStory(), "\"Zoé\", \"Zo\", done");
    EXPECT_FALSE(name->HasFocus());

    app.Tap("name");
    app.Tap("rest");
    EXPECT_EQ(TakeStory(), "left");

    name->Focus();
    Press(Key::Tab);
    EXPECT_TRUE(age->HasFocus());
    Type("1a2 345");
    EXPECT_EQ(age->Value(), "123") << "only digits, and three of them";
}

TEST_F(Fields, EditWithTheKeysOfADesktop) {
    name->Focus();
    name->SetValue("een twee żółw");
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

}  // namespace
}  // namespace Kelmo
