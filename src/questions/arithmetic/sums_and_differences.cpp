#include "questions/arithmetic/grid_builders.h"
#include "questions/arithmetic/grid_helper.h"

#include <numeric>

namespace Kelmo::App::Mission {

using namespace GridHelper;

namespace {

// The numbers one below the other, then the carries, then the result. They are worked from the ones to the left.
class StackedNumbers {
public:
    StackedNumbers(const Ref<MathGridQTDataModel>& question, OperationType operation, std::int64_t result)
        : draft(question, operation), question(*question), operation(operation), result(result) {}

    Ref<GridModel> LayOut(int places) {
        const int count = static_cast<int>(question.numbers.size());
        const int answerRow = count + (question.with_carry ? 2 : 1);
        draft.SetSize(places + 1, answerRow + 1);
        draft.grid->horizontalLines = {answerRow};
        for (int row = 2; row <= count; ++row) draft.PutText({0, row}, OperatorToString(operation));
        for (int place = 0; place < places; ++place) PutColumn(place, answerRow);
        return draft.grid;
    }

private:
    void PutColumn(int place, int answerRow) {
        const int x = draft.ColumnOf(place);
        const Color color = draft.ColorOf(place);
        draft.PutLabel({x, 0}, place);
        const int total = PutDigits(place);
        // A step asks for a digit of the result, and for the carry that it sends on.
        if (question.with_carry && place > 0) Guide(place - 1, draft.PutCarry({x, answerRow - 1}, carry, color));
        const int lacking = std::max(carry - total, 0);
        carry = operation == OperationType::Addition ? (total + carry) / 10 % 10 : (lacking + 9) / 10;

        const int digit = GetNthDigit(result, place);
        Guide(place, digit < 0 ? draft.PutLeadingZero({x, answerRow}) : draft.PutAnswer({x, answerRow}, digit, color));
    }

    // Returns what they come to, which in a subtraction may be less than nothing.
    int PutDigits(int place) {
        int total = 0, row = 0;
        for (const int number : question.numbers) {
            ++row;
            const int digit = GetNthDigit(number, place);
            if (digit < 0) continue;
            draft.PutGiven({draft.ColumnOf(place), row}, digit, draft.ColorOf(place));
            total += operation == OperationType::Subtraction && row > 1 ? -digit : digit;
        }
        return total;
    }

    void Guide(int step, const Ref<CellModel>& cell) {
        if (question.guided) draft.AddToStep(step, cell);
    }

    GridDraft draft;
    const MathGridQTDataModel& question;
    const OperationType operation;
    const std::int64_t result;
    int carry = 0;  // into the next column; in a subtraction, what has been borrowed from it
};

}  // namespace

std::int64_t GridSumCreator::CalculateAnswer(const std::vector<int>& numbers) const {
    return std::accumulate(numbers.begin(), numbers.end(), std::int64_t{0});
}

Ref<GridModel> GridSumCreator::CreateGrid(const Ref<MathGridQTDataModel>& question) const {
    if (!HasOperands(*question)) return nullptr;
    const std::int64_t total = CalculateAnswer(question->numbers);
    return StackedNumbers(question, OperationType::Addition, total).LayOut(DigitCount(total));
}

std::int64_t GridSubtractionCreator::CalculateAnswer(const std::vector<int>& numbers) const {
    if (numbers.empty()) return 0;
    const auto difference = std::accumulate(numbers.begin() + 1, numbers.end(), std::int64_t{numbers[0]}, std::minus());
    if (difference < 0) Complain("Answer of subtraction calculation is negative and it is not allowed to be negative.");
    return difference;
}

Ref<GridModel> GridSubtractionCreator::CreateGrid(const Ref<MathGridQTDataModel>& question) const {
    if (!HasOperands(*question)) return nullptr;
    const std::int64_t difference = CalculateAnswer(question->numbers);
    if (difference < 0) return nullptr;
    return StackedNumbers(question, OperationType::Subtraction, difference).LayOut(DigitCount(question->numbers[0]));
}

}  // namespace Kelmo::App::Mission
