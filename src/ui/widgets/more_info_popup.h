// An explanation with a title and a picture.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/screen_contracts.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"

namespace Kelmo {

struct MoreInfoModel {
    std::string title, explanation;
    Ref<Sprite> image;
};

class MoreInfoPopup : public BehaviourV2, public IWorkflowScreen {
    DESCRIBED
public:
    void ApplyModel(const MoreInfoModel&);
    void WhenBack() override {}

private:
    Ref<Text> explanation, title;
    Ref<Picture> image;
};

}  // namespace Kelmo
