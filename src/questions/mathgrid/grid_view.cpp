#include "questions/mathgrid/grid_view.h"
#include "core/audio/audio_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "questions/mathgrid/math_grid_signals.h"
#include "questions/numpad/numpad.h"

namespace Kelmo::App::Mission {

DESCRIBE(SquaredPaper, extends<Graphic>())
DESCRIBE(GridView, property<&T::gridRows, &T::gridLines, &T::paper, &T::soundColumnAppears>())

Paint SquaredPaper::Build(Mesh& mesh, float) {
    constexpr Vec2 halfWidth{1.5f, 1.5f};
    const auto addLine = [&](Vec2 from, Vec2 to) {
        AddRectangle(mesh, {node->rect.PointAt(from) - halfWidth, node->rect.PointAt(to) + halfWidth}, {}, color);
    };
    for (float x = 1; x < columns; ++x) addLine({x / columns, 0}, {x / columns, 1});
    for (float y = 1; y < rows; ++y) addLine({0, y / rows}, {1, y / rows});
    return {};
}

void GridView::ApplyModel(const Ref<GridModel>& model) {
    ClearGrid();
    activeModel = model;
    SetGrid(model->columnCount, model->rowCount);
    DrawLines();
    AnimateGrid();
    bus->Publish(SignalsMathGridQT::cmd_Grid_Ready);
}

Ref<Cell> GridView::Find(int id) const { return GetValueOrDefault(cells, id); }

void GridView::ClearGrid() {
    SafeKill(appearing);
    inputs.clear();
    cells.clear();
    cellsPositionDictionary.clear();
}

void GridView::SetGrid(int width, int height) {
    paper->columns = width;
    paper->rows = height;
    gridRows->Ensure(height);
    for (int y = 0; y < height; ++y) {
        const Ref<ListBuilder> row = gridRows->Resolve<ListBuilder>(y);
        row->Ensure(width);
        for (int x = 0; x < width; ++x) SpawnCell(*row->Resolve<Cell>(x), {x, y});
    }
}

void GridView::SpawnCell(Cell& cell, CellPosition at) {
    cell.ApplyModel(GetValueOrDefault(activeModel->cells, at), activeModel->dataModel->prefill_all);
    const CellModel& model = cell.ActiveModel();
    if (model.id != CellModel::noId && model.cellType != CellType::Inactive) cells[model.id] = cell;
    if (model.IsInput()) inputs.push_back(cell);
    if (model.cellType == CellType::Empty || cell.IsCarry()) cellsPositionDictionary[at] = cell;
}

void GridView::DrawLines() {
    gridLines->Ensure(activeModel->horizontalLines.size());
    std::size_t line = 0;
    for (const int row : activeModel->horizontalLines) {
        const float height = 1 - static_cast<float>(row) / static_cast<float>(activeModel->rowCount);
        gridLines->Resolve<Picture>(line++)->node->anchors = {{0, height}, {1, height}};
    }
}

void GridView::AnimateGrid() {
    constexpr float columnDelay = 0.08f, livesDelay = 0.2f;
    float delay = 0, pitch = 1;
    appearing = Animate(EndsWhen::SwitchedOff);
    for (int x = 0; x < activeModel->columnCount; ++x) {
        if (!AnimateColumn(x, delay)) continue;
        const AudioEvent tone{.clip = soundColumnAppears, .pitchFactor = pitch += 0.1f};
        appearing->Insert(delay, [this, tone] { bus->Publish(AudioSignals::cmd_Sfx_AudioEvent_Play, tone); });
        delay += columnDelay;
    }
    appearing->Insert(delay + livesDelay, [this] { bus->Publish(NumpadManager::cmd_Numpad_Animate_Lives); });
}

bool GridView::AnimateColumn(int x, float delay) {
    const auto first = cellsPositionDictionary.lower_bound({x, 0});
    const auto end = cellsPositionDictionary.lower_bound({x + 1, 0});
    const Cell::State state = activeModel->dataModel->guided ? Cell::State::Locked : Cell::State::Normal;
    for (const auto& [at, cell] : std::ranges::subrange(first, end)) cell->Appear(state, delay);
    return first != end;
}

}  // namespace Kelmo::App::Mission
