#include "engine/scene/shapes.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"

#include <ranges>

namespace Engine {

DESCRIBE(ShapedValues)

void ShapedValues::Add(ShapeTest fits, Object& object, const Member& property, const Setting& setting) {
    auto approach = property.approach(object, setting);
    const bool isSet = fits(setting.scope.stage.screen.CanvasSize());
    if (isSet) approach(1);
    values.push_back({fits, Ref<Object>(object), &property, std::string(setting.text), Ref<Node>(setting.scope),
                      isSet ? std::move(approach) : nullptr});
}

void ShapedValues::Value::Set() {
    const Ref<Object> target = object.Lock();
    const Ref<Node> names = scope.Lock();
    if (!target || !names) return;
    approach = property->approach(*target, {text, *names});
    approach(1);
}

// Several values of one property lie above each other, so they are taken off and put on together.
void ShapedValues::Follow() {
    const Vec2 canvas = node->stage.screen.CanvasSize();
    std::vector<Value*> changing;
    for (Value& value : values) {
        const auto changes = [&](const Value& other) {
            return other.property == value.property && other.object.Get() == value.object.Get() &&
                   other.fits(canvas) != other.IsSet();
        };
        if (std::ranges::any_of(values, changes)) changing.push_back(&value);
    }
    for (Value* const value : changing | std::views::reverse)
        if (value->IsSet()) value->GiveBack();
    for (Value* const value : changing)
        if (value->fits(canvas)) value->Set();
}

}  // namespace Engine
