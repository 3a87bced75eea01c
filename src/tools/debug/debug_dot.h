// The dot that floats above every screen of a development build, and opens the debug window.
#pragma once

#include "account/users/base_user.h"
#include "core/behaviour_v2.h"
#include "core/i18n/locale.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"
#include "engine/text/text.h"
#include "mission/question/mission_screen.h"
#include "tools/debug/debug_login_panel.h"

namespace Kelmo::Debug {

namespace DebugSignals {
inline constexpr Command<> cmd_EnterLoginScreen{"cmd://user-login"};
inline constexpr Command<> cmd_QuitLoginScreen{"cmd://user-logout"};
}  // namespace DebugSignals

// Shows the tools until a user without the right to them logs in, and again from one who has it. So developers have
// them on the login screens, where the list of debug accounts is of use.
class DebugAccess : public BehaviourV2 {
    DESCRIBED

    void OnStarted() override { WhenCurrentUserChanged(nullptr); }
    void WhenCurrentUserChanged(const Ref<BaseUser>&);

    Ref<Node> tools;
};

class DebugDot : public BehaviourV2, public DragHandler, public ClickHandler {
    DESCRIBED

public:
    void LoginPanelToggleChanged(bool visible);
    void ToggleAnswerIcons() { answerIcons->SetActive(!answerIcons->IsSwitchedOn()); }
    void ShowExceptionFlag() { redFlag->SetActive(true); }
    void HideExceptionFlag() { redFlag->SetActive(false); }

private:
    void OnStarted() override;
    void OnDrag(Pointer&) override;
    void OnClick(Pointer&) override { debugPanel->SetActive(!debugPanel->IsSwitchedOn()); }

    void OnLoginScreen() { DisplayLoginPanel(true); }
    void ExitLoginScreen() { DisplayLoginPanel(false); }
    void WhenQuestionChanged(const App::Mission::IMissionScreenModel&);
    void GetLocale(const KelmoLocale&);
    void DisplayLoginPanel(bool visible);
    void OnLowMemory();

    Ref<Preferences> preferences;
    Ref<Node> debugPanel, answerIcons, redFlag;
    Ref<DebugLoginPanel> loginPanel;
    Ref<Picture> lowMemoryIcon;
    Ref<Text> questionIDText;
    Color stagingColor{0, 0, 1, 1}, liveColor{1, 1, 1, 1};

    bool loginPanelVisible = false;
    std::string locale;  // "nl"
    Ref<Sequence> lowMemoryHide;
};

}  // namespace Kelmo::Debug
