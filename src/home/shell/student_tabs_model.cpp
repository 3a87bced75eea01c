#include "home/shell/student_tabs_model.h"

namespace Kelmo {

DESCRIBE(StudentTabsModel, singleton(), constructor<T, Ref<Bus>>(), json<&T::tabs>(), tells<&T::ProvideSpec>())

void StudentTabsModel::OnAllModelized() {
    bus->Publish(NavigationTabsSignals::cmd_tabs_refresh, Ref<StudentTabsModel>(*this));
}

}  // namespace Kelmo
