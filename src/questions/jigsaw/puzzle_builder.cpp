#include "questions/jigsaw/puzzle_builder.h"
#include "core/utilities/extensions.h"
#include "engine/drawing/picture.h"

namespace Kelmo::App::Mission {

// ---- Cutting

void PuzzleBuilder::BuildPieces(const Ref<Sprite>& picture, const Material& material, Node& table, int columns,
                                const std::string& highlightTemplate) {
    CleanPieces();
    SmartLogger::GetLogger<PuzzleBuilder>().Debug("BuildPieces PiecesList size: {0}", PiecesList.size());
    texture = picture;
    mat = material;
    tablePanel = &table;
    cols = columns;
    rows = static_cast<int>(std::nearbyint(aspect * cols));
    for (int row = 0; row < rows; ++row)
        for (int column = 0; column < cols; ++column) PiecesList.push_back(BuildPiece(row, column, highlightTemplate));
    for (int index = 0; const Ref<PuzzleItem>& piece : PiecesList) {
        piece->InitSiblings(index++, cols, PiecesList);
        piece->OnPuzzleCompleted = OnPuzzleCompleted;
    }
}

void PuzzleBuilder::CleanPieces() {
    for (const Ref<PuzzleItem>& piece : std::exchange(PiecesList, {})) {
        piece->node->SetActive(false);
        piece->node->Destroy();
    }
}

Ref<PuzzleItem> PuzzleBuilder::BuildPiece(int row, int column, const std::string& highlightTemplate) const {
    Templates& templates = tablePanel->stage.templates;
    const Ref<Node> piece = templates.Instantiate("puzzle_piece", *tablePanel);
    const Ref<Node> highlight = templates.Instantiate(highlightTemplate, *piece);
    piece->name = FormatText("quad_{0}_{1}", row, column);

    const Vec2 size{boardSize / cols, boardSize / rows}, step = size * (1 - 2 * JIGSAW_BORDER_RATIO2);
    const float border = JIGSAW_BORDER_RATIO * size.x;
    const float start = (size.x - boardSize) / 2 + border * (cols - 1) - border / 2;
    piece->position = {start + column * step.x, start + row * step.y};
    piece->scale = {size.x, size.y, 1};

    const Ref<PuzzleQuad> face = piece->Get<PuzzleQuad>();
    face->picture = texture;
    face->pictureUv = PictureCell(row, column);
    for (const Ref<PuzzleQuad>& quad : {face, highlight->Get<PuzzleQuad>()}) {
        quad->material = mat;
        quad->maskUv = MaskCell(row, column);
    }
    piece->Find("edges")->Get<Picture>()->uv = face->maskUv;

    const Ref<PuzzleItem> item = piece->Get<PuzzleItem>();
    item->tableRect = tablePanel;
    return item;
}

Rect PuzzleBuilder::PictureCell(int row, int column) const {
    const Vec2 cell{1.0f / cols, 1.0f / rows}, corner{column * cell.x, row * cell.y};
    const Vec2 border = Vec2{1, 1} * (JIGSAW_BORDER_RATIO / cols);
    return {corner - border, corner + cell + border};
}

// The mask has a shape for each corner, one for each edge, and one for all pieces within.
Rect PuzzleBuilder::MaskCell(int row, int column) const {
    constexpr float lines[] = {0, L, 2 * L, 1};
    const auto third = [](int index, int count) { return index == 0 ? 0 : index == count - 1 ? 2 : 1; };
    const int x = third(column, cols), y = third(row, rows);
    return {{lines[x], lines[y]}, {lines[x + 1], lines[y + 1]}};
}

// ---- Scattering

void PuzzleBuilder::ShufflePieces(bool animated) {
    const Vec2 half = tablePanel->RealSize() * 0.5f;
    const Rect table{half * -1, half};
    SmartLogger::GetLogger<PuzzleBuilder>().Debug(" ShufflePieces table rect:({0}, {1}) to ({2}, {3})", table.min.x,
                                                  table.min.y, table.max.x, table.max.y);
    Shuffle(PiecesList);
    const int count = static_cast<int>(PiecesList.size());
    const float pieceSize = boardSize / cols;
    std::vector<Vec2> slots = BuildDestinationsArrayBottom(table, pieceSize, count / 2);
    std::ranges::copy(BuildDestinationsArrayTop(table, pieceSize, count - count / 2), std::back_inserter(slots));
    for (int i = 0; i < count; ++i) {
        if (animated) PiecesList[i]->SetAnimatedDestination(slots[i]);
        else PiecesList[i]->node->position = slots[i];
    }
}

std::vector<Vec2> PuzzleBuilder::BuildDestinationsArrayBottom(const Rect& table, float pieceSize, int count) const {
    return Slots(table, pieceSize, count, false);
}

std::vector<Vec2> PuzzleBuilder::BuildDestinationsArrayTop(const Rect& table, float pieceSize, int count) const {
    return Slots(table, pieceSize, count, true);
}

// Rows lie as far apart as columns, unless on a wide table those from above would then hide those from below.
std::vector<Vec2> PuzzleBuilder::Slots(const Rect& table, float pieceSize, int count, bool fromTop) const {
    if (count <= 0) return {};
    const int lines = (count + cols - 1) / cols;
    const float across = table.Size().x / cols;
    const float down = std::min(across, std::max(pieceSize, table.Size().y / 2 / lines));
    const auto untidy = [] { return static_cast<float>(Random::Below(30) - 10); };
    std::vector<Vec2> slots;
    for (int slot = 0; slot < count; ++slot) {
        const float x = table.min.x + pieceSize / 2 + slot % cols * across;
        const float fromEdge = pieceSize / 2 + slot / cols * down;
        slots.push_back({x + untidy(), (fromTop ? table.max.y - fromEdge : table.min.y + fromEdge) + untidy()});
    }
    return slots;
}

}  // namespace Kelmo::App::Mission
