// Evens out the faces of the answers to one question.
#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "questions/answers/choice_answer_delegate.h"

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

// Words have the size that suits their length.
class TextQuestionPanelTweaker : public Component, public ILayoutTweaker {
    DESCRIBED
public:
    void TweakLayout(const AnswerFaces&) override {}
};

}  // namespace Kelmo::App::Mission
