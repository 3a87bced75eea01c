#include "questions/choice/question_models.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(SelectQuestionModel,
    extends<QuestionLite>(), json<&T::answers, &T::IsMultiSelect>(), tells<&T::ProvideSpec>())
DESCRIBE(BasicImageAnswerQuestionModel, extends<SelectQuestionModel>(), tells<&T::ProvideSpec>())
DESCRIBE(BasicImageAnswerMultiQuestionModel,
    extends<QuestionLite>(), json<&T::answers, &T::IsMultiSelect>(), tells<&T::ProvideSpec>())
DESCRIBE(BasicMultiTextAnswerQuestionModel,
    extends<QuestionLite>(), json<&T::answers, &T::IsMultiSelect>(), tells<&T::ProvideSpec>())
DESCRIBE(BasicTextAnswerOldQuestionModel,
    extends<QuestionLite>(), json<&T::answers>(), tells<&T::ProvideSpec>())
DESCRIBE(BasicTextAnswerQuestionOpenModel,
    extends<QuestionLite>(), json<&T::answers>(), tells<&T::ProvideSpec>())
DESCRIBE(OpenNoFeedbackQuestionModel, extends<SelectQuestionModel>(), tells<&T::ProvideSpec>())
DESCRIBE(StoryQuestionModel, extends<QuestionLite>(), tells<&T::ProvideSpec>())

}  // namespace Kelmo::App::Mission
