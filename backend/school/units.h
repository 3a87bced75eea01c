// The ways to write each unit, from content/LANGUAGE/units.json: where "6 cm" is right, "6 centimeter" is.
#pragma once

#include "engine/objects/json.h"

#include <set>
#include <string>
#include <vector>

namespace Backend {

using Engine::Json;

class Units {
public:
    void Add(const std::vector<std::string>& ways);  // to write one unit, with … for its number

    // What says the same as the typed answers of a question, and is not among them.
    std::set<std::string> OtherForms(const Json& answers) const;

private:
    struct Way {
        std::string before, behind;  // its number
    };
    using Unit = std::vector<Way>;
    using Texts = std::vector<std::string>;

    static std::string NumberIn(const std::string& text, const Unit&, const Texts& answers);  // "" without that unit
    const Unit* UnitOf(const Texts& amounts, const Texts& answers) const;                     // the first that all have

    std::vector<Unit> units;
};

}  // namespace Backend
