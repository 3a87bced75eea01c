#include "engine/scene/templates.h"
#include "engine/scene/child_maker.h"
#include "engine/scene/setting.h"
#include "engine/scene/shapes.h"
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

    // What a template says for some shapes of the screen holds over all that those around it say for any.
    Ref<Node> Build(const std::string& name) {
        const Ref<Node> whole = BuildOne(name);
        if (shaped.empty()) return whole;
        const Ref<ShapedValues> values = Make<ShapedValues>();
        for (const auto& [one, root] : shaped) AddShapedValues(one, *root, *values);
        whole->Attach(values);
        return whole;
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

    Ref<Node> BuildOne(const std::string& name) {
        if (std::ranges::count(open, name)) throw std::invalid_argument("template " + name + " contains itself");
        const TemplatePart& part = templates.Read(name);
        open.push_back(name);
        std::vector<Made> own;
        const Ref<Node> root = Build(part, own);
        for (const Made& one : own) SetValues(one, *root);  // only now is every name there
        for (const Made& one : own)
            if (!one.part->onShapes.empty()) shaped.emplace_back(one, root);
        open.pop_back();
        std::ranges::move(own, std::back_inserter(made));
        return root;
    }

    template <class Action>
    void At(const Made& one, Action action) {
        AtLine(one.file, one.part->line, action);
    }

    Ref<Node> Build(const TemplatePart& part, std::vector<Made>& own) {
        const std::string file = open.back() + ".ui";
        Ref<Node> node;
        if (!part.base.empty()) AtLine(file, part.line, [&] { node = BuildOne(part.base); });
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

    // Calls `set` with each property that the line gives a value, and with the object that has it.
    template <class Set>
    void ForValues(const Made& one, Set set) {
        for (const Assignment& value : one.part->values)
            At(one, [&] { set(*one.object, *value.property, value.text); });
        for (const InnerAssignment& value : one.part->innerValues) At(one, [&] { ForInner(value, one.node, set); });
    }

    template <class Set>
    static void ForInner(const InnerAssignment& value, Ref<Node> node, Set set) {
        for (const std::string& name : value.path) {
            const Ref<Node> inner = node->Find(name);
            if (!inner) throw std::invalid_argument("there is no " + name + " in " + node->name);
            node = inner;
        }
        const auto setOn = [&](Object& object) {
            const Member* const property = FindProperty(object.Class(), value.key);
            if (property) set(object, *property, value.text);
            return property != nullptr;
        };
        for (const Ref<Component>& component : node->Components())
            if (setOn(*component)) return;
        if (!setOn(*node)) throw std::invalid_argument(node->name + " has no property " + value.key);
    }

    void SetValues(const Made& one, Node& root) {
        ForValues(one, [&](Object& object, const Member& property, const std::string& text) {
            property.set(object, {text, root});
        });
    }

    void AddShapedValues(const Made& one, Node& root, ShapedValues& values) {
        for (const TemplatePart& part : one.part->onShapes) {
            const Made other{one.file, &part, one.object, one.node};
            At(other, [&] {
                const Shapes& shapes = stage.Shared<Shapes>();
                const auto shape = shapes.find(part.name);
                if (shape == shapes.end()) throw std::invalid_argument("there is no shape " + part.name);
                ForValues(other, [&](Object& object, const Member& property, const std::string& text) {
                    values.Add(shape->second, object, property, {text, root});
                });
            });
        }
    }

    Templates& templates;
    Stage& stage;
    std::vector<std::string> open;  // the templates that are being built, each for the one before
    std::vector<Made> made;
    std::vector<std::pair<Made, Ref<Node>>> shaped;  // those with values for some shapes, and the top of their template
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
