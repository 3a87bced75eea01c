/*
 * Builds grids for all four operations and checks them in two ways: small known sums are written
 * out as text and compared whole, and random pairs are checked by arithmetic on the digits to fill
 * in. GridOf makes each grid, Written and Steps turn it into text, and Asked turns part of a row
 * into a number for the Expect helpers. An empty square counts as 0 there, so a shifted row keeps
 * its place value.
 */
#include "engine/objects/random.h"
#include "questions/arithmetic/grid_builders.h"

#include <gtest/gtest.h>

#include <set>

namespace Kelmo::App::Mission {
namespace {

Ref<GridModel> GridOf(const std::string& sign, std::vector<int> numbers, bool guided = false, bool carries = true) {
    const auto question = Make<MathGridQTDataModel>();
    question->numbers = std::move(numbers);
    question->guided = guided;
    question->with_carry = carries;
    question->toprow = {"T", "H", "Z", "E"};
    return GridBuilderFor(sign).CreateGrid(question);
}

// Rows end with | or, above a line, with =.
std::string Written(const GridModel& grid) {
    std::string text;
    for (int y = 0; y < grid.rowCount; ++y) {
        if (y > 0) text += std::ranges::count(grid.horizontalLines, y) ? " = " : " | ";
        for (int x = 0; x < grid.columnCount; ++x) {
            const auto cell = grid.cells.find({x, y});
            text += cell == grid.cells.end() || cell->second->value.empty() ? "." : cell->second->value;
        }
    }
    return text;
}

// The number that the cells to fill in spell in a part of a row; an empty square counts as 0.
std::int64_t Asked(const GridModel& grid, int y, int from, int to) {
    std::int64_t number = 0;
    for (int x = from; x < to; ++x) {
        const auto cell = grid.cells.find({x, y});
        // Given digits, signs and labels are no input and count as 0, so the row 24:3=8 reads as
        // 8.
        number = number * 10 + (cell != grid.cells.end() && cell->second->IsInput() ? stoi(cell->second->value) : 0);
    }
    return number;
}

std::string Steps(const GridModel& grid) {
    std::string text;
    for (const GridModel::Step& step : grid.guidedCellIds) {
        text += "(";
        for (const Ref<CellModel>& cell : step) text += FormatText(cell == step[0] ? "{0}" : " {0}", cell->id);
        text += ")";
    }
    return text;
}

TEST(Arithmetic, IsWrittenAsInSchool) {
    const std::tuple<const char*, std::vector<int>, const char*> cases[] = {
        {"+", {358, 67}, "...HZE | ...358 | +...67 | ...11. = ...425"},
        {"?", {0, 0}, ".....E | .....0 | +....0 | ...... = .....0"},
        {"-", {100, 1}, "...HZE | ...100 | -....1 | ...11. = ....99"},
        {"-", {100000, 99999}, "...THZE | .100000 | -.99999 | .11111. = ......1"},
        {"*", {23, 45}, "..23•45 = ...THZE | ....92. | +...115 | ...100. = ...1035"},
        {"*", {12, 405}, "..12•405 = ....THZE | ....48.. | +......0 | +.....60 | ....000. = ....4860"},
        {"*", {23, 4}, "..23•4 = ....ZE | ....92 | ...... | ......"},
        {"/", {24, 3}, "ZE...E | 24:3=8"},
        {"/", {25, 4}, "ZE...E | 25:4=6 | 24.... | .1..R1"},
        {"/", {84, 4}, "ZE...ZE | 84:4=21 | 8...... | 04..... | .4....."},
        {"/", {1200, 12}, "THZE....HZE | 1200:12=100 | 12......... | .00........ | ..0........"},
        {"/", {1234, 12}, "THZE....HZE | 1234:12=102 | 12......... | .03.....R10 | ..0........ | ..34....... | "
                          "..24....... | ..10......."},
    };
    for (const auto& [sign, numbers, written] : cases) EXPECT_EQ(Written(*GridOf(sign, numbers)), written);
}

TEST(Arithmetic, GuidesThroughOneDigitAndWhatBelongsToIt) {
    EXPECT_EQ(Steps(*GridOf("+", {358, 67}, true)), "(2 5)(6 8)(9)");
    EXPECT_EQ(Steps(*GridOf("+", {358, 67}, true, false)), "(2)(5)(7)");
    EXPECT_EQ(Steps(*GridOf("+", {358, 67})), "");
    // 23•45 also makes cells 4 and 8, for carries of zero. They use up an id but stand in no step
    // and not on the grid.
    EXPECT_EQ(Steps(*GridOf("*", {23, 45}, true)), "(2 6)(0 3 7)(1 5 9 10 11)");
    // 85:4 leaves 1, so the last step holds no digit of the quotient, only the 1 in the last row
    // and the 1 after the R.
    EXPECT_EQ(Steps(*GridOf("/", {85, 4}, true)), "(0 5)(1 2 3 6)(4 7)");
    EXPECT_EQ(Written(*GridOf("+", {318, 67}, true)), "...HZE | ...318 | +...67 | ....1. = ...385");
}

TEST(Arithmetic, RefusesWhatHasNoResultInColumns) {
    const std::pair<const char*, std::vector<int>> cases[] = {
        {"+", {}}, {"+", {4, -1}}, {"-", {3, 4}}, {"*", {0, 7}}, {"*", {7}}, {"/", {7, 0}}};
    // A refused grid is a null Ref. Zero is refused as the first factor and as the divisor.
    for (const auto& [sign, numbers] : cases) EXPECT_FALSE(GridOf(sign, numbers)) << sign;
}

int NumberRichInZeros() {
    int number = 0;
    // Taking 3 off and stopping at 0 turns the draws 0 to 3 into 0, and 4 to 12 into 1 to 9.
    // Leading zeros vanish, so the number may be short or 0.
    for (int left = Random::Below(7); left >= 0; --left) number = number * 10 + std::max(Random::Below(13) - 3, 0);
    return number;
}

void ExpectEachCellInsideAndInOneStep(const GridModel& grid) {
    std::multiset<int> guided;
    for (const GridModel::Step& step : grid.guidedCellIds)
        for (const Ref<CellModel>& cell : step) guided.insert(cell->id);
    for (const auto& [at, cell] : grid.cells) {
        EXPECT_TRUE(at.x >= 0 && at.x < grid.columnCount && at.y < grid.rowCount);
        // NextCell locks these cells in a guided grid, so one without a step would never be
        // unlocked.
        EXPECT_TRUE(!cell->IsInput() || guided.count(cell->id) == 1);
    }
}

void ExpectProduct(const GridModel& grid, std::int64_t a, std::int64_t b) {
    const auto row = [&](int y) { return Asked(grid, y, 0, grid.columnCount); };
    // A single digit in b means no partial products: the result stands in row 2 and the rows after
    // it are empty.
    EXPECT_EQ(row(b < 10 ? 2 : grid.rowCount - 1), a * b);
    if (b < 10) return;
    std::int64_t partials = 0;
    // The last two rows are the carries and the result. For 23•45 the rows before them read 920
    // and 115, which add up to 1035.
    for (int y = 2; y < grid.rowCount - 2; ++y) partials += row(y);
    EXPECT_EQ(partials, a * b);
}

void ExpectQuotient(const GridModel& grid, int a, int b) {
    const int dividendEnd = static_cast<int>(std::to_string(a).size());
    const int end = static_cast<int>(FormatText("{0}:{1}={2}", a, b, a / b).size());
    EXPECT_EQ(Asked(grid, 1, 0, end), a / b);
    EXPECT_EQ(Asked(grid, 3, dividendEnd, grid.columnCount), a % b);
    std::int64_t takenAway = 0;
    // Rows 2, 4 and 6 hold what is taken away. For 1234:12 they read 1200, 0 and 24, which is 1234
    // less the remainder 10.
    for (int y = 2; y < grid.rowCount; y += 2) takenAway += Asked(grid, y, 0, dividendEnd);
    EXPECT_EQ(takenAway, grid.rowCount > 2 ? a - a % b : 0);
}

// A carry is right when, in its column, the digits and the result agree with it.
void ExpectSum(const GridModel& grid, int a, int b, int sign) {
    std::int64_t result = Asked(grid, 4, 0, grid.columnCount), carries = Asked(grid, 3, 0, grid.columnCount);
    EXPECT_EQ(result, a + sign * b);
    // The 20 keeps the left side from going negative: 0 - (9 + 1) would be -10. For 358 + 67 the
    // tens give 5 + 6 + 1 = 12, which agrees with the 2 in 425.
    for (; result > 0; result /= 10, carries /= 10, a /= 10, b /= 10)
        EXPECT_EQ((20 + a % 10 + sign * (b % 10 + carries % 10)) % 10, result % 10);
}

TEST(Arithmetic, TheCellsSpellTheTrueResultOfAnySum) {
    Random::Seed(1);
    for (int i = 0; i < 2000 && !HasFailure(); ++i) {
        const int a = NumberRichInZeros(), b = NumberRichInZeros(), most = std::max(a, b), least = std::min(a, b);
        SCOPED_TRACE(FormatText("{0} and {1}", a, b));
        const auto grid = [](const char* sign, int first, int second) {
            const Ref<GridModel> made = GridOf(sign, {first, second}, true);
            ExpectEachCellInsideAndInOneStep(*made);
            return made;
        };
        ExpectSum(*grid("+", a, b), a, b, 1);
        ExpectSum(*grid("-", most, least), most, least, -1);
        if (a > 0) ExpectProduct(*grid("*", a, b), a, b);
        if (b > 0) ExpectQuotient(*grid("/", a, b), a, b);
    }
}

}  // namespace
}  // namespace Kelmo::App::Mission
