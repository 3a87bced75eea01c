// A written calculation as data: what stands in which square, and what the child has to fill in.
#pragma once

#include "engine/drawing/color.h"
#include "engine/objects/describe.h"

#include <map>

namespace Kelmo::App::Mission {

using namespace Engine;

class MathGridQTDataModel : public Object {
    DESCRIBED
public:
    std::vector<int> numbers;
    std::string math_operation;  // "+", "-", "*" or "/"
    int attempts = 0;
    std::string question_type, audio_url;
    bool with_carry = true;
    bool guided = false;  // cells are unlocked step by step, and carries of zero are left out
    bool prefill_all = false;

    // These two are the app's to fill.
    std::vector<std::string> toprow;                // the names of the places, the ones last
    std::vector<Color> defaultColumnColorsPattern;  // the ones first
};

enum class OperationType { Addition, Subtraction, Multiplication, Division };

enum class CellType {
    Empty,     // to fill in
    Filled,    // the same, but it shows its digit from the start
    Passive,   // a given digit, a sign or a label
    Inactive,  // not shown
    Carry,
};

struct CellModel {
    static constexpr int noId = -1;
    static constexpr Color black{0, 0, 0, 1};

    int id = noId;
    CellType cellType = CellType::Inactive;
    std::string value;  // what is shown, or expected
    bool locked = false;
    Color fontColor = black;

    bool IsAnswer() const { return cellType == CellType::Empty || cellType == CellType::Filled; }
    bool IsInput() const { return IsAnswer() || cellType == CellType::Carry; }
};

struct CellPosition {
    int x, y;  // from the upper left

    friend auto operator<=>(CellPosition, CellPosition) = default;
};

struct GridModel {
    using Step = std::vector<Ref<CellModel>>;  // some of which may not be on the grid

    Ref<MathGridQTDataModel> dataModel;
    int rowCount = 0, columnCount = 0;
    std::map<CellPosition, Ref<CellModel>> cells;
    std::vector<int> horizontalLines;  // the rows that have one above them
    OperationType operationType = OperationType::Addition;
    std::vector<Step> guidedCellIds;
};

}  // namespace Kelmo::App::Mission
