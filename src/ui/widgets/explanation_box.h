// A message under a field of a form, which pops up.
#pragma once

#include "core/engine.h"
#include "engine/canvas/groups.h"
#include "engine/text/text.h"

namespace Kelmo {

class ExplanationBox : public Component {
    DESCRIBED
public:
    enum class EMessageType { Error };

    void Show(const std::string& message, EMessageType = EMessageType::Error);
    void Hide() { Appear(false); }

private:
    void Appear(bool);

    Ref<CanvasGroup> canvasGroup;  // hides it and keeps its room; without one, the node is switched off
    Ref<Text> messageText;
    Ref<Sequence> tween;
};

}  // namespace Kelmo
