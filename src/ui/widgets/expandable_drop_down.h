// Shows the option that is chosen; a tap opens the list of all.
//
//     level: bevel_tile
//         ExpandableDropDown captionText=label list=options
//         label: button_label
//         options: active=false                # a tap on one of its children chooses that one
//             Column
//             ListBuilder template=drop_down_option    # with a text, and a picture "icon" for options that have one
#pragma once

#include "core/builders/list_builder.h"
#include "engine/drawing/picture.h"
#include "engine/text/text.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

class ExpandableDropDown : public Selectable {
    DESCRIBED
public:
    struct OptionData {
        std::string text;
        Ref<Sprite> image = {};
    };

    Event<int> onValueChanged;
    Event<> onDropDownOpened, onDropDownClosed;

    void AddOptions(const std::vector<OptionData>&);
    void RefreshShownValue();
    void SetCaptionText(const Ref<Text>&);
    void SetItemText(std::string name) { itemText = std::move(name); }  // of the node that has it, in each item
    int Value() const { return value; }
    void Show();
    void Hide();

private:
    void OnPointerClick() override { isOpen ? Hide() : Show(); }
    void ShowOption(std::size_t index);
    void Choose(int index);

    Ref<Text> captionText;
    Ref<Picture> captionImage;
    Ref<ListBuilder> list;
    std::string itemText;
    std::vector<OptionData> options;
    int value = 0;
    bool isOpen = false;
    Ref<Sequence> closing;
};

}  // namespace Kelmo
