#include "engine/scene/template_part.h"
#include "engine/scene/node.h"

#include <algorithm>
#include <span>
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

using Words = std::span<const std::string>;

static const ClassInfo& ComponentClass(const std::string& name) {
    const ClassInfo* const type = FindClass(name);
    if (!type) throw std::invalid_argument("there is no component " + name);
    return *type;
}

namespace {

class TemplateReader {
public:
    explicit TemplateReader(const std::string& file) : file(file) {}

    void ReadLine(const std::string& line) {
        ++number;
        AtLine(file, number, [&] {
            const std::vector<std::string> words = WordsOf(line);
            auto bar = std::ranges::find(words, "|");
            if (bar != words.begin()) ReadPart({words.begin(), bar}, line.find_first_not_of(' '));
            while (bar != words.end()) {
                const auto next = std::find(bar + 1, words.end(), "|");
                ReadShape({bar + 1, next});
                bar = next;
            }
        });
    }

    TemplatePart Finish() {
        AtLine(file, number, [&] {
            if (top.children.size() == 1 && top.components.empty()) return;
            throw std::invalid_argument("a template is one node, with all else under it");
        });
        return top.children.empty() ? TemplatePart{.type = &Node::Description()} : std::move(top.children.front());
    }

private:
    void ReadPart(Words words, std::size_t indent) {
        latest = nullptr;
        const std::size_t depth = indent / 4 + 1;
        if (indent % 4 != 0 || depth > open.size()) throw std::invalid_argument("indent by 4 spaces under a node");
        open.resize(depth);
        const bool isNode = words[0].ends_with(':');
        TemplatePart part{.line = number, .type = isNode ? &Node::Description() : &ComponentClass(words[0])};
        if (isNode) {
            part.name = words[0].substr(0, words[0].size() - 1);
            if (words.size() > 1 && !IsAssignment(words[1])) part.base = words[1];
        }
        ReadValues(words.subspan(part.base.empty() ? 1 : 2), part);
        auto& siblings = isNode ? open.back()->children : open.back()->components;
        latest = &siblings.emplace_back(std::move(part));
        if (isNode) open.push_back(latest);
    }

    void ReadShape(Words words) {
        if (!latest) throw std::invalid_argument("what is above the bar is missing or wrong");
        if (words.empty() || IsAssignment(words[0])) throw std::invalid_argument("a bar is followed by a shape's name");
        TemplatePart part{.line = number, .type = latest->type, .name = words[0], .base = latest->base};
        ReadValues(words.subspan(1), part);
        latest->onShapes.push_back(std::move(part));
    }

    void ReadValues(Words words, TemplatePart& part) {
        for (const std::string& word : words) AtLine(file, number, [&] { ReadValue(word, part); });
    }

    const std::string& file;
    int number = 0;
    TemplatePart top;                       // stands for the file
    std::vector<TemplatePart*> open{&top};  // what the next line may belong to, by indentation
    TemplatePart* latest = nullptr;         // what the next bar belongs to
};

}  // namespace

TemplatePart ReadTemplate(const std::string& file, const std::string& text) {
    TemplateReader reader(file);
    std::istringstream lines(text);
    for (std::string line; std::getline(lines, line);) reader.ReadLine(line);
    return reader.Finish();
}

}  // namespace Engine
