#include "home/widgets/info_widget.h"
#include "core/signals/login_signals.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(InfoWidgetModel,
    singleton(), constructor<T, Ref<Bus>>(),
    json<&T::ranking, &T::title, &T::image_url>(),
    on<&T::Hide>(LoginSignals::cmd_Logout, UserSignals::cmd_GradeChanged),
    tells<&T::ProvideSpec>())
DESCRIBE(InfoWidget, inject<&T::model>(), child<&T::title>(), child<&T::image>())

DataSpec InfoWidgetModel::ProvideSpec() {
    DataSpec spec("HomeInfoWidget");
    spec.Image("image_url", "ContentNavigation");
    return spec;
}

void InfoWidget::ApplyModel() {
    title->text = model->title;
    image->ApplyModel(model->image_url);
}

}  // namespace Kelmo
