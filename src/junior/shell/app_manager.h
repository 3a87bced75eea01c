// Is there from the edition's start until the child logs out, with what lies below it: the sound and the error queue.
// For that time the screen is the edition's: on its side, with its own units and its own feel for a drag.
#pragma once

#include "junior/common/service.h"

namespace Kelmo::Junior {

class AppManager : public JuniorComponent {
    DESCRIBED
public:
    static Weak<AppManager>& instance(Stage& stage) { return stage.Shared<Weak<AppManager>>(); }
    static void LogOut(Stage&);  // and leads back to the login page

private:
    void OnCreated() override;
    void OnResized() override;
    void OnAppPaused(bool on) override;
    void DestroyAppManager();

    Vec2 formerReference;  // that of the login page
};

}  // namespace Kelmo::Junior
