#include "engine/scene/templates.h"
#include "engine/scene/setting.h"
#include "engine/scene/words.h"

#include <algorithm>
#include <sstream>

namespace Engine {

namespace {

// A component, or a node with what is indented under it.
struct Part {
    int line = 0;
    const ClassInfo* type = nullptr;
    std::vector<Assignment> values;
    std::string name;                // nodes have these
    const Template* base = nullptr;  // null unless made from another template
    std::vector<Part> components;
    std::vector<Part> children;
};

struct MadePart {
    const Part* part;
    Ref<Object> object;
    Ref<Node> node;
};

Ref<Component> ComponentOf(const ClassInfo& type) {
    const Ref<Object> made = type.make ? type.make() : nullptr;
    auto* const component = dynamic_cast<Component*>(made.Get());
    if (!component) throw std::invalid_argument(std::string(type.name) + " is no component");
    return {component, made.Block()};
}

}  // namespace

class Template {
public:
    Template(Templates& others, const std::vector<std::string>& users, const std::string& text)
        : others(others), users(users), file(users.back() + ".ui") {
        std::vector<Part*> open{&top};  // what the next line may belong to, by indentation
        std::istringstream lines(text);
        int number = 0;
        for (std::string line; std::getline(lines, line);) {
            ++number;
            At(number, [&] { ReadLine(line, number, open); });
        }
        if (top.children.size() == 1 && top.components.empty()) return;
        At(number, [] { throw std::invalid_argument("a template is one node, with all else under it"); });
    }

    // A branch without a parent, whose hooks have not run yet.
    Ref<Node> Build(Stage& stage) const {
        std::vector<MadePart> made;
        const Ref<Node> root = Build(top.children.front(), stage, made);
        for (const auto& [part, object, node] : made)  // only now is every name there
            At(part->line, [&] {
                FindChildren(*object, *node);
                for (const Assignment& value : part->values) value.property->set(*object, {value.text, *root});
            });
        return root;
    }

private:
    void ReadLine(std::string_view line, int number, std::vector<Part*>& open) {
        const std::vector<std::string> words = WordsOf(line);
        if (words.empty()) return;
        const std::size_t indent = line.find_first_not_of(' ');
        const std::size_t depth = indent / 4 + 1;
        if (indent % 4 != 0 || depth > open.size()) throw std::invalid_argument("indent by 4 spaces under a node");
        open.resize(depth);

        const bool isNode = words[0].ends_with(':');
        Part& part = (isNode ? open.back()->children : open.back()->components).emplace_back();
        part.line = number;
        auto word = words.begin() + 1;
        if (isNode) {
            open.push_back(&part);
            part.type = &Node::Description();
            part.name = words[0].substr(0, words[0].size() - 1);
            if (word != words.end() && word->find('=') == std::string::npos) part.base = &others.Get(*word++, users);
        } else {
            part.type = FindClass(words[0]);
            if (!part.type) throw std::invalid_argument("there is no component " + words[0]);
        }
        for (; word != words.end(); ++word) part.values.push_back(AssignmentOf(*word, *part.type));
    }

    Ref<Node> Build(const Part& part, Stage& stage, std::vector<MadePart>& made) const {
        const Ref<Node> node = part.base ? part.base->Build(stage) : Make<Node>(stage);
        node->name = part.name;
        made.push_back({&part, node, node});
        for (const Part& line : part.components) made.push_back({&line, ComponentFor(line, *node), node});
        for (const Part& child : part.children) Build(child, stage, made)->SetParent(*node);
        return node;
    }

    // The one that the node's own template has brought, or else a new one.
    Ref<Component> ComponentFor(const Part& part, Node& node) const {
        for (const Ref<Component>& component : node.Components())
            if (&component->Class() == part.type) return component;
        Ref<Component> component;
        At(part.line, [&] { component = ComponentOf(*part.type); });
        node.Attach(component);
        return component;
    }

    template <class Action>
    void At(int line, Action action) const {
        try {
            action();
        } catch (const std::invalid_argument& error) {
            throw std::runtime_error(file + ":" + std::to_string(line) + ": " + error.what());
        }
    }

    Templates& others;
    const std::vector<std::string> users;  // ends with this one
    const std::string file;
    Part top;  // stands for the file
};

Templates::Templates() = default;
Templates::~Templates() = default;

void Templates::AddFolder(const std::filesystem::path& folder) {
    for (auto& [name, text] : TextsIn(folder, ".ui")) Add(name, std::move(text));
}

void Templates::Add(std::string name, std::string text) {
    texts[std::move(name)] = std::move(text);
    read.clear();  // others may contain it
}

std::vector<std::string> Templates::Names() const {
    std::vector<std::string> names;
    for (const auto& [name, text] : texts) names.push_back(name);
    return names;
}

Ref<Node> Templates::Instantiate(const std::string& name, Node& parent) {
    const Ref<Node> node = Get(name).Build(parent.stage);
    node->SetParent(parent);
    node->Wake();
    return node;
}

const Template& Templates::Get(const std::string& name, std::vector<std::string> users) {
    if (std::ranges::count(users, name)) throw std::invalid_argument("template " + name + " contains itself");
    if (!texts.contains(name)) throw std::invalid_argument("there is no template " + name);
    std::unique_ptr<Template>& known = read[name];
    users.push_back(name);
    if (!known) known = std::make_unique<Template>(*this, users, texts[name]);
    return *known;
}

}  // namespace Engine
