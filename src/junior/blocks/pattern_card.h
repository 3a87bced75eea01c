// A pattern and the silhouette of what it makes, as sign posts and the legend show them: shapes in their grid, with the
// highest row on top, or letters in a line.
#pragma once

#include "engine/canvas/layout.h"
#include "engine/drawing/picture.h"
#include "junior/common/service.h"
#include "junior/world/world_model.h"

namespace Kelmo::Junior {

class PatternCard : public JuniorComponent {
    DESCRIBED
public:
    void ApplyModel(Pattern&);  // sorts the blocks of a word from left to right

private:
    void ResetShapeGrid();
    void GeneratePatternGrid(const Pattern&);
    void GenerateGraphemeLine(std::vector<PatternBlockEntry>&);
    void SetElementImage(const Pattern&);
    Ref<Node> AddVisual(Node& parent) const;

    Ref<Node> shapeLayout, graphemeLayout;
    Ref<Grid> shapePatternGrid;
    Ref<Row> graphemeParent;
    Ref<Picture> elementIconShapes, elementIconGraphemes;
    float baseSquareSize = 36;
    float spacing = 3.6f;
};

}  // namespace Kelmo::Junior
