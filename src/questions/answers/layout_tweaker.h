// Evens out the faces of the answers to one question.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "questions/answers/choice_answer_delegate.h"
#include "questions/tiles/answer_button_text.h"

namespace Kelmo::App::Mission {

using AnswerFaces = std::vector<Ref<IChoiceAnswerDelegate>>;

class ILayoutTweaker {
public:
    virtual ~ILayoutTweaker() = default;
    virtual void TweakLayout(const AnswerFaces&) = 0;
};

// All words get the size of the smallest.
class ImageQuestionPanelTweaker : public Component, public ILayoutTweaker {
    DESCRIBED
public:
    void TweakLayout(const AnswerFaces& faces) override { Start(EvenOut(faces)); }

private:
    static Routine EvenOut(AnswerFaces);
};

// In a list they get the font of the longest, too, and anew whenever there is more or less room.
class TextQuestionPanelTweaker : public Component, public ILayoutTweaker {
    DESCRIBED
public:
    void TweakLayout(const AnswerFaces&) override;

private:
    void OnResized() override { AnswerButtonText::EvenOut(*node, *node); }
};

}  // namespace Kelmo::App::Mission
