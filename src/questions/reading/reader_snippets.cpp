#include "questions/reading/reader_snippets.h"
#include "engine/canvas/layout.h"
#include "engine/drawing/color_table.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/text/fonts.h"
#include "net/assets/cache_names.h"

#include <cmath>

namespace Kelmo::App::Mission {

DESCRIBE(ReaderTextSnippet, child<&T::content>(), child<&T::index>(), property<&T::lightGrayColor>())
DESCRIBE(ReaderImageSnippet,
    inject<&T::fallback>(CacheNames::QuestionsL2),
    inject<&T::device>(),
    child<&T::img>(),
    child<&T::subtext>())

// ---- a text ----

void ReaderTextSnippet::ApplyModel(const std::string& text, const ReaderStyle& style, int number) {
    model = {.content = text};
    Show(text, style, false, number);
}

void ReaderTextSnippet::ApplyModel(const SnippetPart& part, const ReaderStyle& style, bool altMargin, int number) {
    model = part;
    Show(part.ShownText(), style, altMargin, number);
}

void ReaderTextSnippet::Show(const std::string& text, const ReaderStyle& style, bool altMargin, int number) {
    content->node->minimum.x = content->node->preferred.x = style.GetTextWidth();
    constexpr float closeness = 0.5f;  // so that more can be read without scrolling
    const Ref<Row> row = node->Get<Row>();
    row->padding.bottom = closeness * ReaderStyle::GetMargin(altMargin);
    row->spacing = closeness * ReaderStyle::GetSpacing();
    for (const Ref<Text>& column : {content, index}) {
        column->style.font = node->stage.Shared<Fonts>().Get(style.GetFont());
        column->style.size = style.GetFontSizeScaled(false);
        column->style.lineSpacing = style.lineHeight;
    }
    content->style.bold = style.IsBold();
    if (style.IsLightGray()) content->color = lightGrayColor;
    content->text = text;
    index->text = number > 0 ? std::to_string(number) : "";
}

int ReaderTextSnippet::ApplyIndexPerLine(int startIndex) {
    int next = ApplyIndexPerParagraph(startIndex);
    countsLines = true;
    for (std::size_t line = 1; line < content->LineCount(); ++line) index->text += "\n" + std::to_string(next++);
    return next;
}

int ReaderTextSnippet::ApplyIndexPerParagraph(int startIndex) {
    model.lineIndexStart = startIndex;
    countsLines = false;
    index->text = std::to_string(startIndex);
    return startIndex + 1;
}

int ReaderTextSnippet::GetLineByIndex(int inPassage) const {
    const int count = static_cast<int>(content->Characters().characters.size());
    int character = inPassage - model.charIndexStart;
    if (character < 0 || character >= count) {
        logger->Error("The current index was out of bounds and falls back to the last character.");
        character = std::max(count - 1, 0);
    }
    return model.lineIndexStart + (countsLines ? static_cast<int>(content->Layout().LineOf(character)) : 0);
}

int ReaderTextSnippet::GetMaxCharLength() const { return static_cast<int>(Utf16Length(content->text)); }

// ---- a figure ----

void ReaderImageSnippet::AfterAwake() { defaultHeight = img->node->preferred.y; }

// Without a connection the passage is better read without its picture than not at all.
void ReaderImageSnippet::ApplyModel(const SnippetPart& part, const ReaderStyle& style,
                                    std::function<void()> OnComplete) {
    constexpr int cacheSize = 100;
    subtext->text = part.Caption();
    subtext->style.size = std::nearbyint(style.GetFontSizeScaled(false) * 0.8f);
    downloader = Make<L1ImageDownloader>(cacheSize, fallback, *device);
    const std::string url = part.ImageUrl();
    const auto batch = Make<Batch>(std::vector{url}, Guarded(*this, [this, url, OnComplete] {
        ShowPicture(downloader->GetImage(url));
        OnComplete();
    }));
    batch->offline = Offline::GiveUp;
    downloader->Download(batch);
}

void ReaderImageSnippet::ShowPicture(const Ref<Sprite>& sprite) {
    img->sprite = sprite;
    img->node->SetActive(bool(sprite));
    const bool isUpright = sprite && sprite->size.y > sprite->size.x;
    img->node->preferred.y = isUpright ? img->node->preferred.x : defaultHeight;
}

}  // namespace Kelmo::App::Mission
