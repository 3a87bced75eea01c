#include "questions/dots/dots_first_time_modal.h"
#include "engine/scene/setting.h"
#include "questions/dots/dots_signals.h"

namespace Kelmo::App::Mission {

DESCRIBE(ConnectTheDotsFirstTimeModalModel, tells<&T::ProvideSpec>())
DESCRIBE(ConnectTheDotsFirstTimeModal, inject<&T::babel>(), child<&T::panel>(), applies<&T::ApplyModel>())

void ConnectTheDotsFirstTimeModal::ApplyModel(const Ref<ConnectTheDotsFirstTimeModalModel>&) {
    panel->ApplyModel({.title = babel->GetText("Draw a line to connect the dots"),
                       .button_text = babel->GetText("OK"),
                       .button_command = std::string(SignalsConnectTheDots::cmd_Close_First_Time_Modal)});
}

}  // namespace Kelmo::App::Mission
