/*
 * Breaks a sequence of objects into rows by the width of the container, moving their nodes into
 * freshly made row nodes. Both ways of adding store the objects and call RunRange, which lays out
 * at once or at the end of the frame; a new width, or being enabled while a pass is owed, runs it
 * again. Parts of one word are grouped first, then each group goes on the last row or a new one,
 * with usedWidth carrying the fill of that row from call to call.
 */
#include "ui/text/fast_contextual_paragraph_creator.h"
#include "engine/drawing/picture.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "ui/text/word_parser.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(FastContextualParagraphCreator,
    inject<&T::helper>(),
    property<&T::container, &T::horizontalHolderSpacing>())

void FastContextualParagraphCreator::AfterAwake() {
    if (!container) container = *node;
}

// ---- what there is to lay out ----

void FastContextualParagraphCreator::AddRangeParagraphObject(ParagraphObjects items, bool wait) {
    isWaitForEndOfFrame = wait;
    paraObjs = std::move(items);
    // Groups compares these ids, so they must be set before the layout runs.
    helper->SetPartOfWordIds(paraObjs);
    RunRange();
}

void FastContextualParagraphCreator::AddRangeParagraphObjectConvertable(
    const std::vector<Ref<IParagraphObjectConvertable>>& items, bool wait) {
    isWaitForEndOfFrame = wait;
    paraObjs = helper->ConvertToParagraphObjects(items);
    RunRange();
}

void FastContextualParagraphCreator::Clean() {
    // The pass is stopped and its flag cleared, or OnEnabled could start a layout after the
    // cleaning.
    if (pass) pass->Stop();
    isWaiting = false;
    for (const Ref<Node>& holder : std::exchange(holders, {}))
        if (holder) holder->Destroy();
    paraObjs.clear();
}

// ---- when ----

// A pass that still waits gives way to the new one, which lays out the newest objects.
void FastContextualParagraphCreator::RunRange() {
    if (pass) pass->Stop();
    isWaiting = isWaitForEndOfFrame;
    if (isWaiting)
        pass = Start(LayOutAtEndOfFrame());
    else
        LayOutLines();
}

Routine FastContextualParagraphCreator::LayOutAtEndOfFrame() {
    co_await EndOfFrame();
    // isWaiting stays true here, which is how OnEnabled knows that a layout is still owed.
    if (!IsRunning()) co_return;
    isWaiting = false;
    LayOutLines();
}

void FastContextualParagraphCreator::OnEnabled() {
    if (isWaiting) RunRange();  // it was hidden at the end of that frame
}

void FastContextualParagraphCreator::OnResized() {
    // Only a change of width matters, as the line breaks do not depend on the height, which the
    // rows themselves can alter.
    if (!holders.empty() && !isWaiting && LineWidth() != parentWidth) RunRange();
}

// ---- lines ----

float FastContextualParagraphCreator::LineWidth() const {
    // A container without a width of its own takes that of the nearest ancestor that has one, less
    // its side padding: 300 with 10 on each side gives 280.
    const Node* at = container.Get();
    float width = at->RealSize().x;
    while (width == 0 && at->Parent()) {
        at = at->Parent();
        const Ref<LayoutGroup> group = at->Get<LayoutGroup>();
        width = at->RealSize().x - (group ? group->padding.left + group->padding.right : 0);
    }
    return width;
}

std::vector<FastContextualParagraphCreator::Group> FastContextualParagraphCreator::Groups() const {
    // A group is a run of neighbours with the same id: ids 1, 1, 2 make two groups. They are spans
    // into paraObjs, which must not change while they are in use.
    std::vector<Group> groups;
    for (auto begin = paraObjs.begin(), end = begin; begin != paraObjs.end(); begin = end) {
        while (end != paraObjs.end() && (*end)->PartOfWordId == (*begin)->PartOfWordId) ++end;
        groups.emplace_back(begin, end);
    }
    return groups;
}

// The old lines stay until the new ones have taken what they share.
void FastContextualParagraphCreator::LayOutLines() {
    const std::vector<Ref<Node>> oldHolders = std::exchange(holders, {});
    const float lastParentWidth = std::exchange(parentWidth, LineWidth());
    logger->Debug("RunAddRangeOnContainerReady. parentWidth={0}", parentWidth);
    // AddGroup works on the last row and compares with parentWidth, so both must be ready before
    // the loop.
    AddHolder();
    for (const Group group : Groups()) AddGroup(group);
    // Elements used again hang in the new rows by now, so this destroys just what was left behind.
    for (const Ref<Node>& holder : oldHolders)
        if (holder) holder->DestroyNow();
    logger->Debug("Paragraph Creator Finished Running, currentAssignedWidth={0}, currentContainerWidth={1}, "
                  "lastParentWidth={2}, parentWidth={3}",
                  container->RealSize().x, container->RealSize().x, lastParentWidth, parentWidth);
}

void FastContextualParagraphCreator::AddHolder() {
    Node& holder = node->AddChild("HorizontalHolder");
    Row& row = holder.Add<Row>();
    row.alignment = Alignment::Left;
    row.spacing = horizontalHolderSpacing;
    row.expand = {};
    holders.push_back(holder);
    usedWidth = 0;
}

static std::string_view OnlyText(std::span<const Ref<ParagraphObject>> group) {
    const auto* const object = group.size() == 1 ? dynamic_cast<const ParagraphObjectText*>(group[0].Get()) : nullptr;
    const Text* const text = object ? object->text.Get() : nullptr;
    return text ? std::string_view(text->text) : std::string_view();
}

static float WidthOf(std::span<const Ref<ParagraphObject>> group, bool areGapsFilled = false) {
    float width = 0;
    for (const Ref<ParagraphObject>& object : group)
        width += std::max(object->PreferredDimension().x, areGapsFilled ? object->largestWidth : 0);
    return width;
}

bool FastContextualParagraphCreator::FitsInto(float width, int mostLines) const {
    // Repeats the line breaking of AddGroup with numbers only, moving no node. At width 100,
    // groups of 60, 30 and 20 fill 90 and then wrap, since 110 is past the limit: two lines. One
    // group wider than the limit fails at once.
    int lines = 1;
    float used = 0;
    for (const Group group : Groups()) {
        const std::string_view onlyText = OnlyText(group);
        const bool isBreak = Trim(onlyText) == WordParser::NEW_LINE;
        const float needed = isBreak ? 0 : WidthOf(group, true);
        if (needed > width) return false;
        if (isBreak || (used + needed >= width && onlyText != WordParser::SPACE)) {
            ++lines;
            used = 0;
        }
        used += needed;
    }
    return lines <= mostLines;
}

void FastContextualParagraphCreator::AddGroup(Group group) {
    const std::string_view onlyText = OnlyText(group);
    if (Trim(onlyText) == WordParser::NEW_LINE) {
        if (const Ref<Node> marker = group[0]->Element.Lock()) marker->SetActive(false);
        return AddHolder();
    }
    const float width = WidthOf(group);
    // Tested for the whole group, so the parts of a word go to the next line together.
    const bool isFull = usedWidth + width >= parentWidth;
    if (onlyText == WordParser::SPACE) return AddSpace(*group[0], isFull);
    if (isFull) AddHolder();
    usedWidth += width;
    for (const Ref<ParagraphObject>& object : group)
        if (const Ref<Node> element = object->Element.Lock()) {
            object->HoldSize(*element);
            element->SetParent(*holders.back());
        }
    KeepWidth(*holders.back());
}

// No line begins with a space: at the end of a full one it takes no room.
void FastContextualParagraphCreator::AddSpace(const ParagraphObject& space, bool isFull) {
    const Ref<Node> element = space.Element.Lock();
    if (!element) return;
    const Ref<Text> text = element->GetBelow<Text>();
    // The advance is per unit of font size: 0.25 at size 40 makes a space 10 wide. Even at width 0
    // the element joins the row, so it counts as a place in GetElementAt.
    element->preferred.x = isFull ? 0 : text->Characters().advances[0] * text->style.size;
    element->SetParent(*holders.back());
    usedWidth += space.PreferredDimension().x;
}

// Only a text that is alone in its line may become narrower, and then breaks into lines of its own.
void FastContextualParagraphCreator::KeepWidth(Node& holder) const {
    // Three items of 120 in all with a spacing of 5 need 130. The count becomes a float before 1
    // is taken off, so 0 cannot wrap round.
    const std::size_t count = holder.Children().size();
    if (count > 1 || usedWidth < parentWidth)
        holder.minimum.x = usedWidth + horizontalHolderSpacing * (static_cast<float>(count) - 1);
}

// ---- what is there ----

void FastContextualParagraphCreator::RefreshColor(Color color) {
    for (const Ref<Node>& holder : holders)
        for (const Ref<Node>& element : holder->Children()) {
            const Ref<Text> text = element->Get<Text>() ? element->Get<Text>() : element->GetBelow<Text>();
            const Ref<Picture> picture = element->Get<Text>() ? nullptr : element->GetBelow<Picture>();
            if (text) text->color = color;
            if (picture && picture->color != Color{0, 0, 0, 0}) picture->color = color;  // that one is switched off
        }
}

void FastContextualParagraphCreator::SetAlignment(Alignment alignment) {
    // AddHolder makes its rows left-aligned, so another alignment has to be set again after each
    // layout.
    for (const Ref<Node>& holder : holders) holder->Get<Row>()->alignment = alignment;
}

Ref<Node> FastContextualParagraphCreator::GetElementAt(std::size_t horizontalHolderIndex,
                                                       std::size_t placeIndex) const {
    return holders.at(horizontalHolderIndex)->Children().at(placeIndex);
}

}  // namespace Kelmo
