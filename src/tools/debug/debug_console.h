// The console on the screen: the newest line on top, coloured by what it is about.
#pragma once

#include "tools/debug/debug_dot.h"
#include "tools/debug/debug_window.h"

namespace Kelmo::Debug {

class DebugColorHandler : public Component {
    DESCRIBED

public:
    std::string ApplyStyleIfNeeded(const std::string& text) const;

private:
    void OnCreated() override;

    Color busMessageColor, getAPIColor, postAPIColor, exceptionColor;
    Ref<Graphic> busExplanationImage, getExplanationImage, postExplanationImage, exceptionExplanationImage;
    std::string busMessageColorHex, getAPIColorHex, postAPIColorHex, exceptionColorHex;
};

class DebugConsole : public Component {
    DESCRIBED

public:
    static constexpr std::size_t MAX_SIZE = 20000;  // characters of each of the two texts

private:
    void OnCreated() override;
    void HandleLog(const ConsoleLine&);

    Ref<Text> bigConsoleTextField, smallConsoleTextField;
    Ref<DebugColorHandler> debugColorHandler;
    Ref<DebugWindow> debugWindow;
    Ref<DebugDot> debugDot;
};

}  // namespace Kelmo::Debug
