#include "app/welcome/welcome_module.h"

namespace Kelmo {

DESCRIBE(WelcomeModule, inject<&T::manager>())

}  // namespace Kelmo
