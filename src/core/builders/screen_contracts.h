// What screens and workflows may ask to be told, and how large the device is.
#pragma once

namespace Kelmo {

class IVisibility {
public:
    virtual ~IVisibility() = default;
    virtual void OnVisibleChange(bool visible) = 0;
};

class IWorkflowScreen {
public:
    virtual ~IWorkflowScreen() = default;
    virtual void WhenBack() = 0;  // while it owns the back button
};

class IWorkflowScreen_AppResume {
public:
    virtual ~IWorkflowScreen_AppResume() = default;
    virtual void OnAppResume() = 0;  // the screen on top, back from the background
};

class IWorkflowScreen_Transitions {
public:
    virtual ~IWorkflowScreen_Transitions() = default;
    virtual void OnInTransitionComplete() = 0;
};

enum class ScreenSize { Size_9x16, Size_3x4 };  // phone and tablet

class IScreenTemplateChooser {
public:
    virtual ~IScreenTemplateChooser() = default;
    virtual ScreenSize WhichOne() const = 0;
};

}  // namespace Kelmo
