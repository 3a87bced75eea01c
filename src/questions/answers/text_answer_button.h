// An answer in words.
#pragma once

#include "core/builders/laizy_component.h"
#include "questions/answers/tile_face.h"

namespace Kelmo::App::Mission {

class TextAnswerButton : public TileFace {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentModel>&) override;
    int GetFontSize() const override { return noFontSize; }  // the words have the size that suits their length
    void SetFontSize(int) override {}
    void OnPointerEnter() override { Tile().ShowPointerOver(true); }
    void OnPointerExit() override { Tile().ShowPointerOver(false); }

private:
    LaizyComponent audioButton;
};

}  // namespace Kelmo::App::Mission
