// A row whose details stand beside the list: it is pressed in, and points to them.
#pragma once

#include "core/behaviour_v2.h"
#include "ui/skins/skin_model.h"

namespace Kelmo {

class ChosenRow : public BehaviourV2 {
    DESCRIBED
public:
    void Show(bool isChosen, Color otherwise = Color());  // once the row has its skin; the face of those that are not

private:
    void OnLateUpdate(float) override;  // else it would be painted and raised as any other
    void SetHeight(float);

    bool chosen = false;
    Color shade;  // above the face
    Ref<Node> pointer, content;
};

}  // namespace Kelmo
