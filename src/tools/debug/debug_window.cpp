#include "tools/debug/debug_window.h"

#include "navigation/screen_interfaces.h"
#include "navigation/screen_stack_signals.h"
#include "tools/debug/staging.h"

namespace Kelmo::Debug {

DESCRIBE(ConsoleTab, property<&T::bigTextContent, &T::smallTextContent>())

DESCRIBE(DebugWindow,
    property<&T::tabs>(),
    child<&T::consoleTab>(), child<&T::copyBigButton>(), child<&T::copySmallButton>(), child<&T::clearButton>(),
    property<&T::isStagingSwitch>(),
    action<&T::DisplayTab, &T::CopyTextFromBigConsole, &T::CopyTextFromSmallConsole, &T::ClearTextFromConsoles>(),
    action<&T::SetLandscapeOrientation, &T::SetPortraitOrientation, &T::SetDynamicOrientation,
           &T::ReloadCurrentScene>())

void DebugWindow::OnStarted() {
    debugInputFields = node->GetAllBelow<InputField>(false);
    for (const Ref<InputField>& field : debugInputFields) {
        field->begun.Add(*this, [this, &input = *field] { EnableInputFieldFocus(input); });
        field->ended.Add(*this, [this](const std::string&, InputField::End) {
            ExecuteInNextFrame([this] { DisableInputFieldFocus(); });
        });
    }
    consoleTab->OnConsoleActivated.Add(*this, [this](bool isActive) { ShowConsoleButtons(isActive); });
    isStagingSwitch->SetValueWithoutNotify(IsDebugStaging(*graph->Get<Preferences>()));
}

void DebugWindow::OnLateUpdate(float) {
    selectedOnScreen = nullptr;
    for (const Ref<InputField>& field : node->stage.Root().GetAllBelow<InputField>())
        if (field->HasFocus() && !std::ranges::count(debugInputFields, field)) selectedOnScreen = field;
}

void DebugWindow::DisplayTab(int index) {
    if (index == currentTabIndex) return;
    tabs.at(std::exchange(currentTabIndex, index))->SetActive(false);
    tabs.at(index)->SetActive(true);
}

void DebugWindow::EnableInputFieldFocus(InputField& debugInput) {
    if (questionInputField || !selectedOnScreen || !selectedOnScreen->keepsFocus) return;
    questionInputField = selectedOnScreen;
    questionInputField->keepsFocus = false;
    debugInput.Focus();
}

void DebugWindow::DisableInputFieldFocus() {
    const auto hasFocus = [](const Ref<InputField>& field) { return field->HasFocus(); };
    if (!questionInputField || std::ranges::any_of(debugInputFields, hasFocus)) return;
    questionInputField->keepsFocus = true;
    std::exchange(questionInputField, nullptr)->Focus();
}

void DebugWindow::ShowConsoleButtons(bool areShown) {
    for (const Ref<Node>& button : {copyBigButton, copySmallButton, clearButton}) button->SetActive(areShown);
}

void DebugWindow::CopyTextFromBigConsole() { node->stage.keyboard.copy(consoleTab->bigTextContent->text); }

void DebugWindow::CopyTextFromSmallConsole() { node->stage.keyboard.copy(consoleTab->smallTextContent->text); }

void DebugWindow::ClearTextFromConsoles() {
    consoleTab->bigTextContent->text.clear();
    consoleTab->smallTextContent->text.clear();
    OnClearClicked();
}

// A desktop has no sensor: it is turned by giving its window another shape.
static Routine FollowWindow(Stage& stage, Ref<Bus> bus) {
    for (;;) {
        const bool isOnItsSide = stage.screen.pixels.x > stage.screen.pixels.y;
        bus->Publish(ScreenStackSignals::cmd_ScaleScreenPhone,
                     isOnItsSide ? ScreenOrientation::Landscape : ScreenOrientation::Portrait);
        co_await Until([&] { return isOnItsSide != (stage.screen.pixels.x > stage.screen.pixels.y); });
    }
}

void DebugWindow::SetDynamicOrientation() {
    if (!rotation) rotation = Start(FollowWindow(node->stage, bus), EndsWhen::Destroyed);
}

void DebugWindow::Turn(bool toLandscape) {
    if (const Ref<RoutineJob> following = std::exchange(rotation, nullptr)) following->Stop();
    graph->Get<Device>()->Turn(toLandscape);
    bus->Publish(ScreenStackSignals::cmd_ScaleScreenPhone,
                 toLandscape ? ScreenOrientation::Landscape : ScreenOrientation::Portrait);
}

}  // namespace Kelmo::Debug
