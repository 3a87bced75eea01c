// An answer that is a picture, or a word on a colour of its own.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/drawing/picture.h"
#include "questions/answers/tile_face.h"

namespace Kelmo::App::Mission {

class ImageAnswerButton : public TileFace {
    DESCRIBED
public:
    void ApplyModel(const Ref<ContentModel>&) override;
    int GetFontSize() const override;
    void SetFontSize(int) override;
    void OnPointerDown() override;
    void BeginSelect() { Tile().ShowPicked(true); }
    void SetAnsweredChecked() { Tile().ShowNeutral(); }

private:
    void ShowWord();
    void ShowPicture();

    LaizyComponent audioButton;
    Ref<Picture> ground, image;
    Ref<Text> answerText;
    Ref<ContentModel> model;
};

}  // namespace Kelmo::App::Mission
