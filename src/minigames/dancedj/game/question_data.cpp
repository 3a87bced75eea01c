#include "minigames/dancedj/game/question_data.h"

#include "engine/scene/setting.h"

namespace Kelmo::App::DanceDJ {

DESCRIBE(QuestionData, extends<Asset>())
DESCRIBE(DebugHandler, property<&T::questionData>())

bool QuestionData::HasImageAnswers() const {
    return std::ranges::any_of(answers, [](const Answer& answer) { return !answer.image_url.empty(); });
}

}  // namespace Kelmo::App::DanceDJ
