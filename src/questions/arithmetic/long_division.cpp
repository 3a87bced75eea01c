/*
 * Lays out a written division. CreateGrid refuses unfit numbers, then LayOut works through the
 * digits of the dividend from the left and writes the rows below it, before the expression, the
 * quotient and the remainder go in. The rows come first and so get the lowest ids, and their
 * number fixes the height of the grid. nextRow carries the next free row from one call to the
 * next.
 */
#include "questions/arithmetic/grid_builders.h"
#include "questions/arithmetic/grid_helper.h"

namespace Kelmo::App::Mission {

using namespace GridHelper;

namespace {

// Below the dividend, in turns: what is taken away, and what is left with the next digit brought down. Each digit of
// the quotient is a guided step together with its rows.
class LongDivision {
public:
    explicit LongDivision(const Ref<MathGridQTDataModel>& question)
        : draft(question, OperationType::Subtraction),
          dividend(question->numbers[0]),
          divisor(question->numbers[1]),
          digits(std::to_string(dividend)),
          length(DigitCount(dividend)) {}

    Ref<GridModel> LayOut() {
        if (!IsInTimesTable()) GetAllSteps();
        const int width = PutQuotient(PutExpression());
        // ColumnOf counts from the right edge, so the width must be known before the remainder is
        // put.
        draft.grid->columnCount = std::max(width, GridDraft::fewestColumns);
        draft.grid->rowCount = nextRow;
        if (dividend % divisor > 0) PutRemainder(dividend % divisor);
        return draft.grid;
    }

private:
    static constexpr int expressionRow = 1, remainderRow = 3;

    bool IsInTimesTable() const {
        // 24:3 passes, since 3 > 2 keeps the quotient to one digit. 84:4 does not, as 4 is below
        // 8.
        return divisor < 10 && length == 2 && dividend % divisor == 0 && divisor > dividend / 10;
    }

    int DigitAt(int x) const { return digits[x] - '0'; }

    void GetAllSteps() {
        int x = 0;  // of the last digit that has been used
        // Takes as many digits as the divisor needs: for 1234:12 first 1, then 12. A dividend
        // below the divisor is used up whole.
        std::int64_t partial = DigitAt(x);
        while (partial < divisor && x + 1 < length) partial = partial * 10 + DigitAt(++x);

        for (int step = 0;; ++step) {
            const std::int64_t left = partial % divisor;
            AddToCells(std::to_string(partial - left), x, step);
            const std::string_view toCome = std::string_view(digits).substr(x + 1);
            // A single last 0 is not brought down: 1200:12 stops before it, and the quotient's
            // last 0 is a step on its own.
            if (left == 0 && (toCome.empty() || toCome == "0")) return;
            if (toCome.empty()) return AddToCells(std::to_string(left), x, step + 1);
            partial = left * 10 + DigitAt(++x);
            // The digit brought down opens the next step. After 12 in 1234:12 nothing is left, so
            // the row is 03.
            AddToCells(std::to_string(left) + digits[x], x, step + 1);
        }
    }

    // A new row, which ends in that column.
    void AddToCells(const std::string& row, int lastColumn, int step) {
        int x = lastColumn + 1 - static_cast<int>(row.size());
        for (const char digit : row) {
            draft.AddToStep(step, draft.PutAnswer({x, nextRow}, digit - '0', draft.ColorOf(length - 1 - x)));
            ++x;
        }
        ++nextRow;
    }

    // These two return the column that follows.
    int PutExpression() {
        int x = 0;
        for (; x < length; ++x) {
            const int place = length - 1 - x;
            draft.PutLabel({x, 0}, place);
            draft.PutText({x, expressionRow}, {digits[x]}, draft.ColorOf(place));
        }
        for (const char sign : OperatorToString(OperationType::Division) + std::to_string(divisor) + "=")
            draft.PutText({x++, expressionRow}, {sign});
        return x;
    }

    int PutQuotient(int x) {
        const int quotient = dividend / divisor, count = DigitCount(quotient);
        for (int step = 0; step < count; ++step, ++x) {
            const int place = count - 1 - step, digit = GetNthDigit(quotient, place);
            draft.PutLabel({x, 0}, place);
            draft.AddToStep(step, draft.PutAnswer({x, expressionRow}, digit, draft.ColorOf(place)));
        }
        return x;
    }

    void PutRemainder(int remainder) {
        const int count = DigitCount(remainder);
        for (int place = 0; place < count; ++place) {
            const CellPosition at{draft.ColumnOf(place), remainderRow};
            const Ref<CellModel> cell = draft.PutAnswer(at, GetNthDigit(remainder, place), draft.ColorOf(count - 1));
            // With a remainder, GetAllSteps has ended on a step for what is left, and this is the
            // last one.
            draft.grid->guidedCellIds.back().push_back(cell);
        }
        draft.PutText({draft.ColumnOf(count), remainderRow}, "R");
    }

    GridDraft draft;
    // Initialised in the order declared here, so dividend must stay above digits and length.
    const int dividend, divisor;
    const std::string digits;  // of the dividend
    const int length;
    int nextRow = expressionRow + 1;
};

}  // namespace

std::int64_t GridDivisionCreator::CalculateAnswer(const std::vector<int>& numbers) const {
    if (numbers.empty()) return 0;
    // Without a divisor, or with 0, the first number itself is the answer. 1LL widens the
    // division, as the lowest int divided by -1 does not fit in an int.
    const std::int64_t quotient = numbers.size() < 2 || numbers[1] == 0 ? numbers[0] : 1LL * numbers[0] / numbers[1];
    if (quotient < 0) Complain("Answer of division calculation is negative and it is not allowed to be negative.");
    return quotient;
}

Ref<GridModel> GridDivisionCreator::CreateGrid(const Ref<MathGridQTDataModel>& question) const {
    if (!HasOperands(*question)) return nullptr;
    if (question->numbers[1] != 0) return LongDivision(question).LayOut();
    Complain("Cannot create a grid divided by 0");
    return nullptr;
}

}  // namespace Kelmo::App::Mission
