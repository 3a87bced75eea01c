// Other values on screens of another shape. In templates they stand behind a bar, after the name of the shape:
//
//     heading: size=590,120 | wide size=1450,120 position=468,-122
//         Text font=Baloo-Bold size=96 smallestSize=46 color=KelmoVeryDark
//             | wide size=114 alignment=Left
//
// A line that begins with a bar belongs to the one above it. Where several shapes fit, the last value counts. When the
// screen changes, the former values come back, with what code has made of them.
#pragma once

#include "engine/scene/component.h"

#include <map>
#include <vector>

namespace Engine {

// What the shapes are is up to the app: stage.Shared<Shapes>()["wide"] = IsWide.
using ShapeTest = bool (*)(Vec2 canvas);
using Shapes = std::map<std::string, ShapeTest>;

// What the branch of one template has of them.
class ShapedValues final : public Component {
    DESCRIBED
public:
    // Sets it at once where the shape is there. A value that makes no sense throws on any screen.
    void Add(ShapeTest, Object&, const Member& property, const Setting&);

    // The canvas has another size: sets what belongs to it, and gives back what was there before.
    void Follow();

private:
    struct Value {
        ShapeTest fits;
        Weak<Object> object;
        const Member* property;
        std::string text;
        Weak<Node> scope;
        std::function<void(float progress)> approach;  // from what was there before; null while it is not set

        bool IsSet() const { return approach != nullptr; }
        void Set();
        void GiveBack() { std::exchange(approach, nullptr)(0); }
    };
    std::vector<Value> values;  // where several fit, the last one counts
};

}  // namespace Engine
