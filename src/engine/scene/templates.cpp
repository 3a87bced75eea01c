#include "engine/scene/templates.h"
#include "engine/scene/child_maker.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "engine/scene/template_part.h"

#include <algorithm>

namespace Engine {

static Ref<Component> ComponentOf(const ClassInfo& type) {
    const Ref<Object> made = type.make ? type.make() : nullptr;
    auto* const component = dynamic_cast<Component*>(made.Get());
    if (!component) throw std::invalid_argument(std::string(type.name) + " is no component");
    return {component, made.Block()};
}

// Makes one branch, from one template and those that it uses.
class Templates::Builder {
public:
    Builder(Templates& templates, Stage& stage) : templates(templates), stage(stage) {}

    Ref<Node> Build(const std::string& name) {
        if (std::ranges::count(open, name)) throw std::invalid_argument("template " + name + " contains itself");
        const TemplatePart& part = templates.Read(name);
        open.push_back(name);
        std::vector<Made> own;
        const Ref<Node> root = Build(part, own);
        for (const Made& one : own) SetValues(one, *root);  // only now is every name there
        open.pop_back();
        std::ranges::move(own, std::back_inserter(made));
        return root;
    }

    void FindChildren() {
        for (const Made& one : made) At(one, [&] { Engine::FindChildren(*one.object, *one.node); });
    }

private:
    struct Made {
        std::string file;
        const TemplatePart* part;
        Ref<Object> object;  // a component, or the node itself
        Ref<Node> node;
    };

    template <class Action>
    void At(const Made& one, Action action) {
        AtLine(one.file, one.part->line, action);
    }

    Ref<Node> Build(const TemplatePart& part, std::vector<Made>& own) {
        const std::string file = open.back() + ".ui";
        Ref<Node> node;
        if (!part.base.empty()) AtLine(file, part.line, [&] { node = Build(part.base); });
        if (!node) node = Make<Node>(stage);
        node->name = part.name;
        own.push_back({file, &part, node, node});
        const std::size_t brought = node->Components().size();
        for (const TemplatePart& line : part.components)
            AtLine(file, line.line, [&] { own.push_back({file, &line, ComponentFor(line, *node, brought), node}); });
        for (const TemplatePart& child : part.children) Build(child, own)->SetParent(*node);
        return node;
    }

    // One of those that the node's own template has brought, or else a new one.
    static Ref<Component> ComponentFor(const TemplatePart& line, Node& node, std::size_t brought) {
        for (std::size_t i = 0; i < brought; ++i)
            if (&node.Components()[i]->Class() == line.type) return node.Components()[i];
        const Ref<Component> component = ComponentOf(*line.type);
        node.Attach(component);
        return component;
    }

    void SetValues(const Made& one, Node& root) {
        for (const Assignment& value : one.part->values)
            At(one, [&] { value.property->set(*one.object, {value.text, root}); });
        for (const InnerAssignment& value : one.part->innerValues) At(one, [&] { SetInner(value, one.node, root); });
    }

    static void SetInner(const InnerAssignment& value, Ref<Node> node, Node& root) {
        for (const std::string& name : value.path) {
            const Ref<Node> inner = node->Find(name);
            if (!inner) throw std::invalid_argument("there is no " + name + " in " + node->name);
            node = inner;
        }
        const auto setOn = [&](Object& object) {
            const Member* const property = FindProperty(object.Class(), value.key);
            if (property) property->set(object, {value.text, root});
            return property != nullptr;
        };
        for (const Ref<Component>& component : node->Components())
            if (setOn(*component)) return;
        if (!setOn(*node)) throw std::invalid_argument(node->name + " has no property " + value.key);
    }

    Templates& templates;
    Stage& stage;
    std::vector<std::string> open;  // the templates that are being built, each for the one before
    std::vector<Made> made;
};

Templates::Templates() = default;
Templates::~Templates() = default;

void Templates::Add(const std::string& name, std::string text) {
    texts.Add(name, std::move(text));
    read.erase(name);
}

const TemplatePart& Templates::Read(const std::string& name) {
    const auto known = read.find(name);
    if (known != read.end()) return known->second;
    const std::optional<std::string> text = texts.Find(name);
    if (!text) throw std::invalid_argument("there is no template " + name);
    return read.emplace(name, ReadTemplate(name + ".ui", *text)).first->second;
}

Ref<Node> Templates::Instantiate(const std::string& name, Node& parent) {
    Builder builder(*this, parent.stage);
    const Ref<Node> node = builder.Build(name);
    node->SetParent(parent);
    node->Wake([&] { builder.FindChildren(); });
    return node;
}

void Templates::CopySize(const std::string& name, Node& to) {
    const Ref<Node> sample = Builder(*this, to.stage).Build(name);
    to.size = sample->size;
    to.minimum = sample->minimum;
    to.preferred = sample->preferred;
    to.flexible = sample->flexible;
    sample->DestroyNow();
}

void Templates::Check(const std::string& name, Stage& stage) {
    Builder builder(*this, stage);
    const Ref<Node> node = builder.Build(name);
    for (const Ref<ChildMaker>& maker : node->GetAllBelow<ChildMaker>(false)) maker->MakeChildren();
    builder.FindChildren();
    node->DestroyNow();
}

void Templates::InstantiateLater(const std::string& name, Node& parent, std::function<void(const Ref<Node>&)> then) {
    parent.stage.AtEndOfFrame([this, name, parent = Weak<Node>(Ref<Node>(parent)), then = std::move(then)] {
        Ref<Node> made;
        Attempt(name, [&] {
            if (Node* const alive = parent.Get()) made = Instantiate(name, *alive);
        });
        then(made);
    });
}

}  // namespace Engine
