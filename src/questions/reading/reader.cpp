#include "questions/reading/reader.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/layout/scaling.h"
#include "ui/layout/ui_extension.h"

#include <cmath>

namespace Kelmo::App::Mission {

DESCRIBE(Reader, property<&T::snippetImage, &T::snippetText, &T::styling, &T::canvasGroup>())

// ---- the parts ----

// Figures of the passage before are gone at once, and so never count for this one.
void Reader::ApplyModel(const Ref<SnippetModel>& snippet, std::function<void()> onImages) {
    for (const Ref<Node>& part : std::vector(node->Children())) part->DestroyNow();
    model = snippet;
    imagesCompleted = std::move(onImages);
    imagesExpected = 1;  // until all figures have been asked for
    snippets.clear();
    references.clear();
    currentStyle = styling->GetByFontSizeAndStyle(model->font_size, model->text_style == "handwriting");
    if (model->HasIntro()) AddText(TextFieldType::Intro).ApplyModel(model->intro, *currentStyle, 0);
    if (model->HasTitle()) {
        titleSnippet = AddText(TextFieldType::Title);
        titleSnippet->ApplyModel(model->title, *currentStyle, model->start_from_head ? 1 : 0);
    }
    AddParts(CutIntoParts(model->snippet));
    if (model->HasOutro()) AddText(TextFieldType::Intro).ApplyModel(model->outro, *currentStyle, 0);
    OnImageCompleted();
}

void Reader::AddParts(const std::vector<SnippetPart>& parts) {
    const auto isSubtitle = [&](std::size_t i) { return i < parts.size() && parts[i].type == SnippetType::Subtitle; };
    for (std::size_t i = 0; i < parts.size(); ++i) {
        if (parts[i].type == SnippetType::Image) {
            ++imagesExpected;
            const auto figure = node->stage.templates.Instantiate(snippetImage, *node)->Get<ReaderImageSnippet>();
            figure->ApplyModel(parts[i], *currentStyle, [this] { OnImageCompleted(); });
        } else {
            snippets.push_back(AddText(isSubtitle(i) ? TextFieldType::Subtitle : TextFieldType::Normal));
            snippets.back()->ApplyModel(parts[i], *currentStyle, isSubtitle(i + 1), 1);
        }
    }
}

ReaderTextSnippet& Reader::AddText(TextFieldType type) {
    currentStyle->type = type;
    return *node->stage.templates.Instantiate(snippetText, *node)->Get<ReaderTextSnippet>();
}

void Reader::OnImageCompleted() {
    if (--imagesExpected == 0 && imagesCompleted) imagesCompleted();
}

void Reader::SetTextVisible(bool visible) {
    SafeKill(fade);
    if (!visible) return UIExtension::SetVisible(*canvasGroup, false);
    canvasGroup->interactable = canvasGroup->blocksTouches = true;
    fade = Animate().Append(To<&CanvasGroup::alpha>(*canvasGroup, 1, 0.25f));
}

void Reader::OnDisabled() { SafeKill(fade, true); }

// Wider paper has larger letters, and more of them in a line. Only numbered lines stay as they are in every window: the
// question may name one.
void Reader::FitNode(Axis) {
    constexpr float usualPaper = 1016;
    const float growth = std::max(node->Parent()->rect.Size().x / usualPaper, 1.0f);
    const float scale = model && model->IsPerLineIndex() ? growth : std::sqrt(growth);
    const float margin = (1 - 1 / scale) / 2;
    node->anchors.min.x = margin;
    node->anchors.max.x = 1 - margin;
    node->scale = Evenly(scale);
}

// ---- their numbers ----

void Reader::Init() {
    node->LayOut();
    NumberParts();
    FindReferences();
}

void Reader::NumberParts() {
    const auto apply = model->IsPerLineIndex() ? &ReaderTextSnippet::ApplyIndexPerLine
                                               : &ReaderTextSnippet::ApplyIndexPerParagraph;
    int currentLineIndex = 1, characters = 0;
    if (model->start_from_head && titleSnippet) currentLineIndex = (*titleSnippet.*apply)(currentLineIndex);
    for (const Ref<ReaderTextSnippet>& part : snippets) {
        currentLineIndex = (*part.*apply)(currentLineIndex);
        part->SetCharIndexStart(characters);
        characters += part->GetMaxCharLength();
    }
}

void Reader::FindReferences() {
    references.clear();
    for (const Ref<ReferenceIndexModel>& place : model->indices) {
        if (place->paragraph < 0 || place->paragraph >= std::ssize(snippets)) {
            logger->Error("Reference {0} names the unknown paragraph {1}", place->ref_index, place->paragraph);
            continue;
        }
        const ReaderTextSnippet& part = *snippets[place->paragraph];
        references.push_back(
            {place->ref_index, part.GetLineByIndex(place->start_index), part.GetLineByIndex(place->end_index - 1)});
    }
}

std::optional<LineReference> Reader::LineNumberByReferenceID(const std::string& keyID) const {
    std::optional<LineReference> lines;
    for (const auto& [idx, start, end] : references) {
        if (idx != keyID) continue;
        const LineReference known = lines.value_or(LineReference{start, end});
        lines = {std::min(known.startIndex, start), std::max(known.endIndex, end)};
    }
    return lines;
}

}  // namespace Kelmo::App::Mission
