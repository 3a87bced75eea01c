/*
 * Checks a JSON value against forms that are themselves described in JSON, and throws a
 * runtime_error with the place of the first fault. The constructor works out the descriptions
 * through Add; after that the checks only read them. CheckValue chooses by the kind of rule, and
 * goes down through CheckObject and CheckList, which call it again for what they hold. On the way
 * each level makes a Spot that points to the one around it, and the message is built from this
 * chain.
 */
#include "backend/school/forms.h"

#include "engine/objects/unicode.h"

#include <algorithm>
#include <stdexcept>

namespace Backend {

// Where a value stands. Put into words only when something is wrong with it.
struct Forms::Spot {
    // Points to a Spot in the stack frame of a caller, so a Spot must not outlive the check that
    // made it.
    const Spot* around = nullptr;  // null for the whole file
    std::string_view name;         // a key, or what the items of a list are
    // Items count from 1, and 0 stands for what is not an item.
    std::size_t number = 0;        // of an item

    // Goes from the outside in and leaves out the whole file, as in "question 3, answer 2".
    std::string Place() const {
        if (!around) return "";
        const std::string outer = around->Place(),
                          own = std::string(name) + (number ? " " + std::to_string(number) : "");
        return outer.empty() ? own : outer + ", " + own;
    }
    [[noreturn]] void FailWithin(const std::string& fault) const {
        const std::string place = Place();
        throw std::runtime_error(place.empty() ? fault : place + ": " + fault);
    }
    // The fault starts with a space and follows its subject: "the" with the form's name for the
    // whole file, "it" for an item whose place is already named, and the key in quotes for the
    // rest.
    [[noreturn]] void Fail(const std::string& fault) const {
        if (!around) throw std::runtime_error("the " + std::string(name) + fault);
        if (number) FailWithin("it" + fault);
        around->FailWithin('"' + std::string(name) + '"' + fault);
    }
};

static std::string Shortened(const Json& value) {
    return std::string(Engine::FirstUtf16Units(Engine::ToText(value), 80));
}

// ---- the description

Forms::Forms(const Json& described, std::filesystem::path art) : art(std::move(art)) {
    for (const auto& [name, form] : described.items()) Add(name, form, Json::object());
}

// Each is kept whole: with what it shares with another, or with the form that it is a variant of.
void Forms::Add(const std::string& name, const Json& described, Json base) {
    // A form named in "also" takes the place of the base passed in, and must have been added
    // before, or at() throws. The patch then goes over it: own keys win, objects are merged, and a
    // null removes a key.
    if (described.contains("also")) base = forms.at(described["also"]);
    base.merge_patch(described);
    if (base.contains("like")) patterns.emplace(name, base["like"].get<std::string>());
    forms.emplace(name, base);
    if (!described.contains("variants")) return;
    // A variant must not inherit these two, or CheckObject would look for the variant of a variant
    // without end.
    base.erase("variants");
    base.erase("depends on");
    // Variants stand among the other forms under their own names, which is where VariantFor finds
    // them.
    for (const auto& [variant, form] : described["variants"].items()) Add(variant, form, base);
}

// ---- values

void Forms::Check(const Json& written, const std::string& form) const { CheckValue(written, form, {.name = form}); }

// A rule is the name of a form or of a kind of value, a choice of values, or what a list holds.
void Forms::CheckValue(const Json& value, const Json& rule, const Spot& spot) const {
    // An object as a rule describes a list. Text is the name of a form, and an array is a choice
    // written in place.
    if (rule.is_object()) return CheckList(value, rule, spot);
    const Json& form = rule.is_string() ? forms.at(rule.get_ref<const std::string&>()) : rule;
    std::string wanted;
    if (form.is_array()) {
        if (std::ranges::count(form, value)) return;
        wanted = "one of " + Engine::ToText(form);
    } else {
        // A form without "is" describes an object. With it, the form is a single value, and "is"
        // also gives the words for the message.
        if (!form.contains("is")) return CheckObject(value, form, spot);
        if (Is(rule.get_ref<const std::string&>(), value)) return;
        wanted = form["is"];
    }
    spot.Fail(" must be " + wanted + ", and is " + Shortened(value));
}

bool Forms::Is(const std::string& kind, const Json& value) const {
    if (kind == "flag") return value.is_boolean();
    if (kind == "number") return value.is_number();
    if (kind == "count") return value.is_number_integer() && value > 0;
    // The kinds above are no texts; all that follow need one.
    if (!value.is_string()) return false;
    const std::string& text = value.get_ref<const std::string&>();
    // Pictures and films are written without their ending: "things/cat" needs things/cat.svg in
    // the art directory.
    if (kind == "picture") return exists(art / (text + ".svg"));
    if (kind == "film") return exists(art / (text + ".mp4"));
    const auto pattern = patterns.find(kind);
    // A kind without a pattern of its own asks for text that is not blank.
    if (pattern == patterns.end()) return !Engine::Trim(text).empty();
    constexpr std::size_t longest = 1000;  // for the standard library matches by recursion
    return text.size() < longest && std::regex_match(text, pattern->second);
}

// ---- objects

const Json& Forms::VariantFor(const Json& object, const Json& form, const Spot& spot) const {
    // The values of the keys, joined by spaces, name the variant: "choice" and "text" give "choice
    // text". Meanwhile keys gathers the same for the message.
    std::string variant, keys;
    for (const std::string key : form["depends on"]) {
        if (!object.contains(key)) spot.FailWithin('"' + key + "\" is missing");
        variant += (variant.empty() ? "" : " ") + Engine::ValueAt<std::string>(object, key);
        keys += (keys.empty() ? "\"" : " with \"") + key + "\": " + Shortened(object[key]);
    }
    if (!form["variants"].contains(variant)) spot.FailWithin("there is no " + keys);
    return forms.at(variant);
}

void Forms::CheckObject(const Json& object, const Json& form, const Spot& spot) const {
    if (!object.is_object()) spot.Fail(" must stand between { and }");
    // Comes after the check for an object, since VariantFor looks up keys in it.
    if (form.contains("variants")) return CheckObject(object, VariantFor(object, form, spot), spot);

    // Static, because part returns a reference to it for a section that the form lacks.
    static const Json none = Json::object();
    const auto part = [&](const char* name) -> const Json& { return form.contains(name) ? form[name] : none; };
    const auto isThere = [&](const std::string& key) { return object.contains(key); };
    const Json &needs = part("needs"), &others = part("may have"), &choice = part("any of");
    for (const auto& [key, rule] : needs.items())
        if (!isThere(key)) spot.FailWithin('"' + key + "\" is missing");
    // One of these is enough, and more are allowed. Each must also stand under "needs" or "may
    // have", or the loop below refuses it.
    if (!choice.empty() && std::ranges::none_of(choice, isThere))
        spot.FailWithin("one of " + Engine::ToText(choice) + " is missing");
    for (const auto& [key, value] : object.items()) {
        const Json& rules = needs.contains(key) ? needs : others;
        if (!rules.contains(key)) spot.FailWithin('"' + key + "\" means nothing here");
        CheckValue(value, rules[key], {&spot, key});
    }
}

// ---- lists

static std::string InWords(const Json& range) {
    // [2] reads "at least 2", [4, 4] reads "4", and [2, 4] reads "2 to 4".
    const std::string least = Engine::ToText(range[0]);
    if (range.size() == 1) return "at least " + least;
    return range[0] == range[1] ? least : least + " to " + Engine::ToText(range[1]);
}

void Forms::CheckList(const Json& list, const Json& rule, const Spot& spot) const {
    if (!list.is_array()) spot.Fail(" must stand between [ and ]");
    const Json& each = rule["each"];
    // An item hangs on what is around the list and not on the list, so its place reads "question
    // 3" without the list's key. Items are checked before the counts, so a fault in one is told
    // first.
    for (std::size_t number = 0; const Json& item : list)
        CheckValue(item, each, {spot.around, each.get_ref<const std::string&>(), ++number});

    const auto isRight = [](const Json& answer) {
        // Only a true flag counts as right. An answer with false, with the text "true" or without
        // the key counts as wrong, as does an item that is no object.
        return answer.is_object() && answer.value("is_correct", Json()) == true;
    };
    const auto right = std::ranges::count_if(list, isRight), all = std::ssize(list);
    const std::tuple<const char*, std::ptrdiff_t, const char*> counts[] = {
        {"count", all, ""},
        {"right", right, " with \"is_correct\": true"},
        {"wrong", all - right, " without \"is_correct\": true"}};
    for (const auto& [name, count, kind] : counts) {
        if (!rule.contains(name)) continue;
        const Json& range = rule[name];
        // Both ends are allowed, and a range of one number has no upper end. Four answers of which
        // one is right have three wrong, which fits [3] and [2, 3] but not [1, 2].
        if (count < range[0] || (range.size() > 1 && count > range[1]))
            spot.Fail(" must hold " + InWords(range) + kind + ", and holds " + std::to_string(count));
    }
}

}  // namespace Backend
