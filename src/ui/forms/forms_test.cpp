/*
 * Drives the form components in a whole app built from text, by typing, tapping and stepping. The
 * cases cover which characters a content type lets in, the padding given for the system's
 * keyboard, and how far a tap passes through overlays. Expected values follow from the sizes in
 * the layouts.
 */
#include "testing/test_app.h"
#include "ui/forms/input_field_offsetter.h"
#include "ui/forms/input_field_rich_text.h"
#include "ui/forms/tap_helpers.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

TEST(Forms, FieldsTakeOnlyWhatTheirContentAllows) {
    using enum InputField::Content;
    TestApp app;
    const auto field = app.OpenText("name: field\n    InputField limit=6\n    InputFieldRichText titleText=title")
                           ->Get<InputFieldRichText>();
    // Standard stops before "!" as the six characters typed by then fill the limit; ë counts as
    // one, though it is two bytes in UTF-8.
    for (const auto& [content, taken] : {std::pair{IntegerNumber, "2"}, {DecimalNumber, "2."}, {Alphanumeric, "ë2"},
                                         {Name, "ë -"}, {EmailAddress, "ë2.@-"}, {Standard, "ë2.@ -"}}) {
        field->ApplyModel({.contentType = content});
        field->Field().SetValue("");
        for (const char* character : {"ë", "2", ".", "@", " ", "-", "!"}) field->AddCharacterToInputField(character);
        EXPECT_EQ(field->GetUserInput(), taken);
    }
}

TEST(Forms, MakeRoomForTheKeyboardOfTheSystemAsLongAsAFieldHasTheFocus) {
    TestApp app;
    const Ref<Node> form = app.OpenText(R"(
form: anchors=fill
    Graphic
    Column alignment=Bottom padding=0,20,0,0 spacing=800
    InputFieldOffsetter layoutGroup=form unitsAdjustmentFromKeyboard=1
    high: field preferred=560,100
    low: field preferred=560,100
)");
    const auto paddingFor = [&](const char* touched) {
        app.Tap(touched);
        app.Step(30);
        return form->Get<Column>()->padding.bottom;
    };
    app.stage.keyboard.height = 700;
    EXPECT_EQ(paddingFor("high"), 20);
    // The middle of the field is at 70 and has to reach 700 for the keyboard plus 100 for the
    // adjustment; with the margin of 60 that makes 810.
    EXPECT_EQ(paddingFor("low"), 20 + (700 + 100 - 70) + 60);
    app.stage.keyboard.height = 0;
    // The height of 700 is remembered, so the room stays while the field has the focus.
    EXPECT_EQ(paddingFor("low"), 810);
    app.Find("low")->Get<InputField>()->Blur();
    app.Step(30);
    EXPECT_EQ(form->Get<Column>()->padding.bottom, 20);
}

TEST(Forms, ATapGoesThroughOneOverlayToTheLinkBelow) {
    TestApp app;
    app.OpenText(R"(
page:
    terms: size=600,100
        Text text="<link=terms>Our terms</link>" font=Baloo-Bold size=64
        TextLinkHandler
    lower: size=600,100
        Graphic
        ClickThroughUI
    upper: size=600,100
        Graphic
        ClickThroughUI
)");
    std::string heard;
    const Ref<Node> terms = app.Find("terms");
    terms->Get<TextLinkHandler>()->LinkClicked.Add(*terms, [&](const std::string& link) { heard += link; });
    for (const std::string name : {"upper", "lower"}) {
        app.Find(name)->Get<ClickThroughUI>()->clickActions.Add(*terms, [&, name] { heard += name + " "; });
        // At the first tap lower has no action yet, and terms is not heard either: the tap ends at
        // the second overlay.
        app.Tap(name);
        app.Find(name)->SetActive(false);
    }
    EXPECT_EQ(heard, "upper lower terms");
}

}  // namespace
}  // namespace Kelmo
