#include "core/signals/mission_signals.h"
#include "questions/mathgrid/grid_view.h"
#include "questions/mathgrid/math_grid_application.h"
#include "testing/question_app.h"
#include "ui/buttons/contracts.h"

#include <gtest/gtest.h>

namespace Kelmo {
namespace {

using namespace App::Mission;

struct SumApp : QuestionApp {
    using QuestionApp::QuestionApp;

    void ShowSum(const char* sign, std::vector<int> numbers, Json question = Json::object()) {
        question.update({{"question_type", "mathgrid"}, {"math_operation", sign}, {"numbers", numbers}});
        Show(question);
        Step(80);
    }

    Ref<GridView> Paper() { return Find("grid")->Get<GridView>(); }
    int Lives() { return Find("exercise")->Get<MathGridManager>()->Lives(); }

    void Write(int id, const std::string& digit) {
        Tap(*Paper()->Find(id)->node);
        Tap("key_" + digit);
    }

    bool OffersCheck() { return Find("key_check")->Get<IButton>()->Interactable(); }
    bool IsLit(int id) { return Paper()->Find(id)->node->Find("light")->IsActive(); }
    bool IsMarkedWrong(int id) { return Paper()->Find(id)->node->Find("wrong")->IsActive(); }
};

// In 358 + 67, the result has the ids 9, 6 and 2, and the carries 8 and 5.
TEST(MathGrid, AWrongCheckCostsALifeAndCanBeMended) {
    SumApp app;
    app.ShowSum("+", {358, 67});
    app.Write(2, "5");
    app.Tap("key_check");
    EXPECT_EQ(app.Lives(), 3) << "right so far";

    app.Write(6, "1");
    app.Tap("key_check");
    EXPECT_EQ(app.Lives(), 2);
    app.Tap("key_check");
    EXPECT_EQ(app.Lives(), 2) << "the same mistake";
    EXPECT_TRUE(app.IsMarkedWrong(6) && !app.IsMarkedWrong(2) && !app.IsMarkedWrong(9));
    app.Tap("key_2");
    EXPECT_TRUE(app.IsMarkedWrong(6)) << "a check leaves nothing selected";
    app.Write(5, "1");
    app.SavePicture("grid-wrong");
    app.Write(6, "3");
    app.Tap("key_check");
    EXPECT_EQ(app.Lives(), 1) << "another one";

    app.Write(6, "2");
    app.Write(9, "4");
    app.Tap("key_check");
    EXPECT_EQ(app.Reports(), "") << "a carry is missing";
    EXPECT_TRUE(app.IsLit(8) && !app.IsLit(9)) << "and says so";
    app.Tap(*app.Paper()->Find(8)->node);
    app.Type("x");
    app.Type("1");
    app.Type(Key::Enter);
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(MathGrid, ANumberNeedsItsZerosButACarryDoesNot) {
    SumApp app;
    app.ShowSum("+", {50, 50});
    const std::vector<Ref<Cell>> cells = app.Paper()->InputCells();
    const auto lit = [&] {
        std::string text;
        for (const Ref<Cell>& cell : cells)
            if (app.IsLit(cell->ActiveModel().id)) text += (cell->IsCarry() ? " +" : " ") + cell->ActiveModel().value;
        return text;
    };
    app.Tap("key_1");
    EXPECT_EQ(lit(), " +1 +0 1 0 0") << "a digit without a place gives nothing away";

    const auto write = [&](int index, const char* digit) { app.Write(cells[index]->ActiveModel().id, digit); };
    write(2, "1");
    app.Tap("key_check");
    EXPECT_EQ(lit(), " +1 0 0");
    EXPECT_FALSE(app.Sees("grid.zero")) << "more than zeros is missing";
    write(0, "1");
    write(3, "0");
    app.Tap("key_check");
    EXPECT_EQ(lit() + app.Reports(), " 0");
    EXPECT_TRUE(app.Sees("grid.zero"));
    app.SavePicture("grid-zero");
    write(4, "0");
    app.Tap("key_check");
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(MathGrid, TheLastLifeEndsTheQuestion) {
    SumApp app;
    app.ShowSum("+", {50, 50}, {{"attempts", 1}});
    app.Write(2, "7");
    app.Tap("key_check");
    EXPECT_EQ(app.Reports(), "wrong \"\"");
    EXPECT_FALSE(app.OffersCheck());
    app.Step(90);
    for (const Ref<Cell>& cell : app.Paper()->InputCells()) EXPECT_TRUE(cell->CorrectAnswer()) << "the solution";

    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{0, 600});
    app.Step(30);
    EXPECT_LT(app.Find("pad")->Bounds().max.y, app.stage.Root().Bounds().min.y) << "the card takes its place";
    app.ShowSum("+", {358, 67});
    EXPECT_TRUE(app.OffersCheck());
}

// As after the last sum of a level: its page is gone by the time that the card goes.
TEST(MathGrid, EachSumHasItsNumpadWhateverCardStoodBelowTheLastOne) {
    SumApp app;
    app.ShowSum("+", {50, 50});
    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{0, 600});
    app.Step(30);
    app.Show({{"question_type", "open"}, {"layout_v2", true}, {"question", "7 × 8"}, {"answers", Json::array()}});
    app.bus->Publish(MissionSignals::cmd_question_stand_above, Vec2{});
    app.ShowSum("+", {358, 67});
    EXPECT_TRUE(app.CanTap(*app.Find("key_1")));
}

TEST(MathGrid, AGuidedSumUnlocksStepByStep) {
    SumApp app;
    app.ShowSum("+", {358, 67}, {{"guided", true}});
    EXPECT_TRUE(app.Sees("guided_numpad"));
    for (int i = 0; i < 3; ++i) app.Tap("key_check");
    EXPECT_EQ(app.Reports(), "") << "checking while all is locked solves nothing";
    app.Step(60);

    app.Write(6, "2");
    EXPECT_FALSE(app.Paper()->Find(6)->IsFilled());
    app.Write(2, "5");
    app.Write(5, "2");
    EXPECT_EQ(app.Lives(), 2);
    app.Write(5, "1");
    app.Write(2, "9");
    EXPECT_TRUE(app.Paper()->Find(2)->CorrectAnswer()) << "that step is done";
    app.Write(8, "1");
    app.Step(30);
    app.SavePicture("grid-guided");
    app.Write(6, "2");
    app.Write(9, "4");
    EXPECT_EQ(app.Reports(), "right \"\"");
}

TEST(MathGrid, EveryCellCanBeReachedOnEveryDevice) {
    for (const Vec2 canvas : {TestApp::phone, TestApp::phoneOnItsSide, Vec2{3072, 1920}, Vec2{1920, 2560}}) {
        SumApp app(canvas);
        for (const char* sign : {"-", "*", "/"}) {
            app.ShowSum(sign, {6597, 24});
            for (const Ref<Cell>& cell : app.Paper()->InputCells())
                app.Write(cell->ActiveModel().id, cell->ActiveModel().value);
            app.SavePicture(FormatText("grid-{0}-{1}", canvas.x, app.Paper()->ActiveModel()->rowCount));
            app.Tap("key_check");
            EXPECT_EQ(app.Reports(), "right \"\"") << sign;
        }
    }
}

TEST(MathGrid, NumbersThatMakeNoSumDoNotHoldTheChild) {
    SumApp app;
    app.ShowSum("/", {7, 0});
    EXPECT_TRUE(app.Sees("broken_question_screen"));
    EXPECT_FALSE(app.Sees("math_grid_screen"));
    EXPECT_EQ(app.TakeErrors(), "these numbers make no sum in columns\n");
}

TEST(MathGrid, APageCanStartASumAndHaveItChecked) {
    SumApp app;
    app.ShowSum("+", {1, 1});
    ExternalCommunication& page = app.Find("exercise")->Add<ExternalCommunication>();
    app.Step(2);
    page.Init(R"({"numbers": [24, 3], "math_operation": "/", "prefill_all": true})");
    EXPECT_EQ(app.Paper()->ActiveModel()->rowCount, 2);
    page.CheckAnswer();
    EXPECT_EQ(app.Reports(), "right \"\"");
}

}  // namespace
}  // namespace Kelmo
