#include "backend/school/level_checks.h"

#include "engine/objects/unicode.h"

#include <algorithm>
#include <stdexcept>

namespace Backend {

using Engine::Json;

// ---- passages. The app cuts them into these blocks: nobody sees what stands between them, and everybody what it does
// not know

static constexpr std::string_view blocks[] = {"<p>", "<h2>", "<figure>"};
static constexpr std::string_view inBlocks[] = {"<b>",  "</b>",   "<i>",          "</i>",         "<u>",
                                                "</u>", "</ref>", "<figcaption>", "</figcaption>"};

static constexpr std::string_view picture = "<img src=\"";

static bool CanStandInBlock(std::string_view mark) {
    return std::ranges::count(inBlocks, mark) || mark.starts_with("<ref ") || mark.starts_with(picture);
}

// Of a tag or a code such as "&nbsp;" at the start of a text; 0 when there is none.
static std::size_t LengthOfMark(std::string_view text) {
    const auto isLetter = [&](std::size_t at) {
        return at < text.size() && std::isalnum(static_cast<unsigned char>(text[at]));
    };
    const bool isTag = text.starts_with('<') && isLetter(text.substr(1).starts_with('/') ? 2 : 1);
    const bool isCode = text.starts_with('&') && isLetter(text.substr(1).starts_with('#') ? 2 : 1);
    const std::size_t end = text.find_first_of(isTag ? "<>" : "; ", 1);
    return (isTag || isCode) && end != text.npos && text[end] == (isTag ? '>' : ';') ? end + 1 : 0;
}

static void CheckMarks(std::string_view passage, const Forms& forms) {
    std::string block;  // the one that is open
    while (!passage.empty()) {
        const std::size_t length = LengthOfMark(passage);
        const std::string part(passage.substr(0, length ? length : passage.find_first_of("<&", 1)));
        passage.remove_prefix(part.size());
        if (length == 0) {
            if (block.empty() && !Engine::Trim(part).empty())
                throw std::runtime_error('"' + part.substr(0, part.find(' ', 20)) +
                                         "\" stands outside of <p> and </p>");
        } else if (std::ranges::count(blocks, part)) {
            if (!block.empty()) throw std::runtime_error(block + " is not closed before the next " + part);
            block = part;
        } else if (!block.empty() && part == "</" + block.substr(1)) {
            block.clear();
        } else if (block.empty() || !CanStandInBlock(part)) {
            throw std::runtime_error(part + " means nothing in a passage");
        } else if (part.starts_with(picture)) {
            const std::size_t begin = picture.size();
            forms.Check(part.substr(begin, part.find('"', begin) - begin), "picture");
        }
    }
    if (!block.empty()) throw std::runtime_error(block + " is not closed");
}

// ---- parts that belong together

static void CheckPassage(const Json& question, const Json& passages) {
    if (!question.contains("get_text_snippet")) return;
    const std::string name = question["get_text_snippet"]["href"];
    const auto isMeant = [&](const Json& passage) { return name == "snippets/" + passage["id"].get<std::string>(); };
    if (std::ranges::none_of(passages, isMeant)) throw std::runtime_error("its level has no passage " + name);
}

static void CheckPlaces(const Json& question) {
    if (question["question_type"] != "draganddrop") return;
    const auto looks = [](const Json& card, const char* text) {
        return std::pair(card.value(text, ""), card.value("image_url", ""));
    };
    for (const Json& place : question["question_medias"]) {
        const auto fits = [&](const Json& answer) { return looks(answer, "answer") == looks(place, "text"); };
        if (!place["can_display"] && std::ranges::none_of(question["answers"], fits))
            throw std::runtime_error("no answer fits the place of " +
                                     place.value("text", place.value("image_url", "")));
    }
}

static void CheckSounds(const Json& question) {
    if (!question.value("can_display_on_screen_keyboard", false)) return;
    std::string spelt;
    for (const std::string sound : question.value("phonemes", Json::array())) spelt += sound;
    if (spelt != question["answers"][0]["answer"].get<std::string>())
        throw std::runtime_error("the phonemes must spell the word");
}

void CheckLevel(const Json& level, const Forms& forms) {
    const Json passages = level.value("snippets", Json::array());
    for (const Json& passage : passages) CheckMarks(passage["snippet"].get_ref<const std::string&>(), forms);
    for (const Json& question : level["questions"]) {
        CheckPassage(question, passages);
        CheckPlaces(question);
        CheckSounds(question);
    }
}

}  // namespace Backend
