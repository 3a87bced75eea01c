#include "questions/colouring/color_carousel_panel.h"
#include "core/audio/audio_signals.h"
#include "engine/canvas/layout.h"
#include "engine/scene/setting.h"
#include "questions/colouring/coloring_signals.h"
#include "ui/buttons/button_model.h"
#include "ui/images/color_converter.h"

namespace Kelmo::App::Mission {

DESCRIBE(ColorButton, child<&T::swatch>(), property<&T::border>())
DESCRIBE(ColorCarouselPanel, child<&T::colorList>(), on<&T::OnColorSelected>(ColoringSignals::cmd_ColorSelect))

static constexpr const char* colorHexStrings[] = {
    "0xff4d4dff", "0xff6d4bff", "0xff8d4aff", "0xfec447ff", "0xfefc43ff", "0xcbf74bff", "0x7bfa56ff",
    "0x77ecabff", "0x73ddffff", "0x66b8ffff", "0x5993ffff", "0xac94fcff", "0xff96f9ff", "0xff72a3ff",
    "0xf5dec3ff", "0xe6c387ff", "0x915e1fff", "0x4f320dff", "0x8f806dff", "0xbab0a4ff", "0xd8d3cdff",
};

void ColorButton::WhenClicked() { bus->Publish(ColoringSignals::cmd_ColorSelect, Ref<ColorButton>(*this)); }

void ColorButton::OnClick(Pointer&) {
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
    WhenClicked();
}

void ColorCarouselPanel::AfterAwake() {
    colorList->Ensure(std::size(colorHexStrings));
    for (std::size_t i = 0; i < std::size(colorHexStrings); ++i)
        colorList->Resolve<ColorButton>(i, FormatText("color_{0}", i + 1))
            ->ApplyModel(ColorConverter::HexToColor(colorHexStrings[i]));
}

void ColorCarouselPanel::OnResized() {
    constexpr int rows = 3, all = std::size(colorHexStrings);
    Grid& grid = *colorList->node->Get<Grid>();
    grid.columns = node->rect.Size().y < rows * grid.cell.y ? all : all / rows;
    const float width = grid.columns * grid.cell.x + grid.padding.left + grid.padding.right;
    colorList->node->size.x = std::max(width, node->rect.Size().x);
}

void ColorCarouselPanel::InitializeDefaultColor() {
    colorList->node->position.x = 0;
    (*colorList)[0]->Get<ColorButton>()->WhenClicked();
}

void ColorCarouselPanel::OnColorSelected(const Ref<ColorButton>& button) {
    if (selected) selected->Unselect();
    selected = button;
    selected->Select();
}

}  // namespace Kelmo::App::Mission
