// What the layouts of all four operations are written with.
#pragma once

#include "questions/arithmetic/grid_model.h"

namespace Kelmo::App::Mission {

namespace GridHelper {

int DigitCount(std::int64_t number);                // 0 has one
int GetNthDigit(std::int64_t number, int index);  // from the ones; -1 beyond the number
Color GetColumnColor(int columnWidth, int columnIndex, const std::vector<Color>&);  // the rightmost gets the first
std::string OperatorToString(OperationType);
std::string EmptyToZero(const std::string& text);

}  // namespace GridHelper

// A grid while it is laid out. Cells get their ids in the order in which they are made.
class GridDraft {
public:
    static constexpr int fewestColumns = 5;

    GridDraft(const Ref<MathGridQTDataModel>&, OperationType);

    void SetSize(int columns, int rows);  // or wider: it is to lie on its side
    int ColumnOf(int place) const { return grid->columnCount - 1 - place; }  // the ones are place 0
    Color ColorOf(int place) const;

    void PutLabel(CellPosition, int place);  // the name of the place, if it has one
    void PutText(CellPosition, std::string, Color = CellModel::black);
    void PutGiven(CellPosition, int digit, Color);
    Ref<CellModel> PutAnswer(CellPosition, int digit, Color);
    Ref<CellModel> PutLeadingZero(CellPosition);  // nobody is asked for it
    Ref<CellModel> PutCarry(CellPosition, int carry, Color);
    bool Shows(int carry) const { return carry != 0 || !grid->dataModel->guided; }

    void AddToStep(std::size_t step, const Ref<CellModel>&);

    const Ref<GridModel> grid = Make<GridModel>();

private:
    Ref<CellModel> NextCell(CellType, std::string value, Color);

    int nextId = 0;
};

}  // namespace Kelmo::App::Mission
