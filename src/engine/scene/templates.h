// Templates: branches of nodes written as text, each in a .ui file beside the code that drives it.
//
//     # "name:" is a node. Any other line is a component of the node that it is indented under.
//     welcome: anchors=fill
//         Column padding=40 spacing=24
//         title: height=120
//             Label text="Hello, \"Ada\"" size=64
//         start: big_button                  # made from big_button.ui,
//             Button command=cmd://start     # whose Button gets this command
//
//     late: task_tile title.text="Feed the cat"    # sets what is inside, by the names of its nodes
//
// Behind a bar stands what differs on a shape of screen: shapes.h.
//
// The values are the fields that the classes describe with property<>(). A field that refers to a node
// or a component gets the node's name. A mistake is written on the console with its file and line, and
// the rest of the template still appears.
#pragma once

#include "engine/scene/named_texts.h"
#include "engine/scene/node.h"

#include <filesystem>
#include <functional>
#include <map>

namespace Engine {

struct TemplatePart;

class Templates {
public:
    Templates();
    ~Templates();

    void AddFolder(const std::filesystem::path& folder) { texts.AddFolder(folder); }  // every .ui file in it and below
    void Add(const std::string& name, std::string text);  // replaces one of the same name
    std::vector<std::string> Names() const { return texts.Names(); }

    // OnCreated and OnEnabled of the whole branch have run when it returns. Throws when there is no such template.
    Ref<Node> Instantiate(const std::string& name, Node& parent);

    // The same at the end of the frame. `then` gets null when there is no such template, or no parent any more.
    void InstantiateLater(const std::string& name, Node& parent, std::function<void(const Ref<Node>&)> then);

    // Gives a node the size and the wishes that the template's first line says.
    void CopySize(const std::string& name, Node& to);

    // Builds it without running any hook, for the mistakes that come to light.
    void Check(const std::string& name, Stage&);

private:
    class Builder;

    const TemplatePart& Read(const std::string& name);

    NamedTexts texts{".ui"};
    std::map<std::string, TemplatePart> read;
};

}  // namespace Engine
