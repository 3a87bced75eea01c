#include "backend/school/level_checks.h"

#include "engine/objects/unicode.h"

#include <algorithm>
#include <regex>
#include <stdexcept>

namespace Backend {

using Engine::Json;

// ---- passages. The app cuts them into these blocks: nobody sees what stands between them, and everybody what it does
// not know

static constexpr std::string_view blocks[] = {"<p>", "<h2>", "<figure>"};
static constexpr std::string_view inBlocks[] = {"<b>",  "</b>",   "<i>",          "</i>",         "<u>",
                                                "</u>", "</ref>", "<figcaption>", "</figcaption>"};

static bool CanStandInBlock(std::string_view mark) {
    return std::ranges::count(inBlocks, mark) || mark.starts_with("<ref ") || mark.starts_with("<img src=\"");
}

static void CheckMarks(const std::string& passage) {
    static const std::regex marks("</?[a-zA-Z][^<>]*>|&#?[a-zA-Z0-9]+;");
    std::string block;  // the one that is open
    bool isMark = false;
    for (std::sregex_token_iterator part(passage.begin(), passage.end(), marks, {-1, 0}), end; part != end; ++part) {
        const std::string text = *part;
        if (!std::exchange(isMark, !isMark)) {
            if (block.empty() && !Engine::Trim(text).empty())
                throw std::runtime_error('"' + text.substr(0, text.find(' ', 20)) +
                                         "\" stands outside of <p> and </p>");
        } else if (std::ranges::count(blocks, text)) {
            if (!block.empty()) throw std::runtime_error(block + " is not closed before the next " + text);
            block = text;
        } else if (!block.empty() && text == "</" + block.substr(1)) {
            block.clear();
        } else if (block.empty() || !CanStandInBlock(text)) {
            throw std::runtime_error(text + " means nothing in a passage");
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

void CheckLevel(const Json& level) {
    const Json passages = level.value("snippets", Json::array());
    for (const Json& passage : passages) CheckMarks(passage["snippet"]);
    for (const Json& question : level["questions"]) {
        CheckPassage(question, passages);
        CheckPlaces(question);
        CheckSounds(question);
    }
}

}  // namespace Backend
