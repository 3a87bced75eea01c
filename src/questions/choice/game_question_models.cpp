#include "questions/choice/game_question_models.h"
#include "engine/objects/json.h"

namespace Kelmo::App::Mission {

DESCRIBE(CatapultQuestionModel,
    extends<QuestionLite>(), json<&T::answers, &T::IsMultiSelect>(), tells<&T::ProvideSpec>())
DESCRIBE(CatapultQuestionTextModel,
    extends<QuestionLite>(), json<&T::answers, &T::IsMultiSelect>(), tells<&T::ProvideSpec>())
DESCRIBE(DanceDJImageModel, extends<SelectQuestionModel>(), tells<&T::ProvideSpec>())
DESCRIBE(DanceDJModel, extends<SelectQuestionModel>(), tells<&T::ProvideSpec>())
DESCRIBE(BubblePopperModel,
    extends<QuestionLite>(), json<&T::answers, &T::IsMultiSelect>(),
    json<&T::answer_delay_in_seconds, &T::answer_time_in_seconds, &T::max_bubbles, &T::max_speed, &T::min_speed>(),
    tells<&T::ProvideSpec>())

}  // namespace Kelmo::App::Mission
