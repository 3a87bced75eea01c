// What an answer in a list looks like: words, a picture or a bubble.
#pragma once

#include "mission/question/content_model.h"

#include <limits>

namespace Kelmo::App::Mission {

class IChoiceAnswerDelegate {
public:
    static constexpr int noFontSize = std::numeric_limits<int>::max();  // of a face without words

    virtual ~IChoiceAnswerDelegate() = default;
    virtual void ApplyModel(const Ref<ContentModel>&) = 0;
    virtual void SetAnsweredCorrect() = 0;
    virtual void SetAnsweredWrong() = 0;
    virtual void SetMissed() { SetAnsweredCorrect(); }  // right, but not picked
    virtual void SetUnused() {}                         // neither
    virtual void WhenClicked() = 0;
    virtual int GetFontSize() const = 0;
    virtual void SetFontSize(int) = 0;
    virtual void OnPointerUp() {}
    virtual void OnPointerExit() {}
    virtual void OnPointerEnter() {}
    virtual void OnPointerDown() {}
};

}  // namespace Kelmo::App::Mission
