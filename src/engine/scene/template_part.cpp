#include "engine/scene/template_part.h"
#include "engine/scene/node.h"

#include <sstream>

namespace Engine {

static bool IsAssignment(const std::string& word) { return word.find('=') != std::string::npos; }

static InnerAssignment InnerAssignmentOf(const std::string& word) {
    InnerAssignment inner{.text = word.substr(word.find('=') + 1)};
    std::istringstream names(word.substr(0, word.find('=')));
    while (std::getline(names, inner.key, '.')) inner.path.push_back(inner.key);
    inner.path.pop_back();
    return inner;
}

static void ReadValue(const std::string& word, TemplatePart& part) {
    const bool isInner = !part.base.empty() && word.substr(0, word.find('=')).find('.') != std::string::npos;
    if (isInner)
        part.innerValues.push_back(InnerAssignmentOf(word));
    else
        part.values.push_back(AssignmentOf(word, *part.type));
}

// Returns where the rest of the words, the values, begins.
static std::size_t ReadNode(const std::vector<std::string>& words, TemplatePart& part) {
    part.type = &Node::Description();
    part.name = words[0].substr(0, words[0].size() - 1);
    if (words.size() == 1 || IsAssignment(words[1])) return 1;
    part.base = words[1];
    return 2;
}

static const ClassInfo& ComponentClass(const std::string& name) {
    const ClassInfo* const type = FindClass(name);
    if (!type) throw std::invalid_argument("there is no component " + name);
    return *type;
}

TemplatePart ReadTemplate(const std::string& file, const std::string& text) {
    TemplatePart top;                      // stands for the file
    std::vector<TemplatePart*> open{&top};  // what the next line may belong to, by indentation
    int number = 0;
    const auto readLine = [&](const std::string& line) {
        const std::vector<std::string> words = WordsOf(line);
        if (words.empty()) return;
        const std::size_t indent = line.find_first_not_of(' ');
        const std::size_t depth = indent / 4 + 1;
        if (indent % 4 != 0 || depth > open.size()) throw std::invalid_argument("indent by 4 spaces under a node");
        open.resize(depth);

        TemplatePart part{.line = number};
        std::size_t word = 1;
        const bool isNode = words[0].ends_with(':');
        if (isNode)
            word = ReadNode(words, part);
        else
            part.type = &ComponentClass(words[0]);
        for (; word < words.size(); ++word) AtLine(file, number, [&] { ReadValue(words[word], part); });
        auto& siblings = isNode ? open.back()->children : open.back()->components;
        siblings.push_back(std::move(part));
        if (isNode) open.push_back(&siblings.back());
    };

    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) {
        ++number;
        AtLine(file, number, [&] { readLine(line); });
    }
    AtLine(file, number, [&] {
        if (top.children.size() == 1 && top.components.empty()) return;
        throw std::invalid_argument("a template is one node, with all else under it");
    });
    return top.children.empty() ? TemplatePart{.type = &Node::Description()} : std::move(top.children.front());
}

}  // namespace Engine
