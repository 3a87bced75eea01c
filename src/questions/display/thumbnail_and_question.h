// A question on white, together with its picture or its film. The film begins once the question has been read.
#pragma once

#include "engine/drawing/picture.h"
#include "questions/display/question_card.h"
#include "ui/containers/layout_element_aspect_ratio.h"

namespace Kelmo {

class ThumbnailAndQuestion : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&);
    bool HasPicture() const { return questionImage->node->IsActive(); }
    void SetShape(float widthByHeight) { imageAspectRatio->AspectRatio = widthByHeight; }  // of the picture

private:
    void OnResized() override { SizeCard(); }
    void SizeCard();

    LaizyComponent videoComponent;
    Ref<QuestionCard> questionCard;
    Ref<Picture> questionImage;
    Ref<LayoutElementAspectRatio> imageAspectRatio;
};

}  // namespace Kelmo
