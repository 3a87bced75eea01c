// Each operation, laid out the way schools teach it.
//
//         H Z E        2 3 • 4 5        H Z E       H Z E
//         3 5 8        ---------        6 5 9 : 4 = 1 6 4
//     +     6 7          T H Z E        4
//         1 1              9 2          2 5           R 3
//     ---------        +   1 1 5        2 4
//         4 2 5          1 0 0            1 9
//                      ---------          1 6
//                        1 0 3 5            3
#pragma once

#include "questions/arithmetic/grid_model.h"

namespace Kelmo::App::Mission {

class IGridBuilder {
public:
    virtual ~IGridBuilder() = default;

    // Null, and a line in the log, for numbers that cannot be worked out in columns.
    virtual Ref<GridModel> CreateGrid(const Ref<MathGridQTDataModel>&) const = 0;
    virtual std::int64_t CalculateAnswer(const std::vector<int>& numbers) const = 0;

protected:
    static bool HasOperands(const MathGridQTDataModel&);  // two or more, and none below zero
    static void Complain(std::string_view);
};

class GridSumCreator : public IGridBuilder {
public:
    Ref<GridModel> CreateGrid(const Ref<MathGridQTDataModel>&) const override;
    std::int64_t CalculateAnswer(const std::vector<int>& numbers) const override;
};

class GridSubtractionCreator : public IGridBuilder {
public:
    Ref<GridModel> CreateGrid(const Ref<MathGridQTDataModel>&) const override;
    std::int64_t CalculateAnswer(const std::vector<int>& numbers) const override;
};

class GridMultiplicationCreator : public IGridBuilder {
public:
    Ref<GridModel> CreateGrid(const Ref<MathGridQTDataModel>&) const override;
    std::int64_t CalculateAnswer(const std::vector<int>& numbers) const override;
};

class GridDivisionCreator : public IGridBuilder {
public:
    Ref<GridModel> CreateGrid(const Ref<MathGridQTDataModel>&) const override;
    std::int64_t CalculateAnswer(const std::vector<int>& numbers) const override;
};

const IGridBuilder& GridBuilderFor(std::string_view math_operation);  // that of sums, for a sign that it does not know

}  // namespace Kelmo::App::Mission
