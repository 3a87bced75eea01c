// What most screens share: the picture of a question, its words, and the way down to the answers.
#pragma once

#include "mission/question/mission_context.h"
#include "mission/question/question_builders.h"
#include "navigation/screen_interfaces.h"
#include "questions/display/question_image.h"
#include "questions/display/question_mascot.h"
#include "questions/display/question_page.h"
#include "questions/display/question_text.h"
#include "ui/scroll/smooth_scroller.h"

namespace Kelmo::App::Mission {

class QuestionArea : public BehaviourV2 {
    DESCRIBED
public:
    void Show(const Ref<QuestionLite>&);
    void Show(const ContentModel& words, const ContentModel& picture, bool hasFilm = false);
    void ShowAnswers(const Ref<Node>& last, float delay);
    void ScrollTo(const Ref<Node>& target, float delay, float speed);
    bool CanScroll();  // there is more than fits

private:
    Ref<QuestionTextBuilder> questionTextBuilder;
    Ref<QuestionImageBuilder> questionImageBuilder;
    Ref<Node> imageParent;
    Ref<QuestionImage> image;
    Ref<QuestionText> question;
    Ref<QuestionMascot> mascot;
    Ref<SmoothScrollerManager> smoothScroller;
};

}  // namespace Kelmo::App::Mission
