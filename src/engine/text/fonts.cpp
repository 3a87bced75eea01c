#include "engine/text/fonts.h"
#include "engine/objects/console.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <set>

namespace Engine {

static const std::string symbols = "Symbols";  // has the characters that the others lack

// The rounded font draws a small l as it draws a capital I. One that stands alone comes from the plain font, where it
// has a tail: who is learning letters could not tell it otherwise.
static const std::string rounded = "Baloo-Bold", plain = "Nunito-ExtraBold";

Ref<Font> Fonts::Load(const std::string& name) {
    if (const auto font = known.find(name); font != known.end()) return font->second;
    const Ref<Font> fallback = name == symbols ? nullptr : Load(name == rounded ? plain : symbols);
    Ref<Font> font = Make<Font>(folder / (name + ".ttf"), fallback);
    if (font->IsBroken()) font = nullptr;
    return known[name] = font;
}

Ref<Font> Fonts::Find(const std::string& name) {
    const Ref<Font> font = Load(name);
    if (!font) throw std::invalid_argument("there is no font " + name + ", or it is broken");
    return font;
}

Ref<Font> Fonts::Get(const std::string& name) {
    try {
        return Find(name);
    } catch (const std::invalid_argument& error) {
        Console::Write({ConsoleKind::Error, error.what()});
        return Any();
    }
}

Ref<Font> Fonts::Any() {
    std::error_code noFolder;
    std::set<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder, noFolder)) names.insert(file.path().stem());
    for (const std::string& name : names)
        if (const Ref<Font> font = Load(name)) return font;
    return Make<Font>("");
}

void Read(const Setting& setting, Ref<Font>& target) {
    target = setting.scope.stage.Shared<Fonts>().Find(std::string(setting.text));
}

}  // namespace Engine
