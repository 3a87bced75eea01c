#include "home/lexora/lexora_workflow.h"
#include "core/signals/content_signals.h"
#include "home/content/route_models.h"
#include "navigation/screen_stack_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(LexoraWorkflow,
    inject<&T::homeModel>(),
    on<&T::LexoraShowChooseProviderScreen>(LexoraSignals::cmd_Lexora_Choose_Provider),
    on<&T::OnTrainerCategoryListNavigation>(ContentSignals::model_content_tree_root_subject))

void LexoraWorkflow::LexoraShowChooseProviderScreen() {
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, ChooseProviderScreenModel::Route());
}

void LexoraWorkflow::OnTrainerCategoryListNavigation() {
    if (homeModel->dictavo && homeModel->dictavo->show_provider_nag_screen) LexoraShowChooseProviderScreen();
}

}  // namespace Kelmo::App::Mission
