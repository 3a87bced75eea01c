// Shows a short text larger as a whole, with its gaps and all else that stands in it. One that would then have too many
// lines keeps its size.
//
//     paper: panel
//         LargerLines text=sentence words=pool padding=48,44
//         sentence:
//             Column
//             FastContextualParagraphCreator
//     chips:
//         LargerLines like=paper
//         pool: …
#pragma once

#include "ui/text/fast_contextual_paragraph_creator.h"

namespace Kelmo {

class LargerLines : public LayoutGroup {
    DESCRIBED
public:
    void Fit();  // to a new text. What is moved within it afterwards changes no sizes
    float Scale() const { return like ? like->Scale() : scale; }

private:
    float MinimumLength(Axis axis) const override { return PreferredLength(axis); }
    float PreferredLength(Axis) const override;
    void PlaceChildren(Axis) override;
    void OnResized() override;

    Ref<FastContextualParagraphCreator> text;
    Ref<FastContextualParagraphCreator> words;  // that are to fit, too; may be null
    Ref<LargerLines> like;                      // which decides for this one
    float scale = 1;
    float fittedRoom = 0;
};

}  // namespace Kelmo
