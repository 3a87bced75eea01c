// The picture of a question, as wide as the screen allows. It speaks when it is touched, if there is something to hear.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "mission/question/content_model.h"

namespace Kelmo {

class QuestionImage : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&);
    void ApplyModel(const Ref<Sprite>&);

private:
    void OnClick(Pointer&) override;

    bool isLandscape = false;
    Ref<Picture> image;
    float portraitWidth = 948, landscapeWidth = 1788;
    Ref<AudioClip> audioClip;
};

}  // namespace Kelmo
