/*
 * Shows the options as rows and moves the list between the place of the closed dropdown and its
 * open size. At the start it links itself to the dropdown in its container, which then fills,
 * expands and hides it. A tapped row reaches the dropdown through Select, a tap beside the list
 * through cancelEvent, and both lead to Hide.
 */
#include "ui/dropdown/the_dropdown_expanded.h"
#include "core/smart_logger.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/layout/ui_extension.h"
#include "ui/scroll/tween_extension.h"

namespace Kelmo {

DESCRIBE(TheDropdownItem,
    extends<Component>(),
    property<&T::unselected, &T::selected, &T::background, &T::image, &T::text>())
DESCRIBE(TheDropdownExpanded,
    extends<Component>(),
    property<&T::canvasGroup, &T::background, &T::backgroundColor, &T::dropdownContainer, &T::margin>(),
    property<&T::widest, &T::scroll, &T::listBuilder, &T::expandSizeCurve>())

// ---- rows ----

void TheDropdownItem::ApplyModel(const Ref<TheDropdown::OptionData>& option) {
    data = option;
    background->color = data->selected ? selected : unselected;
    if (image) image->sprite = data->sprite;
    if (text) text->text = data->text;
}

void TheDropdownItem::OnClick(Pointer& pointer) {
    // Pointers with a higher id are ignored, so that a second finger does not choose as well.
    if (pointer.id <= 0) click(data);
}

// ---- the list ----

void TheDropdownExpanded::OnStarted() {
    if (!dropdownContainer || dropdownContainer->Children().empty()) return;
    const Ref<TheDropdown> closed = dropdownContainer->Children().front()->Get<TheDropdown>();
    if (closed) closed->SetExpanded(*this);
}

// While all that it moves is still there.
void TheDropdownExpanded::OnDisabled() { SafeKill(movementTween, true); }

void TheDropdownExpanded::OnClick(Pointer& pointer) {
    if (pointer.id <= 0) cancelEvent();
}

bool TheDropdownExpanded::CloseFirst() {
    // Kept, because cancelEvent leads to Hide, which resets isOpen.
    const bool wasOpen = isOpen;
    if (wasOpen) cancelEvent();
    return wasOpen;
}

void TheDropdownExpanded::ApplyModel(const TheDropdown::Options& options, OnSelect select) {
    data = options;
    onSelect = std::move(select);
    listBuilder->Ensure(data.size());
    for (std::size_t i = 0; i < data.size(); ++i) {
        data[i]->index = static_cast<int>(i);
        if (data[i]->selected) selectedIndex = data[i]->index;
        const Ref<TheDropdownItem> row = listBuilder->Resolve<TheDropdownItem>(i);
        row->ApplyModel(data[i]);
        // Rows may be used again from one fill to the next, so the former handler has to go.
        row->click.Remove(*this);
        row->click.Add(*this, [this](const Ref<TheDropdown::OptionData>& option) { Select(option); });
    }
    // At once, since Expand reads the height of the content.
    scroll->content->LayOut();
}

void TheDropdownExpanded::Select(const Ref<TheDropdown::OptionData>& option) {
    // Works on selectedIndex as it is at the time, so the old row is repainted before the index
    // changes and the new one after.
    const auto show = [this](bool selected) {
        data[selectedIndex]->selected = selected;
        listBuilder->Resolve<TheDropdownItem>(selectedIndex)->ApplyModel(data[selectedIndex]);
    };
    if (selectedIndex >= 0 && selectedIndex < static_cast<int>(data.size())) show(false);
    const auto found = std::ranges::find(data, option);
    selectedIndex = found == data.end() ? -1 : static_cast<int>(found - data.begin());
    if (found != data.end())
        show(true);
    else
        SmartLogger::GetLogger<TheDropdownExpanded>().Error("Couldn't find item \"{0}\" on the dropdown data",
                                                            option->text);
    // Last, because it leads to Hide, which scrolls to the new selectedIndex.
    onSelect(option);
}

// The first one is at the upper end.
float TheDropdownExpanded::PlaceOfSelected() const {
    // Of 12 options, index 0 gives 1, index 3 gives 1 - 3 / 11 = 0.73 and index 11 gives 0. An
    // index of -1 counts as the first. With fewer than two options there is nothing to divide by.
    const int last = static_cast<int>(data.size()) - 1;
    return last < 1 ? 1 : 1 - static_cast<float>(std::clamp(selectedIndex, 0, last)) / static_cast<float>(last);
}

void TheDropdownExpanded::Expand(Node& from) {
    if (data.empty()) return;
    source = from;
    isOpen = true;
    SafeKill(movementTween, true);
    // Clamped while the size changes, and elastic again when the movement is done.
    scroll->movementType = MovementType::Clamped;
    UIExtension::SetVisible(*canvasGroup, true);

    Node& list = *scroll->node;
    // Starts over the closed dropdown, in its size, and grows from there.
    list.SetStagePosition(source->StagePosition());
    list.size = source->RealSize();
    background->color = {0, 0, 0, 0};
    scroll->SetVerticalNormalizedPosition(PlaceOfSelected());
    constexpr float aboveAndBelow = 48;
    const Vec2 room = background->node->RealSize();
    // margin.y is the greatest height here, not a border. In a room 800 high, the list gets at
    // most 800 - 2 * 48 = 704.
    const Vec2 open{std::min(room.x - 2 * margin.x, widest),
                    std::min({margin.y, scroll->content->RealSize().y, room.y - 2 * aboveAndBelow})};
    movementTween = Animate()
        .Append(To<&Picture::color>(*background, backgroundColor, 0.25f))
        .Insert(0, To<&Node::size>(list, open, 0.5f, expandSizeCurve))
        .Insert(0, To<&Node::position>(list, {}, 0.2f, ease::OutSine))
        .WhenDone([this] { scroll->movementType = MovementType::Elastic; });
}

void TheDropdownExpanded::Hide(std::function<void()> callBack) {
    isOpen = false;
    SafeKill(movementTween, true);
    Node& list = *scroll->node;
    // Hide may come before any Expand, and then there is no source. The place is taken on the
    // stage, as the list and the dropdown need not share a parent.
    const Vec3 place = source ? source->StagePosition() : Vec3();
    const Vec2 size = source ? source->RealSize() : Vec2{1, 0};
    // Size, place and scrolling take 0.3 seconds together, then the background fades for 0.25. The
    // callback comes after both, so the dropdown does not reappear under a list that is still
    // folding.
    movementTween = Animate()
        .Append(To<&Node::size>(list, size, 0.3f))
        .Join(To<&Node::StagePosition, &Node::SetStagePosition>(list, place, 0.3f))
        .Join(TweenExtension::TweenVerticalNormalizedPos(*scroll, PlaceOfSelected(), 0.3f))
        .Append(To<&Picture::color, &Color::a>(*background, 0, 0.25f))
        .Call([this, callBack = std::move(callBack)] {
            UIExtension::SetVisible(*canvasGroup, false);
            callBack();
        });
}

}  // namespace Kelmo
