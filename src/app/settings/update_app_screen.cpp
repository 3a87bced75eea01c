#include "app/settings/update_app_screen.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

static constexpr Command<std::string> cmd_Update{"cmd://update-screen/update"};

DESCRIBE(AppUpdateModel, tells<&T::ProvideSpec>())
DESCRIBE(UpdateAppScreen,
    inject<&T::babel, &T::device>(),
    child<&T::updateButton>("ButtonUpdate"), child<&T::skipButton>("ButtonSkip"),
    applies<&T::ApplyModel>(),
    on<&T::OpenStore>(cmd_Update))

void UpdateAppScreen::ApplyModel(const Ref<AppUpdateModel>& shown) {
    model = shown;
    updateButton->ApplyModel(ButtonFor(babel->GetText("Update"), cmd_Update, model->store_url));
    skipButton->ApplyModel(ButtonFor(babel->GetText("Not now, thanks!"), ScreenStackSignals::cmd_Back));
    skipButton->node->SetActive(!model->need_force_update);
}

}  // namespace Kelmo
