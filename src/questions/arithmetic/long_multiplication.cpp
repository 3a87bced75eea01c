/*
 * Lays out a written multiplication of the first two numbers. CreateGrid refuses unfit numbers,
 * then LayOut writes the expression and goes through the columns from the ones to the left. In
 * each column PutPartialProducts writes the digits and returns their total, from which PutSum
 * works out the carry for the next column. That carry lives in a member, so no column may be
 * skipped or taken out of order.
 */
#include "questions/arithmetic/grid_builders.h"
#include "questions/arithmetic/grid_helper.h"

#include <numeric>

namespace Kelmo::App::Mission {

using namespace GridHelper;

namespace {

// A row for each digit of the multiplier, the highest first, and their sum. A single digit needs only the result.
class LongMultiplication {
public:
    explicit LongMultiplication(const Ref<MathGridQTDataModel>& question)
        : draft(question, OperationType::Addition),
          multiplicand(question->numbers[0]),
          multiplier(question->numbers[1]),
          partialRows(multiplier < 10 ? 0 : DigitCount(multiplier)),
          hasCarries(question->with_carry && partialRows > 0),
          answerRow(firstPartialRow + partialRows + hasCarries) {
        // 23•45 has six rows: the expression, the labels, two products, the carries and the
        // result.
        draft.SetSize(DigitCount(multiplicand) + DigitCount(multiplier) + 2,
                      DigitCount(multiplier) + 3 + question->with_carry);
    }

    Ref<GridModel> LayOut() {
        draft.grid->horizontalLines = {headerRow};
        if (partialRows > 0) draft.grid->horizontalLines.push_back(answerRow);
        // One step per product, then one for carries and result, which is there even when
        // prefilled answers leave it empty.
        draft.grid->guidedCellIds.resize(partialRows + 1);
        for (int row = 1; row < partialRows; ++row)
            draft.PutText({0, firstPartialRow + row}, OperatorToString(OperationType::Addition));
        PutExpression();
        // The argument is worked out first, so the products of a column get lower ids than its
        // sum. Column 0 is kept for the signs.
        for (int place = 0; draft.ColumnOf(place) > 0; ++place) PutSum(place, PutPartialProducts(place));
        return draft.grid;
    }

private:
    static constexpr int headerRow = 1, firstPartialRow = 2;

    void PutExpression() {
        int x = draft.ColumnOf(DigitCount(multiplicand) + DigitCount(multiplier));
        for (const char digit : std::to_string(multiplicand)) draft.PutText({x++, 0}, {digit});
        draft.PutText({x++, 0}, OperatorToString(OperationType::Multiplication));
        for (const char digit : std::to_string(multiplier)) draft.PutText({x++, 0}, {digit});
    }

    // Returns the total of the column. The zeros that only shift a product are not written.
    int PutPartialProducts(int place) {
        int total = 0;
        for (int row = 0; row < partialRows; ++row) {
            const int shift = partialRows - 1 - row;
            const std::int64_t product = multiplicand * GetNthDigit(multiplier, shift);
            // A product of 0 is written as one 0 under the ones, without a shift. In 12•405 the 48
            // moves two places to the left.
            const int ownPlace = product == 0 ? place : place - shift;
            const int digit = GetNthDigit(product, ownPlace);
            if (ownPlace < 0 || digit < 0) continue;
            const CellPosition at{draft.ColumnOf(place), firstPartialRow + row};
            draft.AddToStep(row, draft.PutAnswer(at, digit, draft.ColorOf(place)));
            total += digit;
        }
        return total;
    }

    void PutSum(int place, int total) {
        const int x = draft.ColumnOf(place), digit = GetNthDigit(multiplicand * multiplier, place);
        if (digit < 0) {
            draft.PutLeadingZero({x, answerRow});
            return;
        }
        draft.PutLabel({x, headerRow}, place);
        if (hasCarries && place > 0) {
            const Ref<CellModel> cell = draft.PutCarry({x, answerRow - 1}, carry, draft.ColorOf(place));
            if (draft.Shows(carry)) draft.AddToStep(partialRows, cell);
        }
        // An int has at most ten digits, so a column comes to at most 90 + 9 and the carry stays
        // one digit. For 23•45 the hundreds, 9 + 1, carry 1.
        carry = (total + carry) / 10 % 10;
        const Ref<CellModel> answer = draft.PutAnswer({x, answerRow}, digit, draft.ColorOf(place));
        if (answer->cellType == CellType::Empty)
            draft.AddToStep(partialRows, answer);
        else
            answer->locked = false;  // no step would unlock it
    }

    GridDraft draft;
    // partialRows is made from multiplier, and answerRow from partialRows and hasCarries, so these
    // fields must keep their order.
    const std::int64_t multiplicand, multiplier;
    const int partialRows;
    const bool hasCarries;
    const int answerRow;
    int carry = 0;
};

}  // namespace

std::int64_t GridMultiplicationCreator::CalculateAnswer(const std::vector<int>& numbers) const {
    // Starts from a 64-bit 1 so that the product is not cut to an int; an empty list gives 1.
    return std::accumulate(numbers.begin(), numbers.end(), std::int64_t{1}, std::multiplies());
}

Ref<GridModel> GridMultiplicationCreator::CreateGrid(const Ref<MathGridQTDataModel>& question) const {
    if (!HasOperands(*question)) return nullptr;
    if (question->numbers[0] != 0) return LongMultiplication(question).LayOut();
    Complain("Cannot create a grid multiplied by 0");
    return nullptr;
}

}  // namespace Kelmo::App::Mission
