#include "navigation/screen_stack_signals.h"
#include "questions/calculator/question_fields.h"
#include "testing/question_app.h"
#include "ui/modals/generic_modal_model.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

struct CalculatorApp : QuestionApp {
    using QuestionApp::QuestionApp;

    void Ask(const std::string& question, const std::string& answer) {
        Show({{"question_type", "open"}, {"display_type", "calculator"}, {"question", question},
              {"answers", {{{"answer", answer}}}}});
    }

    // Keys, and the fields to the right and at the top and bottom of a fraction.
    void Enter(const std::string& keys) {
        const std::map<char, std::string> names{{',', "comma"},          {'C', "clear"},
                                                {'=', "confirm"},        {'r', "inputField_right"},
                                                {'t', "inputField_top"}, {'b', "inputField_bottom"}};
        for (const char key : keys) Tap(names.contains(key) ? names.at(key) : std::string("key_") + key);
    }
};

TEST(Calculator, TakesEachFormOfAnswer) {
    const std::tuple<const char*, const char*, const char*, const char*> cases[] = {
        {"58 + 27 =", "85", "85=", "right"},
        {"58 + 27 =", "85", "=", ""},
        {"7 : 2 =", "3,5", ",3,,5=", "right"},
        {"45 : 6 =", "7 r. 3", "7r3=", "right"},
        {"45 : 6 =", "7 r. 3", "73=", ""},
        {"45 : 6 =", "7 r. 3", "7=3=", "right"},
        {"1/2 + 1/4 =", "3/4", "1b2C3b4=", "right"},
        {"1 1/4 + 1\u00A02/4 =", "2\u00A03/4", "2t3b4=", "right"},
        {"1 1/4 + 1\u00A02/4 =", "2\u00A03/4", "2t3b8=", "wrong"},
        {"1 1/4 + 1\u00A02/4 =", "2\u00A03/4", "2t6b8=", "right"},
        {"0,25 × 96 =", "24", "24,0=", "right"},
        {"6/8 =", "3/4", "6b8=", "wrong"},
    };
    CalculatorApp app;
    int number = 0;
    for (const auto& [question, answer, keys, verdict] : cases) {
        app.Ask(question, answer);
        app.Enter(keys);
        app.Step(20);
        app.SavePicture(FormatText("calculator-{0}", number++));
        EXPECT_EQ(app.Reports(), *verdict ? verdict + std::string(" \"\"") : "")
            << keys << ": what is incomplete waits";
    }
}

TEST(Calculator, WaitsForADigitAfterClearingAndShowsWhatWasRight) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::phoneOnItsSide, Vec2{3072, 1920}}) {
        CalculatorApp app(canvas);
        app.Ask("1250 + 2750 =", "4000");
        app.Enter("4C=");
        app.Type(Key::Enter);
        EXPECT_EQ(app.Reports(), "");
        app.SavePicture(FormatText("calculator-on-{0}", canvas.x));
        app.Type("4");
        app.Type(Key::Enter);
        EXPECT_EQ(app.Reports(), "wrong \"\"");
        EXPECT_EQ(app.Find("answerText")->Get<Text>()->text, "4000");

        app.Ask("1/2 + 1/4 =", "3/4");
        app.Type(Key::Enter);
        EXPECT_EQ(app.Reports(), "") << "a fraction without numbers is no answer";
    }
}

TEST(Calculator, ThePointOfARealKeyboardIsAComma) {
    CalculatorApp app;
    app.Ask("3,6 : 4 =", "0,9");
    for (const char* key : {"0", ".", "9"}) app.Type(key);
    app.Type(Key::Enter);
    EXPECT_EQ(app.Reports(), "right \"\"");

    app.Ask("365 × 24 =", "8760");
    for (const char* key : {"8", ".", "7", "6", "0"}) app.Type(key);
    app.Type(Key::Enter);
    EXPECT_EQ(app.Reports(), "right \"\"") << "a point may set thousands apart";
}

TEST(Calculator, RealKeysAreForTheDialogThatLiesAboveIt) {
    CalculatorApp app;
    app.Find("question_screens")->SetParent(*app.Find("navigation.world"));  // below the overlays, as in a mission
    app.Ask("58 + 27 =", "85");
    app.Type("8");
    app.bus->Publish(ScreenStackSignals::cmd_LoadScreen, Make<GenericModalModel>()->AsRoute("test"));
    app.Step(60);
    app.Type(Key::Enter);
    EXPECT_EQ(app.Reports(), "");
    app.bus->Publish(ScreenStackSignals::cmd_Back);
    app.Step(60);
    app.Type("5");
    app.Type(Key::Enter);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(Calculator, FractionsStandOnBothSidesOfTheSign) {
    const std::pair<const char*, const char*> cases[] = {{"1/2 + 1/4 =", "1/2 |+| 1/4 "},
                                                         {"3 4/5 − 1 1/5 =", "3 4/5 |−| 1 1/5 "},
                                                         {"1/2·1/4=", "1/2|·|1/4"},
                                                         {"6/8 =", "6/8 ||"},
                                                         {"Vereenvoudig: 4/8 =", "Vereenvoudig: 4/8 ||"}};
    for (const auto& [question, parts] : cases) {
        const auto sum = App::Mission::CalculatorSum::Parse(question);
        EXPECT_EQ(sum.left + "|" + sum.sign + "|" + sum.right, parts);
    }
}

TEST(Calculator, OnlyMixedNumbersAreStacked) {
    const std::pair<const char*, const char*> cases[] = {
        {" 2 1/3 ", "2|1|3"}, {"2\u00A01/3", "2|1|3"}, {" 1/2", "1/2||"}, {"2 1", "2 1||"}, {"", "||"}};
    for (const auto& [text, parts] : cases) {
        const auto number = App::Mission::DivisionSubPartModel::Parse(text);
        EXPECT_EQ(number.whole + "|" + number.top_div + "|" + number.bottom_div, parts);
    }
}

}  // namespace
}  // namespace Kelmo
