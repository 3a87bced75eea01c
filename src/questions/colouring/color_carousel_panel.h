// The palette: three rows of colours, or where its node is too low for that, one row that scrolls.
#pragma once

#include "core/behaviour_v2.h"
#include "core/builders/list_builder.h"
#include "engine/drawing/picture.h"
#include "engine/scene/pointer.h"

namespace Kelmo::App::Mission {

class ColorButton : public BehaviourV2, public ClickHandler {
    DESCRIBED
public:
    void ApplyModel(Color color) { swatch->color = color; }
    Color GetColor() const { return swatch->color; }
    void WhenClicked();
    void Select() { border->SetActive(true); }
    void Unselect() { border->SetActive(false); }

private:
    void OnClick(Pointer&) override;

    Ref<Picture> swatch;
    Ref<Node> border;
};

class ColorCarouselPanel : public BehaviourV2 {
    DESCRIBED
public:
    void InitializeDefaultColor();

private:
    void AfterAwake() override;
    void OnResized() override;
    void OnColorSelected(const Ref<ColorButton>&);

    Ref<ListBuilder> colorList;
    Ref<ColorButton> selected;
};

}  // namespace Kelmo::App::Mission
