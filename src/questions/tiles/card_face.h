// A picture or a word on a card: an answer, a half of a pair, something to drag.
#pragma once

#include "core/builders/laizy_component.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "mission/question/content_model.h"
#include "ui/skins/skin_model.h"

namespace Kelmo {

class CardFace : public Component {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&);
    float GetFontSize() const;  // in which its words fit the card, as of the last layout
    void SetFontSize(float);
    void Dress(const Ref<SkinModel>&);  // words on white, that is: others have colours of their own

private:
    Ref<Picture> image, field;
    Ref<Text> answerText;
    LaizyComponent audioButton;
    bool isOnWhite = false;
};

}  // namespace Kelmo
