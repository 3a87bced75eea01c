/*
 * Names the fields of a test suite that JSON can fill.
 */
#include "tools/scene/test_suite_data_set.h"

namespace Kelmo::TDD {

DESCRIBE(TestSuiteDataSet, json<&T::title, &T::runAsSegmentation, &T::forceSenior, &T::forceMedior, &T::tests>())

}  // namespace Kelmo::TDD
