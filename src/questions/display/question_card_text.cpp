#include "questions/display/question_card_text.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/text/fonts.h"
#include "engine/scene/stage.h"

#include <cmath>

namespace Kelmo {

DESCRIBE(QuestionCardText, property<&T::mikado, &T::lato, &T::largestSize, &T::longSize>())

static constexpr float shortSize = 80, mediumSize = 66, veryLongSize = 48;
static constexpr float storySize = 36;  // leaves the answers in sight
static constexpr float sumSize = 150;  // of a few signs in one line, such as 7 × 8
static constexpr std::size_t longestSum = 14;

void QuestionCardText::ApplyModel(const App::Mission::ContentModel& model, const Ref<Node>& container) {
    if (overflowContainer) ShowOverflow(false);
    overflowContainer = container;
    node->Get<Text>()->text = model.text;
    FitFont();
}

void QuestionCardText::SetFont(const Ref<Font>& font, float size) {
    TextStyle& style = node->Get<Text>()->style;
    style.font = font;
    style.size = std::min(size, largestSize);
}

static bool CutsWord(const Text& text) { return std::ranges::any_of(text.Layout().lines, &TextLine::cutsWord); }

// Each size is tried as it is: a text that has shrunk into the room it has would set that room anew in each frame.
void QuestionCardText::FitFont() {
    Text& text = *node->Get<Text>();
    const float smallestSize = std::exchange(text.style.smallestSize, 0);
    text.style.overflow = TextOverflow::Show;
    SetFont(mikado, Utf16Length(text.text) > longestSum ? shortSize : sumSize);
    while (text.LineCount() > 1 && text.style.size > shortSize) SetFont(mikado, text.style.size - 10);
    if (text.LineCount() > 2) SetFont(mikado, mediumSize);
    if (text.LineCount() > 3) SetFont(lato, longSize);
    const bool isVeryLong = text.LineCount() >= 5;
    if (isVeryLong) SetFont(lato, std::min(longSize, veryLongSize));
    if (text.LineCount() >= 10) SetFont(lato, storySize);
    while (CutsWord(text) && text.style.size > storySize) SetFont(text.style.font, text.style.size - 2);
    text.style.smallestSize = smallestSize;
    if (overflowContainer) ShowOverflow(isVeryLong);
}

static float HeightOfLines(float lines, const Text& text) {
    return std::ceil(lines * text.PreferredSize(text.node->rect.Size().x).y / static_cast<float>(text.LineCount()));
}

// Whole lines stand beside the speaker, or there would be a gap before the next one.
void QuestionCardText::ShowOverflow(bool on) {
    constexpr float linesBesideSpeaker = 3;
    const Ref<Text> text = node->Get<Text>();
    overflowContainer->SetActive(on);
    text->keepsHeight = !on;
    node->minimum.y = node->preferred.y = on ? HeightOfLines(linesBesideSpeaker, *text) : -1;
    text->style.overflow = on ? TextOverflow::Truncate : TextOverflow::Show;
    if (!on) return;
    if (!overflowText)
        overflowText = node->stage.templates.Instantiate("question_overflow_text", *overflowContainer)->Get<Text>();
    overflowText->continues = text;
    overflowText->text = text->text;
    overflowText->style = text->style;
    overflowText->style.overflow = TextOverflow::Show;
}

}  // namespace Kelmo
