// The app's fonts, by the names of their files: stage.Shared<Fonts>().
#pragma once

#include "engine/text/font.h"

#include <map>

namespace Engine {

struct Setting;

class Fonts {
public:
    std::filesystem::path folder = "assets/fonts";

    Ref<Font> Find(const std::string& name);  // throws std::invalid_argument where there is none that can be used
    Ref<Font> Get(const std::string& name);   // reports it and returns another one instead
    Ref<Font> Any();

private:
    Ref<Font> Load(const std::string& name);  // null where there is none

    std::map<std::string, Ref<Font>> known;
};

void Read(const Setting&, Ref<Font>&);  // its name

}  // namespace Engine
