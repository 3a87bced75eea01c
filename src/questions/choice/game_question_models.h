// Questions whose answers are thrown at, danced to or popped. The games that show them pick their answers like any
// other choice.
#pragma once

#include "questions/choice/question_models.h"

namespace Kelmo::App::Mission {

class CatapultQuestionModel : public QuestionLite, public RouteType<"select_image_answer_catapult"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    bool IsMultiSelect = false;
};

class CatapultQuestionTextModel : public QuestionLite, public RouteType<"select_text_answer_catapult"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    bool IsMultiSelect = false;
};

class DanceDJImageModel : public SelectQuestionModel, public RouteType<"select_image_answer_minigame_01"> {
    DESCRIBED
public:
    using RouteType<"select_image_answer_minigame_01">::Type;
    using RouteType<"select_image_answer_minigame_01">::ProvideSpec;
};

class DanceDJModel : public SelectQuestionModel, public RouteType<"select_text_answer_minigame_01"> {
    DESCRIBED
public:
    using RouteType<"select_text_answer_minigame_01">::Type;
    using RouteType<"select_text_answer_minigame_01">::ProvideSpec;
};

class BubblePopperModel : public QuestionLite, public RouteType<"extrememultiselect_bubble_popper"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    float answer_delay_in_seconds = 0;
    float answer_time_in_seconds = 0;
    int max_bubbles = 0;
    float max_speed = 0;
    float min_speed = 0;
    bool IsMultiSelect = false;
};

}  // namespace Kelmo::App::Mission
