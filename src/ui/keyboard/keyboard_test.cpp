/*
 * Drives the whole keyboard through a test app: fingers, physical keys and bus signals go in, and
 * the field's text is checked. The fixture opens a field and the keyboard screen, and Begin starts
 * each language afresh. Time passes only in steps of frames, so the numbers of frames decide what
 * counts as a long press or a double tap.
 */
#include "core/i18n/locale.h"
#include "core/signals/keyboard_signals.h"
#include "engine/objects/unicode.h"
#include "testing/test_app.h"
#include "testing/typing.h"
#include "ui/keyboard/keyboard.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

// The keyboard only publishes its text; this plays the part of the screen that puts it into the
// field.
class TypingScreen : public BehaviourV2 {
    DESCRIBED
public:
    void SetText(const std::string& text) { node->Get<InputField>()->SetValue(text); }
};
DESCRIBE(TypingScreen, on<&T::SetText>(KeyboardSignals::cmd_SetTextInInputField))

class OwnKeyboard : public testing::Test {
protected:
    explicit OwnKeyboard(Vec2 canvas = TestApp::phone) : app(canvas) {
        field = app.OpenText("answer: field position=0,400\n    TypingScreen\n    InputField keepsFocus=true")
                    ->Get<InputField>();
        // The target has to be there before the screen opens, which injects it and moves under it.
        app.graph.Provide(app.OpenText("above: anchors=fill"), "go://keyboard-target");
        app.Open("keyboard_screen");
        Begin(KelmoLocale::nl_NL);
    }
    void Begin(KelmoLocale locale) {
        app.graph.Get<Preferences>()->Set("locale", locale.Id);
        // Without the blur, a field that still has the focus would not begin anew at Focus, and
        // its begun event is what shows the keyboard.
        field->Blur();
        field->SetValue("");
        app.bus->Publish(KeyboardSignals::cmd_Create, field);
        field->Focus();
        app.Step(35);
    }
    void Tap(std::initializer_list<std::string> keys) {
        for (const std::string& key : keys) app.Tap("rows." + key);
    }
    // Waits long enough for the popout to open, and leaves the finger down.
    void Hold(const std::string& key) {
        app.Press("rows." + key);
        app.Step(35);
    }
    void MoveFinger(Vec2 way) {
        app.finger = app.finger + way;
        app.stage.pointers.Move(0, app.finger);
        app.Step();
    }
    // Joins the names of the long-press keys in node order, and checks on the way that a finger
    // can reach each of them.
    std::string Offered() {
        std::string offered;
        for (const auto& key : app.Find("popout")->GetAllBelow<KeyboardLongPressKey>()) {
            EXPECT_TRUE(app.CanTap(*key->node)) << key->node->name;
            offered += key->node->name;
        }
        return offered;
    }

    TestApp app;
    Ref<InputField> field;
};

TEST_F(OwnKeyboard, TwoThumbsLoseNoLetter) {
    const auto press = [&](int thumb, const char* key) {
        app.stage.pointers.Press(thumb, app.Find(std::string("rows.") + key)->Bounds().Centre());
        app.Step();
    };
    const auto lift = [&](int thumb, const char* key) {
        app.stage.pointers.Release(thumb, app.Find(std::string("rows.") + key)->Bounds().Centre());
        app.Step();
    };
    // While q is still down, w makes the keyboard let q go, which types it; e does the same to w.
    // Lifting q and w later must not type them again.
    press(0, "q");
    press(1, "w");
    lift(0, "q");
    press(0, "e");
    lift(0, "e");
    lift(1, "w");
    EXPECT_EQ(field->Value(), "qwe") << "in the order in which they came down";
}

TEST_F(OwnKeyboard, EveryLanguageCanBeWrittenWithAFinger) {
    // KeyboardLocale has no value for English, yet its sentence needs ß. The last entry goes back
    // to Dutch after other languages.
    const std::pair<KelmoLocale, std::string> sentences[] = {
        {KelmoLocale::nl_NL, "België, zo'n café: 3 × 4 = 12?"},
        {KelmoLocale::pl_PL, "Zażółć gęślą jaźń"},
        {KelmoLocale::de_DE, "Süße Äpfel für Jörg!"},
        {KelmoLocale::en_US, "ß stays"},
        {KelmoLocale::nl_NL, "ruïne"},
    };
    for (const auto& [locale, sentence] : sentences) {
        Begin(locale);
        TypeOnKeyboard(app, sentence);
        EXPECT_EQ(field->Value(), sentence);
        app.SavePicture("keyboard-" + std::string(locale.Name));
    }
}

class KeyboardOnShape : public OwnKeyboard, public testing::WithParamInterface<std::pair<const char*, Vec2>> {
protected:
    KeyboardOnShape() : OwnKeyboard(GetParam().second) {}
};
INSTANTIATE_TEST_SUITE_P(Shapes, KeyboardOnShape,
                         testing::Values(std::pair{"phone", TestApp::phone}, std::pair{"low", TestApp::phoneOnItsSide},
                                         std::pair{"tablet", TestApp::tablet}),
                         [](const auto& shape) { return shape.param.first; });

TEST_P(KeyboardOnShape, EachLetterOfALanguageHasAKeyOfItsOwn) {
    for (const auto& [locale, letters] : {std::pair{KelmoLocale::pl_PL, "ąćęłńóśźż"}, {KelmoLocale::de_DE, "äöüß"}}) {
        Begin(locale);
        for (const char32_t letter : CharactersOf(letters)) {
            std::string key;
            Append(key, letter);
            // Taps only, so a letter that is merely offered by a long press would fail here.
            Tap({key});
        }
        EXPECT_EQ(field->Value(), letters);
        app.SavePicture("keyboard-" + std::string(locale.Name) + "-" + GetParam().first);
    }
}

TEST_F(OwnKeyboard, TheLetterIsThereInTheFrameInWhichTheFingerLeavesItsKey) {
    app.Press("rows.q");
    app.Slide("rows.w");
    EXPECT_EQ(app.Find("preview")->Get<Text>()->text, "w");
    app.SavePicture("keyboard-preview");
    app.stage.pointers.Release(0, app.finger);
    app.Step();
    // Looks at the text as drawn, not at the value, after a single step.
    EXPECT_EQ(field->shown->text, "w");

    app.Press("rows.q");
    // Released far above the keys, q types nothing and leaves no popout behind.
    MoveFinger({0, 600});
    app.Release();
    EXPECT_EQ(field->Value(), "w");
    EXPECT_FALSE(app.Sees("popout"));
}

TEST_F(OwnKeyboard, ShiftHoldsForOneLetterAndLocksOnADoubleTap) {
    // The first shift is used up by A, so b is small. Two quick taps lock until the next one, so C
    // and D are capitals and e is not.
    Tap({"ShiftKey", "A", "b", "ShiftKey", "ShiftKey", "C", "D", "ShiftKey", "e", "ShiftKey"});
    // These frames outlast the time for a double tap, so the next shift switches off instead of
    // locking, and f is small.
    app.Step(30);
    Tap({"ShiftKey", "f"});
    EXPECT_EQ(field->Value(), "AbCDef");
}

TEST_F(OwnKeyboard, ALongPressOffersMoreAroundTheKeysOwnLetter) {
    // The letter's own place differs: first for e, second for u, last for o. A key with nothing to
    // offer, such as q, gives an empty text.
    for (const auto& [key, offered] : {std::pair{"e", "eëéèê"}, {"u", "üuúû"}, {"o", "ôóöo"}, {"c", "cç"}, {"q", ""}}) {
        Hold(key);
        EXPECT_EQ(Offered(), offered);
        app.SavePicture(std::string("keyboard-held-") + key);
        MoveFinger({2, 0});
        app.Release();
    }
    EXPECT_EQ(field->Value(), "euocq") << "a finger that stays on the key types its letter";

    Hold("e");
    app.Slide("popout.é");
    MoveFinger({0, 300});
    app.Release();
    Hold("e");
    app.Slide("popout.ë");
    // So far down, the finger passes PopoutVerticalOffset below the popout; the choice is dropped
    // and ë is not typed.
    MoveFinger({0, -600});
    app.Release();
    EXPECT_EQ(field->Value(), "euocqé") << "above the letters the last one counts, far below none";
}

TEST_F(OwnKeyboard, BackspaceRepeatsEverQuickerUnlessItIsOff) {
    app.Type(std::string(30, 'a'));
    // Steps first, then counts all that was erased since the start, not just in this call.
    const auto erased = [&](int frames) { return app.Step(frames), 30 - field->Value().size(); };
    app.Press("rows.BackspaceKey");
    // One letter goes at the press itself, and the pause before repeating is not over yet.
    EXPECT_EQ(erased(30), 1u);
    EXPECT_EQ(erased(8), 2u);
    EXPECT_NEAR(erased(40), 13, 1);
    app.Release();
    const std::size_t sofar = erased(0);

    app.bus->Publish(KeyboardSignals::cmd_SetBackSpaceState, false);
    // Backspace must stay off on the other layout and after the return from it, and for the
    // physical key too.
    Tap({"BackspaceKey", "?123", "BackspaceKey", "ABC"});
    app.Type(Key::Backspace);
    EXPECT_EQ(erased(30), sofar);
    app.bus->Publish(KeyboardSignals::cmd_SetBackSpaceState, true);
    Tap({"BackspaceKey"});
    EXPECT_EQ(erased(0), sofar + 1);
}

TEST_F(OwnKeyboard, FingersAndPhysicalKeysEditTheSameText) {
    app.Type("zeeën");
    // The caret now stands before n, so backspace takes ë: zeen, then zeehon, and zeehond after
    // the d at the end.
    app.Type(Key::Left);
    Tap({"BackspaceKey", "h", "o"});
    app.Type(Key::End);
    app.Type("d");
    EXPECT_EQ(field->Value(), "zeehond");
    field->Select(0, 3);
    // The x replaces the selected zee, giving xhond with the caret after x, so Delete takes the h.
    Tap({"x"});
    app.Type(Key::Delete);
    EXPECT_EQ(field->Value(), "xond");
}

TEST_F(OwnKeyboard, ATapOnItsFieldBringsItBack) {
    Tap({"a"});
    app.bus->Publish(KeyboardSignals::cmd_ForceHide);
    app.Step(35);
    ASSERT_FALSE(app.Sees("keys"));
    // The field has kept its focus, so it does not begin again; the keyboard has to notice the
    // touch itself.
    app.Tap(*field->node);
    TypeOnKeyboard(app, "b");
    EXPECT_EQ(field->Value(), "ab");
}

TEST_F(OwnKeyboard, OnlyForceHidesItInTheFrameOfItsCreation) {
    for (const auto command : {KeyboardSignals::cmd_Hide, KeyboardSignals::cmd_ForceHide}) {
        // No step comes between these signals, so all three fall in the same frame.
        app.bus->Publish(KeyboardSignals::cmd_Create, field);
        app.bus->Publish(KeyboardSignals::cmd_Show);
        app.bus->Publish(command);
        app.Step(35);
        EXPECT_EQ(app.Sees("keys"), command == KeyboardSignals::cmd_Hide);
    }
}

}  // namespace
}  // namespace Kelmo
