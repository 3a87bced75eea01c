// The markup of passages:
//
//     <p>A paragraph.</p><h2>A subheading</h2><figure><img src="address"/><figcaption>Words</figcaption></figure>
#pragma once

#include <string>
#include <vector>

namespace Kelmo::App::Mission {

enum class SnippetType { Image, Text, Subtitle };

struct SnippetPart {
    std::string ShownText() const;  // with the tags that texts understand, and no others
    std::string ImageUrl() const;   // of a figure; these two are empty where it lacks them
    std::string Caption() const;

    SnippetType type = SnippetType::Text;
    std::string content;
    int charIndexStart = 0;  // how long the texts before it are
    int lineIndexStart = 0;  // its first number
};

std::vector<SnippetPart> CutIntoParts(std::string_view snippet);

// What stands between the first `open` and the next `close`; empty when one of them is missing.
std::string_view Between(std::string_view text, std::string_view open, std::string_view close);

}  // namespace Kelmo::App::Mission
