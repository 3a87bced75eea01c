#include "ui/widgets/drop_down_data.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ExpandableDropDownData, property<&T::captionTextParent, &T::itemTextParent>())
DESCRIBE(DropDownItemLabel)

void ExpandableDropDownData::AfterAwake() {
    dropDown = node->Get<ExpandableDropDown>();
    dropDown->SetCaptionText(captionTextParent->GetBelow<Text>());
    dropDown->SetItemText(itemTextParent);
}

void ExpandableDropDownData::OnClick(Pointer&) {
    for (const Ref<DropDownItemLabel>& label : node->GetAllBelow<DropDownItemLabel>()) label->Set();
}

void DropDownItemLabel::Set() {
    const std::vector<Ref<Text>> texts = node->GetAllBelow<Text>(false);
    texts.at(1)->text = texts.at(0)->text;
}

}  // namespace Kelmo
