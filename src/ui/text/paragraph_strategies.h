// Decides which objects of a paragraph belong to one word, and so to one line.
#pragma once

#include "ui/text/paragraph_object.h"

namespace Kelmo {

// Text that follows text goes on with its word until a separator comes; most other things stand alone. Chips without
// text that have been dropped into the paragraph stick to what precedes them.
class ParagraphStrategyManager : public Object {
    DESCRIBED
public:
    using ParagraphObjects = std::vector<Ref<ParagraphObject>>;

    void SetPartOfWordIds(const ParagraphObjects&) const;

    // With the ids.
    ParagraphObjects ConvertToParagraphObjects(const std::vector<Ref<IParagraphObjectConvertable>>&) const;
    ParagraphObjects ConvertToParagraphObjects(const std::vector<Ref<Node>>&) const;
};

}  // namespace Kelmo
