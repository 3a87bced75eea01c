#include "backend/school/units.h"

#include "engine/objects/unicode.h"

#include <algorithm>

namespace Backend {

void Units::Add(const Texts& ways) {
    constexpr std::string_view number = "…";
    Unit& unit = units.emplace_back();
    for (const std::string& way : ways) {
        const std::size_t at = way.find(number);
        unit.push_back({way.substr(0, at), way.substr(at + number.size())});
    }
}

// ---- what is written

// Whoever is asked for a word, such as "minuten", has to spell it.
static bool WantsAmount(const Json& answers) {
    const auto isPreferred = [](const Json& answer) { return answer.value("is_preferred", false); };
    const auto marked = std::ranges::find_if(answers, isPreferred);
    const std::string best = (marked != answers.end() ? *marked : answers.front()).at("answer");
    return std::ranges::any_of(Engine::CharactersOf(best), Engine::IsDigit);
}

static bool IsInDigits(std::string_view text) {
    const std::u32string characters = Engine::CharactersOf(text);
    return std::ranges::any_of(characters, Engine::IsDigit) && std::ranges::none_of(characters, Engine::IsLetter);
}

static std::string_view Between(std::string_view before, std::string_view text, std::string_view behind) {
    if (text.size() <= before.size() + behind.size()) return "";
    const std::string_view start = text.substr(0, before.size()), end = text.substr(text.size() - behind.size());
    if (!Engine::EqualIgnoringCase(start, before) || !Engine::EqualIgnoringCase(end, behind)) return "";
    return Engine::Trim(text.substr(before.size(), text.size() - before.size() - behind.size()));
}

// A number in words is known by standing among the answers itself.
std::string Units::NumberIn(const std::string& text, const Unit& unit, const Texts& answers) {
    for (const auto& [before, behind] : unit) {
        const std::string_view number = Between(Engine::Trim(before), text, Engine::Trim(behind));
        if (IsInDigits(number) || std::ranges::count(answers, number)) return std::string(number);
    }
    return "";
}

const Units::Unit* Units::UnitOf(const Texts& amounts, const Texts& answers) const {
    const auto isShared = [&](const Unit& unit) {
        return std::ranges::none_of(amounts, [&](const auto& text) { return NumberIn(text, unit, answers).empty(); });
    };
    const auto found = std::ranges::find_if(units, isShared);
    return found != units.end() ? &*found : nullptr;
}

// ---- what counts as well

// "60" and "zestig" take the unit of "60 minuten", but not that of "1 uur": "60 uur" is wrong.
std::set<std::string> Units::OtherForms(const Json& answers) const {
    if (answers.empty() || !WantsAmount(answers)) return {};
    Texts texts, amounts;
    for (const Json& answer : answers) {
        std::string& text = texts.emplace_back(answer.at("answer"));
        if (text.ends_with('.')) text.pop_back();  // the app does not mind it
    }
    std::ranges::copy_if(texts, std::back_inserter(amounts), [&](const auto& text) { return UnitOf({text}, texts); });
    if (amounts.empty()) return {};

    const Unit* shared = UnitOf(amounts, texts);
    const auto isBareToo = [&](const std::string& amount) {
        return std::ranges::count(texts, NumberIn(amount, *shared, texts)) > 0;
    };
    if (shared && std::ranges::none_of(amounts, isBareToo)) shared = nullptr;
    std::set<std::string> others;
    for (const std::string& text : texts) {
        const Unit* const unit = shared ? shared : UnitOf({text}, texts);
        if (!unit) continue;
        const std::string number = NumberIn(text, *unit, texts);
        for (const auto& [before, behind] : *unit) others.insert(before + (number.empty() ? text : number) + behind);
    }
    for (const std::string& text : texts) others.erase(text);
    return others;
}

}  // namespace Backend
