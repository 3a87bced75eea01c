/*
 * Turns digits, carries and labels into cells for the builders. A builder makes a GridDraft, which
 * creates the grid and ties the question to it, then settles the size, puts cells by their place,
 * and files those to fill in under guided steps. The width has to be set before ColumnOf is used,
 * as places are counted from the right edge.
 */
#include "questions/arithmetic/grid_helper.h"

namespace Kelmo::App::Mission {

int GridHelper::DigitCount(std::int64_t number) { return static_cast<int>(std::to_string(number).size()); }

// For 405 the indexes 0, 1 and 2 give 5, 0 and 4, and 3 gives -1, by which callers see that the
// number has ended. The number must not be negative, or its sign could come back as a digit.
int GridHelper::GetNthDigit(std::int64_t number, int index) {
    if (index < 0) return 0;
    const std::string digits = std::to_string(number);
    return index < std::ssize(digits) ? digits.rbegin()[index] - '0' : -1;
}

Color GridHelper::GetColumnColor(int columnWidth, int columnIndex, const std::vector<Color>& colors) {
    // The colours start again when they run out: with three of them, place 3 gets the first.
    const int place = columnWidth - columnIndex - 1;
    return place < 0 || colors.empty() ? CellModel::black : colors[place % colors.size()];
}

std::string GridHelper::OperatorToString(OperationType operation) {
    switch (operation) {
        case OperationType::Addition: return "+";
        case OperationType::Subtraction: return "-";
        case OperationType::Multiplication: return "•";
        case OperationType::Division: return ":";
    }
    return {};
}

std::string GridHelper::EmptyToZero(const std::string& text) {
    return text.find_first_not_of(" \t\r\n") == std::string::npos ? "0" : text;
}

GridDraft::GridDraft(const Ref<MathGridQTDataModel>& question, OperationType operation) {
    grid->dataModel = question;
    grid->operationType = operation;
}

void GridDraft::SetSize(int columns, int rows) {
    grid->rowCount = rows;
    // 23•45 asks for 6 columns and 6 rows, and gets 7 columns.
    grid->columnCount = std::max({columns, fewestColumns, rows + 1});
}

Color GridDraft::ColorOf(int place) const {
    return GridHelper::GetColumnColor(place + 1, 0, grid->dataModel->defaultColumnColorsPattern);
}

void GridDraft::PutLabel(CellPosition at, int place) {
    const std::vector<std::string>& labels = grid->dataModel->toprow;
    if (place < std::ssize(labels)) PutText(at, labels.rbegin()[place], ColorOf(place));
}

void GridDraft::PutText(CellPosition at, std::string text, Color color) {
    // Keeps noId and leaves nextId alone, so labels and signs do not shift the ids.
    grid->cells[at] = Make<CellModel>(CellModel{.cellType = CellType::Passive, .value = std::move(text),
                                                .fontColor = color});
}

void GridDraft::PutGiven(CellPosition at, int digit, Color color) {
    grid->cells[at] = NextCell(CellType::Passive, std::to_string(digit), color);
}

Ref<CellModel> GridDraft::PutAnswer(CellPosition at, int digit, Color color) {
    const CellType type = grid->dataModel->prefill_all ? CellType::Filled : CellType::Empty;
    return grid->cells[at] = NextCell(type, std::to_string(digit), color);
}

Ref<CellModel> GridDraft::PutLeadingZero(CellPosition at) {
    return grid->cells[at] = NextCell(CellType::Inactive, "", CellModel::black);
}

Ref<CellModel> GridDraft::PutCarry(CellPosition at, int carry, Color color) {
    // Made before the test, so a hidden carry still uses up an id.
    const Ref<CellModel> cell = NextCell(CellType::Carry, std::to_string(carry), color);
    if (Shows(carry)) grid->cells[at] = cell;
    return cell;
}

Ref<CellModel> GridDraft::NextCell(CellType type, std::string value, Color color) {
    const bool isLocked = grid->dataModel->guided && type != CellType::Passive;
    return Make<CellModel>(CellModel{nextId++, type, std::move(value), isLocked, color});
}

void GridDraft::AddToStep(std::size_t step, const Ref<CellModel>& cell) {
    if (grid->guidedCellIds.size() <= step) grid->guidedCellIds.resize(step + 1);
    grid->guidedCellIds[step].push_back(cell);
}

}  // namespace Kelmo::App::Mission
