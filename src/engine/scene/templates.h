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
// The values are the fields that the classes describe with property<>(). A field that refers to a node
// or a component gets the node's name. A mistake is reported with its file and line.
#pragma once

#include "engine/scene/node.h"

#include <filesystem>
#include <map>
#include <memory>

namespace Engine {

class Template;

class Templates {
public:
    Templates();
    ~Templates();

    void AddFolder(const std::filesystem::path&);  // every .ui file in it and below
    void Add(std::string name, std::string text);  // replaces one of the same name
    std::vector<std::string> Names() const;

    // OnCreated and OnEnabled of the whole branch have run when it returns.
    Ref<Node> Instantiate(const std::string& name, Node& parent);

private:
    friend class Template;

    // `users` are the templates being read that led to this one.
    const Template& Get(const std::string& name, std::vector<std::string> users = {});

    std::map<std::string, std::string> texts;
    std::map<std::string, std::unique_ptr<Template>> read;
};

}  // namespace Engine
