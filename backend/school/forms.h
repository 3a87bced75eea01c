// What content/forms.json says of the files that teachers write. content/check.py goes by the same description, so that
// the server never leaves out what the check has found sound.
#pragma once

#include "engine/objects/json.h"

#include <filesystem>
#include <map>
#include <regex>
#include <string>

namespace Backend {

using Engine::Json;

class Forms {
public:
    Forms(const Json& described, std::filesystem::path art);

    // Throws std::runtime_error with the first fault and its place: 'level 2, question 3: "answers" is missing'.
    void Check(const Json& written, const std::string& form) const;

private:
    struct Spot;

    void Add(const std::string& name, const Json& described, Json base);
    void CheckValue(const Json& value, const Json& rule, const Spot&) const;
    void CheckObject(const Json& object, const Json& form, const Spot&) const;
    void CheckList(const Json& list, const Json& rule, const Spot&) const;
    const Json& VariantFor(const Json& object, const Json& form, const Spot&) const;
    bool Is(const std::string& kind, const Json& value) const;

    std::map<std::string, Json> forms;
    std::map<std::string, std::regex> patterns;
    std::filesystem::path art;
};

}  // namespace Backend
