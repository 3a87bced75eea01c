#include "engine/objects/unicode.h"
#include "tools/testers/testers.h"
#include "ui/forms/input_field_rich_text.h"
#include "ui/keyboard/keyboard.h"
#include "ui/keyboard/keyboard_key.h"
#include "ui/text/kelmo_text.h"

namespace Kelmo::TDD {

static Color ParseHexColor(std::string_view text) {
    if (text.starts_with('#')) text.remove_prefix(1);
    if (text.starts_with("0x")) text.remove_prefix(2);
    const std::optional<Color> color = text.size() == 6 ? ColorFromHex(text) : std::nullopt;
    if (!color) throw std::invalid_argument(FormatText("{0} is not a valid color string.", text));
    return *color;
}

static void ApplyParagraph(Tester& tester, const Json& data) {
    const auto model = tester.Modelize<TextModel>(data);
    tester.Subject<KelmoText>().SetText(model->text);
    tester.Subject<KelmoText>().SetColor(ParseHexColor(model->color));
}

static void ApplyInputField(Tester& tester, const Json& data) {
    InputFieldRichText& field = tester.Subject<InputFieldRichText>();
    field.ApplyModel({TextAt(data, "title"), TextAt(data, "placeholder"),
                      ValueAt(data, "contentType", InputField::Content::Standard)});
    field.ResetColor();
}

static void CreateKeyboard(Tester& tester, const Json&) {
    Kelmo::Keyboard& keyboard = tester.Subject<Kelmo::Keyboard>();
    keyboard.CreateKeyboard(Ref<InputField>());
    keyboard.Show();
}

static void ApplyKeyboardKey(Tester& tester, const Json& data) {
    const char* const skin = ValueAt(data, "useSecondarySkin", false) ? "kelmo_jr_quiet_key" : "kelmo_jr_key";
    KeyboardKeyModel model;
    model.key = TextAt(data, "key");
    model.lowercaseKey = ToLower(model.key);
    model.uppercaseKey = ToUpper(model.key);
    model.preferredWidth = ValueAt(data, "preferredWidth", 0.0f);
    model.keyboardKeyType = static_cast<KeyboardKeyType>(data.at("keyType").get<int>());
    model.skin = tester.Injected<SkinSetData>()->NameToSkin(skin);

    KeyboardKey& key = tester.Subject<KeyboardKey>();
    key.ApplyModel(std::move(model));
    key.SetCapital(data.at("setCapital").get<bool>());
}

static void ShowOnlyPopout(Tester& tester, const Json&) {
    Kelmo::Keyboard& keyboard = tester.Subject<Kelmo::Keyboard>();
    keyboard.CreateKeyboard(Ref<InputField>());
    const Ref<Node> panel = keyboard.node->Find("keys");
    panel->SetActive(true);
    panel->position = {};
    tester.node->stage.LayOut();

    const std::vector<Ref<KeyboardKey>> keys = panel->GetAllBelow<KeyboardKey>();
    const auto o = std::ranges::find(keys, "o", [](const Ref<KeyboardKey>& key) { return key->Model().lowercaseKey; });
    keyboard.SetEnabled(false);  // or it would close the popout, on which no finger lies
    if (o != keys.end()) keyboard.CreatePopout(*o);
    panel->Find("rows")->Add<CanvasGroup>().alpha = 0;  // a key that is switched off would close its popout
}

TesterTable TextTesters() {
    return {"texts", {
        TesterRow{"ux_textParagraph_Phone", InColumn("kelmo_text", 700), ApplyParagraph}.Photographed(),
        {"ux_InputFieldRichText", "age_field size=300,124", ApplyInputField,
         {{"SetWrongInputColor", Calls<&InputFieldRichText::SetWrongInputColor>}}},
        TesterRow{"ux_KeyboardKey", "keyboard_key size=104,172", ApplyKeyboardKey}.Photographed(),
        {"ux_Keyboard", "keyboard", CreateKeyboard},
        {"ux_KeyboardKeyPopout", "keyboard", ShowOnlyPopout},
    }};
}

}  // namespace Kelmo::TDD
