// The label for texts that teachers write: question texts, answers, instructions.
//
//     question: kelmo_text
//         KelmoText startupColor=002B33
#pragma once

#include "ui/text/fast_contextual_paragraph_creator.h"

namespace Kelmo {

class KelmoText : public BehaviourV2 {
    DESCRIBED
public:
    const std::string& GetText() const { return text; }
    void SetText(std::string);  // there from the next frame on
    Color GetColor() const { return color; }
    void SetColor(Color);

private:
    void AfterAwake() override;

    Ref<FastContextualParagraphCreator> paragraphCreator;
    std::string RegularTextTemplate = "regular_text";
    Color startupColor{0, 0, 1, 1};
    std::string text;
    Color color;
    Ref<Node> waitingRoom;  // for a text that has no place in a line yet
};

// What the component tester applies to a KelmoText.
class TextModel : public Object {
    DESCRIBED
public:
    std::string text;
    std::string color;
};

}  // namespace Kelmo
