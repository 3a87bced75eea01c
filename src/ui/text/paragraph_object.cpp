/*
 * Works out how large a paragraph object wants to be, and gives that size to nodes that have none
 * of their own.
 */
#include "ui/text/paragraph_object.h"

namespace Kelmo {

void ParagraphObject::HoldSize(Node& element) const {
    if (element.Get<Text>()) return;
    // A negative preferred length means that none is set; one that is set stays.
    for (const Axis axis : {&Vec2::x, &Vec2::y})
        if (element.PreferredLength(axis) == 0 && element.preferred.*axis < 0)
            element.preferred.*axis = PreferredDimension().*axis;
}

static Vec2 SizeOf(const Node* element) {
    if (!element) return {};
    const Vec2 size = element->RealSize(), wish = element->preferred;
    return {wish.x >= 0 ? wish.x : size.x, wish.y >= 0 ? wish.y : size.y};
}

Vec2 ParagraphObjectElement::PreferredDimension() const { return SizeOf(Element.Get()); }

static float WidthOf(Text& text) {
    // A lone space is measured as an underscore and then put back. The constructor does this once,
    // so a later change of the text leaves the width as it was, while the height is asked for
    // anew.
    if (text.text != " ") return text.PreferredSize().x;
    text.text = "_";
    const float width = text.PreferredSize().x;
    text.text = " ";
    return width;
}

ParagraphObjectText::ParagraphObjectText(const Ref<BehaviourV2>& source, const Ref<Node>& element,
                                         const Ref<Text>& text)
    : ParagraphObject(source, element), text(text), width(text ? WidthOf(*text) : 0) {}

Vec2 ParagraphObjectText::PreferredDimension() const {
    return {width, text.Get() ? text.Get()->PreferredSize().y : 0};
}

Vec2 ParagraphObjectTextInElement::PreferredDimension() const { return SizeOf(Element.Get()); }

}  // namespace Kelmo
