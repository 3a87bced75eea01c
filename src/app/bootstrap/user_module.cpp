#include "app/bootstrap/user_module.h"

namespace Kelmo {

DESCRIBE(UserModule,
    singletonModule(),
    providesSingleton<&T::ProvideUserManager>(),
    providesSingleton<&T::ProvideLoginManager>())

}  // namespace Kelmo
