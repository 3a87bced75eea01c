// What a template's text says, before anything is made of it. See templates.h for how it is written.
#pragma once

#include "engine/objects/console.h"
#include "engine/scene/words.h"

namespace Engine {

// For something within a node that another template makes: header.title.text="Hello".
struct InnerAssignment {
    std::vector<std::string> path;  // names of nodes
    std::string key, text;
};

// A line for a component, or for a node with what is indented under it.
struct TemplatePart {
    int line = 0;
    const ClassInfo* type = nullptr;
    std::vector<Assignment> values;
    std::vector<TemplatePart> onShapes;  // its other values, each line under the name of a shape

    // Only nodes have these.
    std::string name;
    std::string base;  // the template that it is made from, if any
    std::vector<InnerAssignment> innerValues;
    std::vector<TemplatePart> components;
    std::vector<TemplatePart> children;
};

// The file's only top node. Mistakes are written on the console, and what is right is kept.
TemplatePart ReadTemplate(const std::string& file, const std::string& text);

// What the action throws is a mistake in this line.
template <class Action>
void AtLine(const std::string& file, int line, Action action) {
    try {
        action();
    } catch (const std::exception& error) {
        Console::Write({ConsoleKind::Error, file + ":" + std::to_string(line) + ": " + error.what()});
    }
}

}  // namespace Engine
