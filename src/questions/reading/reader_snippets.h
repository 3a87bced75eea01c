// The parts of a passage on the screen: a text beside its numbers, or a picture above its caption.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "net/assets/l1_downloaders.h"
#include "questions/reading/reader_styling.h"
#include "questions/reading/snippet_markup.h"

namespace Kelmo::App::Mission {

class ReaderTextSnippet : public BehaviourV2 {
    DESCRIBED
public:
    // A number of 0 is not shown.
    void ApplyModel(const std::string& text, const ReaderStyle&, int number);
    void ApplyModel(const SnippetPart&, const ReaderStyle&, bool altMargin, int number);

    // Once it is laid out. They return the next free number.
    int ApplyIndexPerLine(int startIndex);
    int ApplyIndexPerParagraph(int startIndex);

    void SetCharIndexStart(int index) { model.charIndexStart = index; }
    int GetLineByIndex(int index) const;  // the number beside this character of the passage
    int GetMaxCharLength() const;         // with its tags

private:
    void Show(const std::string& text, const ReaderStyle&, bool altMargin, int number);

    Ref<Text> content, index;
    Color lightGrayColor;
    SnippetPart model;
    bool countsLines = false;
};

class ReaderImageSnippet : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const SnippetPart&, const ReaderStyle&, std::function<void()> OnComplete);  // whatever has come

private:
    void AfterAwake() override;
    void ShowPicture(const Ref<Sprite>&);

    Ref<IFallbackImageDownloader> fallback;
    Ref<Device> device;
    Ref<Picture> img;
    Ref<Text> subtext;
    Ref<L1ImageDownloader> downloader;
    float defaultHeight = 0;
};

}  // namespace Kelmo::App::Mission
