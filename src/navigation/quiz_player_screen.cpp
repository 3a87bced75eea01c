#include "navigation/quiz_player_screen.h"

namespace Kelmo {

DESCRIBE(QuizPlayerModel, tells<&T::ProvideSpec>())
DESCRIBE(QuizPlayerScreen, applies<&T::ApplyModel>())

}  // namespace Kelmo
