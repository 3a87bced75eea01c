// The frame of the debug tabs, and the buttons that all of them share.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/input_field.h"
#include "ui/buttons/the_switch.h"

namespace Kelmo::Debug {

class ConsoleTab : public Component {
    DESCRIBED

public:
    Ref<Text> bigTextContent, smallTextContent;  // the whole log, and only its exceptions
    Event<bool> OnConsoleActivated;

private:
    void OnEnabled() override { OnConsoleActivated(true); }
    void OnDisabled() override { OnConsoleActivated(false); }
};

class DebugWindow : public BehaviourV2 {
    DESCRIBED

public:
    void DisplayTab(int index);

    // A field of the screen that would keep the focus lends it to one of the window, and gets it back.
    void EnableInputFieldFocus(InputField& debugInput);
    void DisableInputFieldFocus();

    void CopyTextFromBigConsole();
    void CopyTextFromSmallConsole();
    void ClearTextFromConsoles();

    void SetLandscapeOrientation() { Turn(true); }
    void SetPortraitOrientation() { Turn(false); }
    void SetDynamicOrientation();
    void ReloadCurrentScene() {}

    Event<> OnClearClicked;

private:
    void OnStarted() override;
    void OnLateUpdate(float) override;

    void ShowConsoleButtons(bool);
    void Turn(bool toLandscape);

    std::vector<Ref<Node>> tabs;
    Ref<ConsoleTab> consoleTab;
    Ref<Node> copyBigButton, copySmallButton, clearButton;
    Ref<TheSwitch> isStagingSwitch;

    std::vector<Ref<InputField>> debugInputFields;
    Ref<InputField> selectedOnScreen;    // in the last frame, since a touch on a debug field takes the focus at once
    Ref<InputField> questionInputField;  // that has lent its focus
    int currentTabIndex = 0;
    Ref<RoutineJob> rotation;  // while the canvas turns with the window
};

}  // namespace Kelmo::Debug
