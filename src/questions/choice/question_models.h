// Questions with a list of answers, as the routes to their screens carry them: one class for each type of route.
#pragma once

#include "mission/question/question_lite.h"
#include "net/data/data_spec.h"

namespace Kelmo::App::Mission {

// What the router and the mission player find the class by.
template <Engine::ConstantText name>
struct RouteType {
    static constexpr std::string_view Type = name;
    static DataSpec ProvideSpec() { return DataSpec(std::string(Type)); }
};

class SelectQuestionModel : public QuestionLite, public RouteType<"select_text_answer_standard"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    bool IsMultiSelect = false;
};

class BasicImageAnswerQuestionModel : public SelectQuestionModel, public RouteType<"select_image_answer_standard"> {
    DESCRIBED
public:
    using RouteType<"select_image_answer_standard">::Type;
    using RouteType<"select_image_answer_standard">::ProvideSpec;
};

class BasicImageAnswerMultiQuestionModel : public QuestionLite, public RouteType<"multiselect_image_answer_standard"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    bool IsMultiSelect = true;
};

class BasicMultiTextAnswerQuestionModel : public QuestionLite, public RouteType<"multiselect_text_answer_standard"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
    bool IsMultiSelect = true;
};

class BasicTextAnswerOldQuestionModel : public QuestionLite, public RouteType<"select_text_answer_standard_old"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
};

class BasicTextAnswerQuestionOpenModel : public QuestionLite, public RouteType<"open_standard"> {
    DESCRIBED
public:
    std::vector<Ref<AnswerLite>> answers;
};

class OpenNoFeedbackQuestionModel : public SelectQuestionModel, public RouteType<"open_no_feedback"> {
    DESCRIBED
public:
    using RouteType<"open_no_feedback">::Type;
    using RouteType<"open_no_feedback">::ProvideSpec;
};

class StoryQuestionModel : public QuestionLite, public RouteType<"select_text_answer_story"> {
    DESCRIBED
};

}  // namespace Kelmo::App::Mission
