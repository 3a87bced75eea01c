#include "backend/missions/passages.h"

namespace Backend {

static std::string WithAddressesOfPictures(Visit& visit, std::string markup) {
    constexpr std::string_view opening = "<img src=\"";
    for (std::size_t at = 0; (at = markup.find(opening, at)) != markup.npos;) {
        at += opening.size();
        const std::size_t length = markup.find('"', at) - at;
        markup.replace(at, length, visit.Picture(markup.substr(at, length)));
    }
    return markup;
}

static std::string LevelOf(const Json& question) {
    const std::string id = question.at("id");  // "reading/verhalen/2/7"
    return id.substr(0, id.rfind('/'));
}

Json PassageOf(Visit& visit, const Json& question) {
    const LevelRef level = visit.school->FindLevel(LevelOf(question));
    if (!level || !question.contains("get_text_snippet")) return nullptr;
    const std::string href = question["get_text_snippet"].at("href");
    for (Json passage : level->snippets) {
        const std::string id = passage.at("id");
        if (!href.ends_with("snippets/" + id)) continue;
        passage["type"] = "QuestionTextSnippet";
        passage.emplace("font_size", 14);
        passage["id"] = std::atoi(id.c_str());
        passage["snippet"] = WithAddressesOfPictures(visit, passage.at("snippet"));
        return passage;
    }
    return nullptr;
}

void SendPassageAhead(Visit& visit, const QuestionMade& made) {
    if (!made.question.contains("get_text_snippet")) return;
    Json& href = made.question["get_text_snippet"]["href"];
    href = "/v3/missions/" + LevelOf(made.question) + "/" + href.get<std::string>();
    if (Json passage = PassageOf(visit, made.question); !passage.is_null()) visit.SendAhead(href, std::move(passage));
}

}  // namespace Backend
