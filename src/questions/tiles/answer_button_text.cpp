#include "questions/tiles/answer_button_text.h"
#include "core/wide_screen.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/text/fonts.h"
#include "questions/tiles/same_letters.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(AnswerButtonText, property<&T::mikado, &T::latoBold, &T::latoRegular>())

static constexpr int shortSize = 54, mediumSize = 54, longSize = 48, veryLongSize = 36;
static constexpr float displaySize = 76;

// A letter or a number fills its tile: who reads so little is just learning to.
static constexpr struct {
    std::size_t mostCharacters, mostAnswers;
    float roomy, upright, low;
} shortAnswers[] = {{3, 3, 250, 176, 150}, {3, 4, 168, 176, 104}, {8, SIZE_MAX, 150, 128, 104}};

float AnswerButtonText::SizeOfShort(const std::string& text, std::size_t answers) const {
    for (const auto& size : shortAnswers)
        if (Utf16Length(text) <= size.mostCharacters && answers <= size.mostAnswers)
            return !WideScreen::Is(*node) ? size.upright : WideScreen::IsTablet(*node) ? size.roomy : size.low;
    return displaySize;
}

void AnswerButtonText::ApplyModel(const std::string& text, std::size_t answers) {
    SetText(text);
    const std::size_t length = Utf16Length(text);
    if (length > 178)
        SetFontAndSize({latoRegular, veryLongSize});
    else if (length > 78)
        SetFontAndSize({latoBold, longSize});
    else if (length > 30)
        SetFontAndSize({latoBold, mediumSize});
    else
        SetFontAndSize({mikado, shortSize, SizeOfShort(text, answers) / shortSize});
}

void AnswerButtonText::SetFontAndSize(const AnswerTextParameters& parameters) {
    textParameters = parameters;
    Label().style.font = parameters.font;
    Label().style.size = static_cast<float>(parameters.size) * parameters.scale;
}

void AnswerButtonText::GiveSameFont(const std::vector<Ref<AnswerButtonText>>& words, std::size_t answers) {
    const auto length = [](const Ref<AnswerButtonText>& answer) { return Utf16Length(answer->Label().text); };
    const Ref<AnswerButtonText> longest = *std::ranges::max_element(words, {}, length);
    longest->ApplyModel(std::string(longest->Label().text), answers);
    const AnswerTextParameters ofLongest = longest->textParameters;
    for (const Ref<AnswerButtonText>& answer : words) answer->SetFontAndSize(ofLongest);
}

// Once the letters are as small as the tiles ask, they stay so while a finger presses a tile down.
void AnswerButtonText::EvenOut(Node& list, Node& page, std::size_t answers) {
    std::vector<Ref<AnswerButtonText>> words;
    for (const Ref<Node>& answer : list.Children())
        if (const Ref<AnswerButtonText> text = answer->GetBelow<AnswerButtonText>(); text && answer->IsShown())
            words.push_back(text);
    if (words.empty()) return;
    const auto keepHeight = [&](bool on) {
        for (const Ref<AnswerButtonText>& text : words) text->Label().keepsHeight = on;
    };
    keepHeight(false);
    GiveSameFont(words, answers);
    page.LayOut();
    GiveSameLetters(words);
    keepHeight(true);
}

void AnswerButtonText::SetFontSize(float size) {
    SetFontAndSize({textParameters.font, textParameters.size, size / static_cast<float>(textParameters.size)});
}

AnswerTextParameters AnswerButtonText::FittingParameters() const {
    AnswerTextParameters fitting = textParameters;
    fitting.scale = GetFontSize() / static_cast<float>(fitting.size);
    return fitting;
}

}  // namespace Kelmo
