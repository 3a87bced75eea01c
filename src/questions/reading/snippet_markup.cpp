#include "questions/reading/snippet_markup.h"
#include "engine/objects/unicode.h"

#include <algorithm>

namespace Kelmo::App::Mission {

static constexpr std::string_view endsOfParts[] = {"</p>", "</h2>", "</figure>"};

std::string_view Between(std::string_view text, std::string_view open, std::string_view close) {
    const std::size_t at = text.find(open);
    if (at == text.npos) return {};
    text.remove_prefix(at + open.size());
    const std::size_t length = text.find(close);
    return length == text.npos ? std::string_view() : text.substr(0, length);
}

static void Remove(std::string& text, std::string_view tag) {
    for (std::size_t at = 0; (at = text.find(tag, at)) != text.npos;) text.erase(at, tag.size());
}

static SnippetPart MakePart(std::string piece) {
    if (piece.find("<img") != piece.npos) return {SnippetType::Image, std::move(piece)};
    const bool isSubtitle = piece.find("<h2>") != piece.npos;
    return {isSubtitle ? SnippetType::Subtitle : SnippetType::Text, std::move(piece)};
}

std::vector<SnippetPart> CutIntoParts(std::string_view snippet) {
    std::vector<SnippetPart> parts;
    while (true) {
        const std::string_view end = std::ranges::min(endsOfParts, {}, [&](auto tag) { return snippet.find(tag); });
        const std::size_t length = snippet.find(end);
        if (length == snippet.npos) return parts;
        std::string piece(snippet.substr(0, length));
        snippet.remove_prefix(length + end.size());
        Remove(piece, "<p>");
        if (!Engine::Trim(piece).empty()) parts.push_back(MakePart(std::move(piece)));
    }
}

std::string SnippetPart::ShownText() const {
    std::string text = content;
    for (const char* tag : {"<h2>", "</h2>", "</ref>"}) Remove(text, tag);
    text.erase(0, text.find_first_not_of('\n'));
    for (std::size_t at = 0; (at = text.find("<ref", at)) != text.npos;) {
        const std::size_t end = text.find('>', at);
        if (end == text.npos) break;
        text.erase(at, end + 1 - at);
    }
    return text;
}

std::string SnippetPart::ImageUrl() const { return std::string(Between(content, "src=\"", "\"")); }
std::string SnippetPart::Caption() const { return std::string(Between(content, "<figcaption>", "</figcaption>")); }

}  // namespace Kelmo::App::Mission
