// The card of a question whose answer is typed. On wide screens the field stands on it, too: then it is as high as the
// keys leave, and keeps that height when they go.
#pragma once

#include "core/engine.h"
#include "engine/scene/node.h"

namespace Kelmo::App::Mission {

class TypedAnswerCard : public Component {
    DESCRIBED
public:
    void FitCard();  // once it is known whether there is a picture

private:
    float PreferredLength(Axis) const override;
    void OnResized() override { FitCard(); }

    Ref<Node> picture, image;
};

}  // namespace Kelmo::App::Mission
