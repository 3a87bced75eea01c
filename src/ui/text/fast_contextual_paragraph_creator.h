// Lays out nodes of any kind like the words of a paragraph: from left to right, in lines as wide as the container. The
// lines are children of this component's node, which needs a Column.
#pragma once

#include "engine/canvas/layout.h"
#include "ui/text/paragraph_strategies.h"

namespace Kelmo {

class FastContextualParagraphCreator : public BehaviourV2 {
    DESCRIBED
public:
    using ParagraphObjects = ParagraphStrategyManager::ParagraphObjects;

    // What was there before goes, unless it is among the items. By default they wait for the end of the frame, when
    // the container has its width.
    void AddRangeParagraphObject(ParagraphObjects items, bool isWaitForEndOfFrame = true);
    void AddRangeParagraphObjectConvertable(const std::vector<Ref<IParagraphObjectConvertable>>& items,
                                            bool isWaitForEndOfFrame = true);
    void RunRange();  // lays out the same objects anew
    void Clean();     // destroys the lines with all that is in them

    void RefreshColor(Color);
    void SetAlignment(Alignment);  // of the lines that are there
    bool FitsInto(float width, int mostLines) const;  // as they would be laid out there with all gaps filled
    Ref<Node> GetElementAt(std::size_t horizontalHolderIndex, std::size_t placeIndex) const;

    float horizontalHolderSpacing = 0;  // between the items of a line

private:
    using Group = std::span<const Ref<ParagraphObject>>;

    void AfterAwake() override;
    void OnEnabled() override;
    void OnResized() override;
    Routine LayOutAtEndOfFrame();
    void LayOutLines();
    std::vector<Group> Groups() const;  // of what stays on one line
    void AddGroup(Group);
    void AddSpace(const ParagraphObject&, bool isFull);
    void AddHolder();
    void KeepWidth(Node& holder) const;
    float LineWidth() const;

    Ref<ParagraphStrategyManager> helper;
    Ref<Node> container;  // this node, unless told otherwise
    std::vector<Ref<Node>> holders;
    ParagraphObjects paraObjs;
    bool isWaitForEndOfFrame = true;
    bool isWaiting = false;
    Ref<RoutineJob> pass;
    float usedWidth = 0;  // of the last line
    float parentWidth = 0;
};

}  // namespace Kelmo
