// The words of an answer, in a font and size that suit their length.
#pragma once

#include "core/engine.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/text/text.h"

namespace Kelmo {

struct AnswerTextParameters {
    Ref<Font> font;
    int size = 0;
    float scale = 1;  // how much larger it is drawn: the display font stands small on its body
};

class AnswerButtonText : public Component {
    DESCRIBED
public:
    void ApplyModel(const std::string& text, std::size_t answers = 4);  // that share the page: a picture may count as one
    void SetText(const std::string& text) { Label().text = text; }
    void SetColor(Color color) { Label().color = color; }
    void SetFontAndSize(const AnswerTextParameters&);
    const AnswerTextParameters& TextParameters() const { return textParameters; }
    AnswerTextParameters FittingParameters() const;  // with the size in which the text fits, as of the last layout
    float GetFontSize() const { return Label().Layout().size; }
    void SetFontSize(float);

    // All below `list` get the font of the longest, and letters as small as one of them needs on its tile. Lays out the
    // branch of `page` for it, of which the list is a part.
    static void EvenOut(Node& list, Node& page, std::size_t answers = 4);

private:
    static void GiveSameFont(const std::vector<Ref<AnswerButtonText>>&, std::size_t answers);
    float SizeOfShort(const std::string& text, std::size_t answers) const;
    Text& Label() const { return *node->Get<Text>(); }

    Ref<Font> mikado, latoBold, latoRegular;
    AnswerTextParameters textParameters;
};

}  // namespace Kelmo
