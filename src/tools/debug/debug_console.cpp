#include "tools/debug/debug_console.h"

#include "core/thrown.h"
#include "engine/drawing/color_table.h"
#include "engine/objects/unicode.h"

#include <cstdio>

namespace Kelmo::Debug {

DESCRIBE(DebugColorHandler,
    property<&T::busMessageColor, &T::getAPIColor, &T::postAPIColor, &T::exceptionColor>(),
    child<&T::busExplanationImage>("bus"), child<&T::getExplanationImage>("get"),
    child<&T::postExplanationImage>("post"), child<&T::exceptionExplanationImage>("exception"))

DESCRIBE(DebugConsole,
    property<&T::bigConsoleTextField, &T::smallConsoleTextField, &T::debugColorHandler, &T::debugWindow,
             &T::debugDot>())

static std::string Explain(Graphic& legend, Color color) {
    legend.color = color;
    const Rgba bytes = color;
    char hex[sizeof "#RRGGBB"];
    std::snprintf(hex, sizeof hex, "#%02X%02X%02X", bytes.r, bytes.g, bytes.b);
    return hex;
}

void DebugColorHandler::OnCreated() {
    busMessageColorHex = Explain(*busExplanationImage, busMessageColor);
    getAPIColorHex = Explain(*getExplanationImage, getAPIColor);
    postAPIColorHex = Explain(*postExplanationImage, postAPIColor);
    exceptionColorHex = Explain(*exceptionExplanationImage, exceptionColor);
}

std::string DebugColorHandler::ApplyStyleIfNeeded(const std::string& text) const {
    if (text.find("OAuth2ApiService") != text.npos) return text;
    const std::pair<const char*, const std::string&> styles[] = {{"Exception", exceptionColorHex},
                                                                 {"Bus", busMessageColorHex},
                                                                 {"GET", getAPIColorHex},
                                                                 {"POST", postAPIColorHex}};
    for (const auto& [word, hex] : styles)
        if (text.find(word) != text.npos) return "<color=" + hex + ">" + text + "</color>";
    return text;
}

void DebugConsole::OnCreated() {
    Console::written.Add(*this, [this](const ConsoleLine& line) { HandleLog(line); });
    debugWindow->OnClearClicked.Add(*this, [this] { debugDot->HideExceptionFlag(); });
}

static void Prepend(Text& console, const std::string& line) {
    console.text.insert(0, line + "\n");
    if (console.text.size() > DebugConsole::MAX_SIZE)
        console.text.resize(FirstUtf16Units(console.text, DebugConsole::MAX_SIZE).size());
}

void DebugConsole::HandleLog(const ConsoleLine& line) {
    if (!bigConsoleTextField || !debugDot) return;  // the scene is being taken down
    const bool isException = line.kind == ConsoleKind::Exception || WasThrown(line);
    const std::string text = (isException ? "Exception: " : "") + std::string(line.text);
    const std::string styled = debugColorHandler->ApplyStyleIfNeeded(text);
    Prepend(*bigConsoleTextField, styled);
    if (text.find("Exception") == text.npos) return;
    debugDot->ShowExceptionFlag();
    Prepend(*smallConsoleTextField, styled);
}

}  // namespace Kelmo::Debug
