// The words of a question on its card: the longer they are, the smaller. What does not fit beside the speaker goes on
// below it.
#pragma once

#include "core/engine.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/text/text.h"
#include "mission/question/content_model.h"

namespace Kelmo {

class QuestionCardText : public Component {
    DESCRIBED
public:
    void ApplyModel(const App::Mission::ContentModel&, const Ref<Node>& overflowContainer);

private:
    void OnResized() override { FitFont(); }
    void FitFont();
    void SetFont(const Ref<Font>&, float size);
    void ShowOverflow(bool on);

    Ref<Font> mikado, lato;
    float largestSize = std::numeric_limits<float>::max();  // where something else needs the room
    float longSize = 54;                                    // of a question with four lines
    Ref<Node> overflowContainer;
    Ref<Text> overflowText;
};

}  // namespace Kelmo
