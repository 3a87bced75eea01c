/*
 * Checks the numbers for the builders of all four operations, logs their refusals, and picks the
 * builder by its sign.
 */
#include "questions/arithmetic/grid_builders.h"
#include "core/smart_logger.h"

namespace Kelmo::App::Mission {

bool IGridBuilder::HasOperands(const MathGridQTDataModel& question) {
    // The size is tested first, since the smallest of an empty list is undefined.
    if (question.numbers.size() >= 2 && std::ranges::min(question.numbers) >= 0) return true;
    Complain("Cannot create a grid without two numbers of 0 or more");
    return false;
}

void IGridBuilder::Complain(std::string_view complaint) {
    SmartLogger::GetLogger<IGridBuilder>().Error("{0}", complaint);
}

const IGridBuilder& GridBuilderFor(std::string_view math_operation) {
    // Made once and without state, so the reference stays good.
    static const GridSumCreator sum;
    static const GridSubtractionCreator subtraction;
    static const GridMultiplicationCreator multiplication;
    static const GridDivisionCreator division;
    if (math_operation == "-") return subtraction;
    if (math_operation == "*") return multiplication;
    if (math_operation == "/") return division;
    return sum;
}

}  // namespace Kelmo::App::Mission
