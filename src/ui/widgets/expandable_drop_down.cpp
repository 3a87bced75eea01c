#include "ui/widgets/expandable_drop_down.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(ExpandableDropDown, extends<Selectable>(),
    property<&T::captionText, &T::captionImage, &T::list, &T::value>())

void ExpandableDropDown::AddOptions(const std::vector<OptionData>& more) {
    options.insert(options.end(), more.begin(), more.end());
    RefreshShownValue();
}

void ExpandableDropDown::SetCaptionText(const Ref<Text>& text) {
    captionText = text;
    RefreshShownValue();
}

void ExpandableDropDown::RefreshShownValue() {
    const int last = static_cast<int>(options.size()) - 1;
    const OptionData shown = last < 0 ? OptionData() : options[std::clamp(value, 0, last)];
    if (captionText) captionText->text = shown.text;
    if (!captionImage) return;
    captionImage->sprite = shown.image;
    captionImage->SetEnabled(shown.image != nullptr);
}

void ExpandableDropDown::Show() {
    isOpen = true;
    if (closing) closing->Stop();
    list->Ensure(options.size());
    for (std::size_t i = 0; i < options.size(); ++i) ShowOption(i);
    list->node->SetActive(true);
    onDropDownOpened();
}

void ExpandableDropDown::ShowOption(std::size_t index) {
    const Ref<IButton> button = list->Resolve<IButton>(index);
    button->onClick.Remove(*this);
    button->onClick.Add(*this, [this, index] { Choose(static_cast<int>(index)); });

    const Ref<Node> item = (*list)[index];
    const Ref<Node> label = itemText.empty() ? item : item->Find(itemText);
    label->GetBelow<Text>()->text = options[index].text;
    const Ref<Node> icon = item->Find("icon");
    if (!icon) return;
    icon->SetActive(options[index].image != nullptr);
    icon->Get<Picture>()->sprite = options[index].image;
}

void ExpandableDropDown::Hide() {
    isOpen = false;
    closing = Animate().Wait(0.15f).Call([this] { list->node->SetActive(false); });
    onDropDownClosed();
}

void ExpandableDropDown::Choose(int index) {
    Hide();
    if (index == value) return;
    value = index;
    RefreshShownValue();
    onValueChanged(value);
}

}  // namespace Kelmo
