// What the paragraph layout puts into lines: one node each, and how wide it will be.
#pragma once

#include "core/behaviour_v2.h"
#include "engine/text/text.h"

namespace Kelmo {

class ParagraphObject : public RefTarget {
public:
    ParagraphObject(const Ref<BehaviourV2>& source, const Ref<Node>& element)
        : SrcBehaviour(source), Element(element) {}
    virtual ~ParagraphObject() = default;

    const Weak<BehaviourV2> SrcBehaviour;  // it was made from this; may be null
    const Weak<Node> Element;
    int PartOfWordId = 0;    // those with the same one stay on one line
    float largestWidth = 0;  // of a gap that has yet to be filled

    virtual Vec2 PreferredDimension() const = 0;

    // So that a row gives it that size, too. What sizes itself is left alone.
    virtual void HoldSize(Node& element) const;
};

// As large as its node is.
class ParagraphObjectElement : public ParagraphObject {
public:
    using ParagraphObject::ParagraphObject;
    Vec2 PreferredDimension() const override;
};

class ParagraphObjectWithDimension : public ParagraphObject {
public:
    ParagraphObjectWithDimension(const Ref<BehaviourV2>& source, const Ref<Node>& element, Vec2 dimension)
        : ParagraphObject(source, element), dimension(dimension) {}
    Vec2 PreferredDimension() const override { return dimension; }
    void HoldSize(Node& element) const override { element.preferred = dimension; }

private:
    const Vec2 dimension;
};

// As large as its text wants to be; a lone space is as wide as a letter.
class ParagraphObjectText : public ParagraphObject {
public:
    ParagraphObjectText(const Ref<BehaviourV2>& source, const Ref<Node>& element, const Ref<Text>& text);
    Vec2 PreferredDimension() const override;

    const Weak<Text> text;

private:
    const float width;
};

class ParagraphObjectTextInElement : public ParagraphObjectText {
public:
    using ParagraphObjectText::ParagraphObjectText;
    Vec2 PreferredDimension() const override;
};

class ParagraphObjectTextWithDimension : public ParagraphObjectText {
public:
    ParagraphObjectTextWithDimension(const Ref<BehaviourV2>& source, const Ref<Node>& element, const Ref<Text>& text,
                                     Vec2 dimension)
        : ParagraphObjectText(source, element, text), dimension(dimension) {}
    Vec2 PreferredDimension() const override { return dimension; }
    void HoldSize(Node& element) const override { element.preferred = dimension; }

private:
    const Vec2 dimension;
};

// An item of a question that can stand in a paragraph.
class IParagraphObjectConvertable {
public:
    virtual ~IParagraphObjectConvertable() = default;
    virtual Ref<ParagraphObject> ToParagraphObject() = 0;
};

}  // namespace Kelmo
