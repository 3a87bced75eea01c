/*
 * Rewrites the Json of questions in place: it fills in missing keys, drops those that do not
 * count, picks a picture size and takes superscript tags out of the texts. A whole reply first
 * loses the entries that are not objects, then each question goes through the light step and the
 * tag step, in that order. Apart from this, texts can be adapted to the locale, which changes only
 * French quotations.
 */
#include "mission/question/preprocess.h"

#include <algorithm>
#include <regex>

namespace Kelmo::App::Mission::Preprocess {

using namespace Engine;

static bool IsOneOf(std::string_view type, std::initializer_list<std::string_view> types) {
    return std::ranges::find(types, type) != types.end();
}

static void ReplaceAll(std::string& text, std::string_view part, std::string_view with) {
    // Going on behind the inserted text keeps a replacement that contains the part from being
    // replaced again without end. The part must not be empty.
    for (std::size_t at = 0; (at = text.find(part, at)) != std::string::npos; at += with.size())
        text.replace(at, part.size(), with);
}

// One of the ways to write the right answer is the one to show.
static void EnsurePreferredAnswer(Json& question) {
    const auto answers = question.find("answers");
    if (answers == question.end() || !answers->is_array() || answers->empty()) return;
    const auto isPreferred = [](const Json& answer) { return ValueAt<bool>(answer, "is_preferred"); };
    // Only the first answer is marked, and only if none is marked yet. An explicit false counts
    // like a missing key, so of {a} and {b, false} it is a that becomes preferred.
    if (std::ranges::none_of(*answers, isPreferred) && answers->front().is_object())
        answers->front()["is_preferred"] = true;
}

// The server keeps each picture in several sizes, and names a small one.
static void ChooseImageSize(Json& question, bool isPuzzle) {
    const std::string url = ValueAt<std::string>(question, "image_url");
    const auto choose = [&](std::string_view size, std::string_view better) {
        if (url.find(size) == std::string::npos) return false;
        std::string chosen = url;
        ReplaceAll(chosen, size, isPuzzle ? "/460x460/" : better);
        question["image_url"] = chosen;
        return true;
    };
    // The larger size is tried first and a hit ends the search, so one picture is not raised
    // twice: "/400x0/800x0/a.png" becomes "/400x0/1024x0/a.png". A puzzle gets "/460x460/" from
    // either size. An address with neither stays as it is.
    choose("/800x0/", "/1024x0/") || choose("/400x0/", "/800x0/resp/");
}

static void ApplyLightPreprocessing(Json& question) {
    const std::string type = ValueAt<std::string>(question, "question_type");
    // Only the presence of the key matters: even with false the text stays, and without the key it
    // is emptied.
    if (!question.contains("can_display_question_text")) question["question"] = "";  // its value does not count
    question.erase("can_display_question_text");
    if (IsOneOf(type, {"puzzle", "coloringpicture", "matching", "extrememultiselect"}))
        question.erase("can_allow_image_full_screen");
    // emplace adds a key only where it is missing, so what the server sent is kept.
    question.emplace("did_you_know", "");
    question.emplace("did_you_know_audio_url", nullptr);
    // Without image_url, the choice of a size below finds nothing to change.
    if (!ValueAt<std::string>(question, "text_image_url").empty()) question.erase("image_url");
    if (type == "open") EnsurePreferredAnswer(question);
    if (type == "puzzle") question.emplace("pieces_count", 4);
    if (type != "coloringpicture") ChooseImageSize(question, type == "puzzle");
}

static std::string RemoveUnWantedTags(std::string text) {
    // The tags go but their content stays: "m<sup>2</sup>" becomes "m2".
    for (const char* unwantedTag : {"<sup>", "</sup>"}) ReplaceAll(text, unwantedTag, "");
    return text;
}

void PreprocessQuestion(Json& question) {
    ApplyLightPreprocessing(question);
    // Reading both as text also turns a number into a string: 7 becomes "7".
    for (const char* key : {"did_you_know", "question"})
        question[key] = RemoveUnWantedTags(ValueAt<std::string>(question, key));
}

void PreprocessQuestions(Json& reply) {
    const auto questions = reply.find("questions");
    if (questions == reply.end() || !questions->is_array()) return;
    // This has to come before the loop, which puts keys into every entry, and only objects can
    // take them.
    std::erase_if(questions->get_ref<Json::array_t&>(), [](const Json& question) { return !question.is_object(); });
    for (Json& question : *questions) PreprocessQuestion(question);
}

// French has a space inside its quotation marks, at which no line may break.
static std::string ApplyNonBreakingSpacesConstraint(const std::string& text) {
    // The lazy group ends at the nearest closing mark, so two quotations in one sentence are
    // matched apart. Only ordinary spaces match, so a second pass changes nothing.
    static const std::regex quotation("« (.*?) »");
    return std::regex_replace(text, quotation, "«\u00A0$1\u00A0»");
}

std::string ApplyLocaleSpecificStrategy(std::string text, std::string_view locale) {
    return locale == "fr-FR" ? ApplyNonBreakingSpacesConstraint(text) : text;
}

}  // namespace Kelmo::App::Mission::Preprocess
