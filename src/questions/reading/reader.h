// A passage on its paper, with a number beside each line or paragraph.
//
//     reader->ApplyModel(snippet, [] { /* its pictures are there */ });
//     reader->Init();  // once it has its place on the screen
//     const auto lines = reader->LineNumberByReferenceID("r1");
#pragma once

#include "engine/canvas/groups.h"
#include "questions/reading/reader_snippets.h"
#include "questions/reading/snippet_model.h"

namespace Kelmo::App::Mission {

struct LineReference {
    int startIndex, endIndex;
};

class Reader : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const Ref<SnippetModel>&, std::function<void()> imagesCompleted);
    void Init();  // numbers the parts, and finds the references among them
    std::optional<LineReference> LineNumberByReferenceID(const std::string& keyID) const;
    void SetTextVisible(bool);

private:
    struct ReferenceModel {
        std::string idx;
        int startLine, endLine;
    };

    void OnDisabled() override;
    void FitNode(Axis) override;
    void AddParts(const std::vector<SnippetPart>&);
    ReaderTextSnippet& AddText(TextFieldType);
    void OnImageCompleted();
    void NumberParts();
    void FindReferences();

    std::string snippetImage = "reader_image", snippetText = "reader_text";  // templates
    Ref<ReaderStyling> styling;
    Ref<CanvasGroup> canvasGroup;

    Ref<SnippetModel> model;
    Ref<ReaderStyle> currentStyle;
    Ref<ReaderTextSnippet> titleSnippet;
    std::vector<Ref<ReaderTextSnippet>> snippets;  // the paragraphs and subheadings
    std::vector<ReferenceModel> references;
    std::function<void()> imagesCompleted;
    int imagesExpected = 0;
    Ref<Sequence> fade;
};

}  // namespace Kelmo::App::Mission
