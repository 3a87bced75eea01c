#include "testing/test_users.h"

namespace Kelmo {

DESCRIBE(TestUsers)

}  // namespace Kelmo
