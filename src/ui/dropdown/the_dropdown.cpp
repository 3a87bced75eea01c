/*
 * Holds the options and the choice, and hands over to a separate list while it is open. When the
 * toggle goes on, that list is filled and unfolded and this node is switched off. A choice or a
 * cancel folds the list, after which the toggle goes off and the node returns.
 */
#include "ui/dropdown/the_dropdown.h"
#include "engine/scene/setting.h"
#include "ui/dropdown/the_dropdown_expanded.h"

namespace Kelmo {

DESCRIBE(TheDropdown, extends<Component>(), property<&T::expanded, &T::toggle, &T::text>())

void TheDropdown::OnCreated() {
    toggle->Button()->onValueChanged.Add(*this, [this](bool on) { OnSelected(on); });
    if (expanded) SetExpanded(expanded);
}

void TheDropdown::SetExpanded(const Ref<TheDropdownExpanded>& list) {
    expanded = list;
    // Removed first, so that linking the same list twice leaves one handler.
    expanded->cancelEvent.Remove(*this);
    expanded->cancelEvent.Add(*this, [this] { Hide(); });
    // Options may have come before the list did.
    if (!data.empty()) ApplyModel(data, startIndex);
}

void TheDropdown::ApplyModel(Options options, int selectedIndex) {
    data = std::move(options);
    startIndex = selectedIndex;
    if (!expanded) return;
    Fill();
    if (selectedIndex >= 0 && selectedIndex < Count()) SetSelected(data[selectedIndex]);
}

void TheDropdown::Fill() {
    expanded->ApplyModel(data, Guarded(*this, [this](const Ref<OptionData>& option) { OnItemSelect(option); }));
}

void TheDropdown::AddItem(const Ref<OptionData>& option) {
    option->index = Count();
    data.push_back(option);
    if (option->selected) SetSelected(option);
}

void TheDropdown::SetSelected(const Ref<OptionData>& option) {
    // In this order, choosing the option that is already chosen leaves its flag set.
    if (selected) selected->selected = false;
    selected = option;
    selected->selected = true;
    text->text = selected->text;
    selectedItem(selected);
}

// The list covers the dropdown, which is away as long as it is open.
void TheDropdown::OnSelected(bool on) {
    if (!on || !expanded) return;
    if (data.empty()) return SetToggle(false);
    // Filled anew, since AddItem does not pass its options on to the list.
    Fill();
    expanded->Expand(*node);
    node->SetActive(false);
}

void TheDropdown::OnItemSelect(const Ref<OptionData>& option) {
    SetSelected(option);
    Hide();
}

void TheDropdown::Hide() {
    expanded->Hide(Guarded(*this, [this] {
        if (toggle->IsOn()) SetToggle(false);
        node->SetActive(true);
    }));
}

}  // namespace Kelmo
