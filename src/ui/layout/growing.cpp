/*
 * Fits pages, headers, grids and rows to the room around them. The page classes choose a scale and
 * hand it to Enlarge, which draws the anchors in by as much as it scales up. The grid classes note
 * in OnCreated what the Grid was given, because their FitNode writes over it at each layout.
 * GrowingRow scales its children as wholes, and RowWhereLow only switches between two layouts.
 */
#include "ui/layout/growing.h"
#include "core/wide_screen.h"
#include "ui/layout/scaling.h"

namespace Kelmo {

DESCRIBE(LargerWhenUpright)
DESCRIBE(LargerPage, inject<&T::isTablet>("isTablet"))
DESCRIBE(AboveQuestion, inject<&T::isTablet>("isTablet"), property<&T::question, &T::height>())
DESCRIBE(BelowMissionHeader)
DESCRIBE(StretchedCells, property<&T::columns, &T::height>())
DESCRIBE(SpreadColumns)
DESCRIBE(GrowingRow, extends<Row>())
DESCRIBE(RowWhereLow)

static constexpr float larger = 4.0f / 3;

// It still fills its parent.
static void Enlarge(Node& page, float scale) {
    // At 4/3 the margin is 0.125, so the node spans 3/4 of its parent, and 3/4 * 4/3 is the whole.
    const float margin = (1 - 1 / scale) / 2;
    page.anchors = {{margin, margin}, {1 - margin, 1 - margin}};
    page.scale = Evenly(scale);
}

void LargerWhenUpright::Grow() {
    constexpr Vec2 phone{1080, 1920};
    const Vec2 room = node->Parent()->RealSize(), phones = room / phone;
    const float before = node->scale.x;
    // A parent of 1920x2160 has room for 1.78 phones across but only 1.125 upwards, so the scale
    // is 1.125.
    Enlarge(*node, WideScreen::Is(room) ? 1 : std::clamp(std::min(phones.x, phones.y), 1.0f, larger));
    // Resizing calls this often; listeners hear of it only when the scale has changed.
    if (node->scale.x != before) grown();
}

static float PageScale(const Node& page, bool isTablet) { return isTablet || WideScreen::Is(page) ? larger : 1; }

void LargerPage::Grow() { Enlarge(*node, PageScale(*node, isTablet)); }

void AboveQuestion::FitHeader(float headerHeight) {
    constexpr float room = 290, overlap = 10;
    height = headerHeight;
    const float freeAboveQuestions = BelowMissionHeader::Height(*node) - overlap;
    const float pageScale = PageScale(*node, isTablet);
    // A header of 300 would be 400 high at 4/3, more than 290, so it is scaled by 290 / 300
    // instead.
    const bool isLow = WideScreen::Is(*node) && !isTablet && headerHeight * pageScale > room;
    const float scale = isLow ? room / headerHeight : pageScale;
    Enlarge(*node, scale);
    const Ref<Node> close = node->Find("closeButton");  // still large enough for a finger
    if (close) close->scale = Evenly(isLow ? 1.2f : 1);
    // With a Height of 190, 180 are free, or 240 at a page scale of 4/3. A header 290 high then
    // pushes the top of the question down by 50; one that fits moves nothing.
    question->SetOffsets({{}, {0, -std::max(0.0f, headerHeight * scale - freeAboveQuestions * pageScale)}});
}

float BelowMissionHeader::Height(const Node& node) { return WideScreen::IsTablet(node) ? 142 : 190; }

void BelowMissionHeader::FitNode(Axis axis) {
    const float needed = Height(*node);
    if (axis != &Vec2::x || needed == room) return;
    // Only the difference from the last height is applied, so repeated layouts do not add up: 142
    // after 190 gives -48, and going back gives 48.
    node->SetOffsets(node->Offsets().Without({.top = needed - std::exchange(room, needed)}));
}

void StretchedCells::OnCreated() { least = node->Get<Grid>()->cell; }

static float RoomInRow(const Grid& grid) {
    return grid.node->RealSize().x - grid.padding.left - grid.padding.right + grid.spacing.x;
}

int StretchedCells::Columns() const {
    const Grid& grid = *node->Get<Grid>();
    // 1080 units with cells of 320 and a spacing of 15 give 1095 / 335, so three columns, each 350
    // wide after stretching. The clamp keeps at least one, since FitNode divides by this.
    const int fitting = static_cast<int>(RoomInRow(grid) / (least.x + grid.spacing.x));
    return columns > 0 ? columns : std::clamp(fitting, 1, mostColumns);
}

void StretchedCells::FitNode(Axis axis) {
    if (axis != &Vec2::x) return;
    Grid& grid = *node->Get<Grid>();
    // Whole, or rounding leaves no room for the last one.
    const float width = std::floor(RoomInRow(grid) / static_cast<float>(Columns()) - grid.spacing.x);
    grid.cell = least * (width / least.x);
    if (height > 0) grid.cell.y = height;
}

void SpreadColumns::OnCreated() { spacing = node->Get<Grid>()->spacing.x; }

void SpreadColumns::FitNode(Axis axis) {
    if (axis != &Vec2::x) return;
    Grid& grid = *node->Get<Grid>();
    const float room = node->RealSize().x - grid.padding.left - grid.padding.right;
    // Counts with the first spacing, not the widened one, which could cost a column when the node
    // narrows. Cells of 300 with a spacing of 20 in 1000 units make three columns, and the 100
    // left over become two gaps of 50.
    const float columns = std::floor((room + spacing) / (grid.cell.x + spacing));
    grid.spacing.x = columns > 1 ? std::floor((room - columns * grid.cell.x) / (columns - 1)) : spacing;
}

float GrowingRow::Scale() const {
    float things = 0, widest = 1;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        widest = std::max(widest, child->PreferredLength(&Vec2::x));
        ++things;
    }
    // Equal shares for the children, with gaps only between them. The lower limits of 1 keep both
    // divisions valid in an empty row.
    const float share = (RoomInside(&Vec2::x) + WideScreen::gap) / std::max(things, 1.0f) - WideScreen::gap;
    const float column = WideScreen::ColumnWidth(node->stage.screen.CanvasSize().x);
    return (WideScreen::Is(*node) ? std::min(share, column) : share) / widest;
}

float GrowingRow::PreferredLength(Axis axis) const {
    // Scale depends on the width alone, so the height can follow from it; the width is reported
    // unscaled.
    return Row::PreferredLength(axis) * (axis == &Vec2::y ? Scale() : 1);
}

void GrowingRow::PlaceChildren(Axis axis) {
    const float scale = Scale();
    for (const Ref<Node>& child : node->Children()) child->scale = Evenly(scale);
    // Starts one gap short, as n children have n - 1 gaps between them.
    float all = -WideScreen::gap;
    const auto lengthOf = [&](const Ref<Node>& child) { return child->PreferredLength(axis); };
    for (const Ref<Node>& child : node->Children())
        if (child->TakesPartInLayout()) all += lengthOf(child) * scale + WideScreen::gap;
    float start = axis == &Vec2::x ? padding.left + (RoomInside(axis) - all) / 2 : padding.top;
    for (const Ref<Node>& child : node->Children()) {
        if (!child->TakesPartInLayout()) continue;
        const float length = lengthOf(child);
        // The child is placed with its unscaled length, while the next start has to skip the
        // scaled one.
        PlaceWhole(*child, axis, start, length);
        if (axis == &Vec2::x) start += length * scale + WideScreen::gap;
    }
}

void RowWhereLow::OnResized() {
    constexpr float low = 1.35f;
    const Vec2 room = node->Parent()->rect.Size();
    const auto placed = std::ranges::count_if(node->Children(), &Node::TakesPartInLayout, &Ref<Node>::operator*);
    // A parent of 2560x1440 counts as low, since 1440 * 1.35 = 1944. Any number of children other
    // than two keeps the column.
    const bool isRow = room.x > room.y * low && placed == 2;
    node->Get<Row>()->SetEnabled(isRow);
    node->Get<Column>()->SetEnabled(!isRow);
}

}  // namespace Kelmo
