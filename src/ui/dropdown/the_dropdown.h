// A choice that unfolds into a list and folds back into its place.
//
//     grades->Clear();
//     for (const Ref<Grade>& grade : all) grades->AddItem(OptionOf(grade));
//     grades->selectedItem.Add(*this, [this](const auto& option) { Choose(option->data); });
#pragma once

#include "engine/text/text.h"
#include "navigation/route.h"
#include "ui/buttons/toggle_groups.h"

namespace Kelmo {

class TheDropdownExpanded;

class TheDropdown : public Component {
    DESCRIBED
public:
    struct OptionData : RefTarget {
        int index = 0;
        bool selected = false;
        Payload data;  // the caller's own
        Ref<Sprite> sprite;
        std::string text;
        Ref<RouteModel> routeModel;
    };
    using Options = std::vector<Ref<OptionData>>;

    void ApplyModel(Options, int selectedIndex);
    void Clear() { data.clear(); }
    void AddItem(const Ref<OptionData>&);
    int Count() const { return static_cast<int>(data.size()); }

    const Ref<OptionData>& Selected() const { return selected; }
    void SetSelected(const Ref<OptionData>&);
    Event<const Ref<OptionData>&> selectedItem;

    void SetToggle(bool on) { toggle->SetIsOn(on); }
    const Ref<TheDropdownExpanded>& Expanded() const { return expanded; }
    void SetExpanded(const Ref<TheDropdownExpanded>&);

private:
    void OnCreated() override;
    void OnSelected(bool on);
    void OnItemSelect(const Ref<OptionData>&);
    void Hide();
    void Fill();

    Ref<TheDropdownExpanded> expanded;
    Ref<KelmoToggle> toggle;
    Ref<Text> text;
    Options data;
    int startIndex = 0;
    Ref<OptionData> selected;
};

}  // namespace Kelmo
