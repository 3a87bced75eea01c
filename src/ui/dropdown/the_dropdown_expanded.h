// The open list of a dropdown, and its rows.
#pragma once

#include "core/builders/list_builder.h"
#include "engine/canvas/groups.h"
#include "engine/drawing/picture.h"
#include "navigation/closes_first.h"
#include "ui/dropdown/the_dropdown.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

class TheDropdownItem : public Component, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(const Ref<TheDropdown::OptionData>&);
    const Ref<Picture>& Background() const { return background; }
    Event<const Ref<TheDropdown::OptionData>&> click;

private:
    void OnClick(Pointer&) override;

    Color unselected, selected;
    Ref<Picture> background, image;
    Ref<Text> text;
    Ref<TheDropdown::OptionData> data;
};

class TheDropdownExpanded : public Component, public ClickHandler, public IClosesFirst {
    DESCRIBED
public:
    using OnSelect = std::function<void(const Ref<TheDropdown::OptionData>&)>;

    void ApplyModel(const TheDropdown::Options&, OnSelect);
    void Expand(Node& source);  // out of its rectangle
    void Hide(std::function<void()> callBack);
    Event<> cancelEvent;  // a tap beside the rows, or the back key
    bool CloseFirst() override;

private:
    void OnStarted() override;
    void OnDisabled() override;
    void OnClick(Pointer&) override;
    void Select(const Ref<TheDropdown::OptionData>&);
    float PlaceOfSelected() const;

    Ref<CanvasGroup> canvasGroup;
    Ref<Picture> background;
    Color backgroundColor;
    Ref<Node> dropdownContainer;
    Vec2 margin;  // at each side, and the greatest height
    float widest = INFINITY;  // where the screen is much wider than a phone
    Ref<ScrollRectPro> scroll;
    Ref<ListBuilder> listBuilder;
    Ease expandSizeCurve = ease::OutCubic;

    TheDropdown::Options data;
    OnSelect onSelect;
    int selectedIndex = 0;
    Ref<Node> source;
    bool isOpen = false;
    Ref<Sequence> movementTween;
};

}  // namespace Kelmo
