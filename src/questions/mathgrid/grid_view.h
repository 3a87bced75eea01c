// Shows a sum on squared paper. Its fields come up column by column, each with a higher tone.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "engine/sound/audio_clips.h"
#include "questions/mathgrid/cell.h"

namespace Kelmo::App::Mission {

// Thin lines between the squares.
class SquaredPaper : public Graphic {
    DESCRIBED
public:
    int columns = 0, rows = 0;

private:
    Paint Build(Mesh&, float scale) override;
};

class GridView : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<GridModel>&);
    const Ref<GridModel>& ActiveModel() const { return activeModel; }

    Ref<Cell> Find(int id) const;  // null when it is not on the grid
    const std::vector<Ref<Cell>>& InputCells() const { return inputs; }  // answers and carries, row by row

private:
    void ClearGrid();
    void SetGrid(int width, int height);
    void SpawnCell(Cell&, CellPosition);
    void DrawLines();
    void AnimateGrid();
    bool AnimateColumn(int x, float delay);  // whether anything comes up in it

    Ref<ListBuilder> gridRows, gridLines;
    Ref<SquaredPaper> paper;
    Ref<AudioClip> soundColumnAppears;

    Ref<GridModel> activeModel;
    std::vector<Ref<Cell>> inputs;
    std::map<int, Ref<Cell>> cells;                             // by id
    std::map<CellPosition, Ref<Cell>> cellsPositionDictionary;  // those that come up
    Ref<Sequence> appearing;
};

}  // namespace Kelmo::App::Mission
