// Decides which objects of a paragraph belong to one word, and so to one line.
#pragma once

#include "ui/text/paragraph_object.h"

namespace Kelmo {

// Text that follows text goes on with its word until a separator comes; most other things stand alone. Chips without
// text that have been dropped into the paragraph stick to what precedes them.
class ParagraphStrategyManager : public Object {
    DESCRIBED
public:
    void SetPartOfWordIds(const std::vector<Ref<ParagraphObject>>&) const;

    // With the ids.
    std::vector<Ref<ParagraphObject>> ConvertToParagraphObjects(const std::vector<Ref<IParagraphObjectConvertable>>&) const;
    std::vector<Ref<ParagraphObject>> ConvertToParagraphObjects(const std::vector<Ref<Node>>&) const;
};

}  // namespace Kelmo
