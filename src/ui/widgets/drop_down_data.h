// Finds the labels of a drop-down whose texts lie deeper in its template.
//
//     ExpandableDropDown list=options
//     ExpandableDropDownData captionTextParent=caption itemTextParent=text
#pragma once

#include "core/behaviour_v2.h"
#include "ui/widgets/expandable_drop_down.h"

namespace Kelmo {

class ExpandableDropDownData : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void SetOptions(const std::vector<ExpandableDropDown::OptionData>& options) { dropDown->AddOptions(options); }

private:
    void AfterAwake() override;
    void OnClick(Pointer&) override;

    Ref<ExpandableDropDown> dropDown;  // of the same node
    Ref<Node> captionTextParent;
    std::string itemTextParent;
};

// Shows the text of its node a second time in the next text below, such as its outline.
class DropDownItemLabel : public BehaviourV2 {
    DESCRIBED
public:
    void Set();
};

}  // namespace Kelmo
