/*
 * Chooses sizes by the kind of screen and writes them into the node or its layout. For answers,
 * CalculateGrid turns a width and a count into columns and a cell, which UpdateGridSize hands to
 * the grid; called alone, that repeats the last result. The other classes write their values once,
 * when they awake or start.
 */
#include "ui/layout/responsive_layouts.h"
#include "engine/scene/setting.h"
#include "ui/layout/equal_cells.h"

namespace Kelmo {

DESCRIBE(ResponsiveGridLayoutGroup,
    inject<&T::isTablet>("isTablet"),
    inject<&T::isLandscape>("isLandscape"),
    property<&T::layoutGroup, &T::hasAudio, &T::spacing, &T::padding>())
DESCRIBE(ResponsiveLayoutElement,
    inject<&T::screenChooser>(),
    property<&T::minimum, &T::preferred, &T::flexible>())
DESCRIBE(ResponsiveVerticalLayoutGroup, inject<&T::screenChooser>(), property<&T::padding, &T::spacing>())
DESCRIBE(GridLayoutSizer, inject<&T::isTablet>("isTablet"), property<&T::phoneCellSize, &T::tabletCellSize>())

// ---- answers ----

int ResponsiveGridLayoutGroup::ColumnsFor(int answers) const {
    if (!isTablet) return 2;
    if (isLandscape) return std::min(answers, 5);
    // An upright tablet has one row for up to four answers, and three columns from five on.
    return answers > 4 ? 3 : answers;
}

float ResponsiveGridLayoutGroup::CellWidth(float room, int answers) const {
    const auto share = [&](int columns) {
        return EqualCells{.room = {room, 0}, .gap = {spacing, 0}}.ShareIn(columns).x;
    };
    if (!isTablet) return share(2);
    // One or two answers are as wide as if there were three.
    if (!isLandscape) return share(answers == 4 ? 4 : 3);
    return answers > 5 ? room / 4 - spacing : share(std::max(answers, 4));  // three are as wide as if there were four
}

void ResponsiveGridLayoutGroup::CalculateGrid(float width, int answers) {
    constexpr float heightOfWidth = 1.036f;
    constraintCount = ColumnsFor(answers);
    // The padding goes off once, not once per side: a width of 1000 leaves 808 with the default of
    // 192.
    cellSize.x = CellWidth(width - padding, answers);
    cellSize.y = cellSize.x * heightOfWidth;
    UpdateGridSize();
}

void ResponsiveGridLayoutGroup::UpdateGridSize() {
    constexpr float speaker = 135;
    if (!layoutGroup) layoutGroup = node->Get<Grid>();
    layoutGroup->cell = cellSize;
    layoutGroup->columns = constraintCount;
    // The speaker needs room between rows only: the default 48 becomes 183 there, while the gap
    // between columns stays 48.
    layoutGroup->spacing = {spacing, hasAudio ? spacing + speaker : spacing};
}

// ---- tablets ----

static bool IsTablet(const Ref<IScreenTemplateChooser>& chooser) { return chooser->WhichOne() == ScreenSize::Size_3x4; }

void ResponsiveLayoutElement::AfterAwake() {
    if (!IsTablet(screenChooser)) return;
    // These are copied as they are, so a length left at -1 also replaces what the node had.
    node->minimum = minimum;
    node->preferred = preferred;
    node->flexible = flexible;
}

void ResponsiveVerticalLayoutGroup::AfterAwake() {
    if (!IsTablet(screenChooser)) return;
    const Ref<Column> column = node->Get<Column>();
    if (!column) return logger->Warning("There is no column on {0}", node->name);
    column->padding = padding;
    column->spacing = spacing;
}

void GridLayoutSizer::OnStarted() { node->Get<Grid>()->cell = isTablet ? tabletCellSize : phoneCellSize; }

}  // namespace Kelmo
