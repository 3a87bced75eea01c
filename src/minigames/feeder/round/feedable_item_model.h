// The word on a cake.
#pragma once

#include "core/engine.h"
#include "engine/objects/object.h"

namespace Kelmo {

class FeedableItemModel : public Object {
    DESCRIBED
public:
    std::string Answer() const { return FilledWith(choice); }
    std::string ReplacementHint() const { return "<color=#811D30>" + choice + "</color>"; }
    std::string Hint() const { return FilledWith(ReplacementHint()); }
    bool ShouldShowAnswer() const { return mistake_count > 1; }

    std::string text;    // with its blank: "h_s"
    std::string choice;  // the letter group that fills it
    std::string id;
    std::string replace_string = "_";  // several in a row are one blank
    int mistake_count = 0;             // wrong monsters that it has been offered to

private:
    std::string FilledWith(const std::string& letters) const;
};

}  // namespace Kelmo
