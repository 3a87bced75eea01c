// Cuts a picture into a square grid of pieces, and scatters these along the upper and lower edge of the table.
#pragma once

#include "questions/jigsaw/puzzle_graphics.h"
#include "questions/jigsaw/puzzle_item.h"

namespace Kelmo::App::Mission {

class PuzzleBuilder {
public:
    using CompletedCallback = std::function<void()>;
    static constexpr float boardSize = 1080;  // of all pieces side by side, each with its margins
    static constexpr float PictureSize() { return boardSize * (1 - 2 * JIGSAW_BORDER_RATIO2); }  // once they are joined

    void BuildPieces(const Ref<Sprite>& picture, const Material&, Node& table, int columns,
                     const std::string& highlightTemplate);
    void CleanPieces();
    void ShufflePieces(bool animated);
    std::vector<Vec2> BuildDestinationsArrayBottom(const Rect& table, float pieceSize, int count) const;
    std::vector<Vec2> BuildDestinationsArrayTop(const Rect& table, float pieceSize, int count) const;

    PuzzlePieces PiecesList;  // row by row from the lower left, until they are shuffled
    CompletedCallback OnPuzzleCompleted;

private:
    // The margin round a piece that knobs reach into: as a share of the piece without its margins, and with them.
    static constexpr float JIGSAW_BORDER_RATIO = 0.182f, JIGSAW_BORDER_RATIO2 = 0.133455f;
    static constexpr float L = 0.333f;  // of a shape in the mask
    static constexpr float aspect = 1;

    Ref<PuzzleItem> BuildPiece(int row, int column, const std::string& highlightTemplate) const;
    Rect PictureCell(int row, int column) const;
    Rect MaskCell(int row, int column) const;
    std::vector<Vec2> Slots(const Rect& table, float pieceSize, int count, bool fromTop) const;

    int cols = 0, rows = 0;
    Ref<Sprite> texture;
    Material mat;
    Node* tablePanel = nullptr;
};

}  // namespace Kelmo::App::Mission
