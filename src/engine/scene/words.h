// How templates and animations are written: lines of words, with values given as key=value.
#pragma once

#include "engine/objects/describe.h"

#include <string>
#include <vector>

namespace Engine {

// Splits at spaces outside quotes and drops the quotes. A word that begins with # ends the line.
std::vector<std::string> WordsOf(std::string_view line);

struct Assignment {
    const Member* property;
    std::string text;
};

// Reads "key=value" for a property of the class or of its bases.
Assignment AssignmentOf(const std::string& word, const ClassInfo&);

const Member* FindProperty(const ClassInfo&, std::string_view key);  // null when there is none

}  // namespace Engine
