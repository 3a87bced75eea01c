// The colours of one kind of button, panel or bar.
#pragma once

#include "core/utilities/kelmo_colors.h"

#include <array>
#include <optional>

namespace Kelmo {

enum class ESkinColor { Light, Primary, PrimaryDark, Secondary, SecondaryDark, Dark, Neon, VeryDark };

constexpr std::size_t paletteSize = 8;

class SkinModel : public Object {
    DESCRIBED
public:
    static constexpr std::string_view SKIN_UX_DEFAULT = "ux_default";
    static constexpr std::string_view SKIN_UX_DEFAULT_BUTTON = "ux_default_button";
    static constexpr std::string_view SKIN_UX_GOLDEN = "ux_golden";
    static constexpr std::string_view SKIN_UX_GOLDEN_ALTERNATE = "ux_golden_alternate";
    static constexpr std::string_view SKIN_CTA_ORANGE = "cta_orange";
    static constexpr std::string_view SKIN_CTA_SECONDARY = "cta_secondary";
    static constexpr std::string_view SKIN_UX_RUNNER = "ux_runner";
    static constexpr std::string_view SKIN_UX_IMAGE_WHITE = "ux_image_white";

    using Palette = std::array<Color, paletteSize>;

    std::string name;
    Ref<KelmoColors> colors;

    static constexpr Color none{0, 0, 0, 0};
    Color panel = none;
    Color track = none, bar = none;
    Color button = none, button_text = none;
    Color button_down = none, button_down_text = none;
    Color button_disabled = none, button_disabled_text = none, button_disabled_bevel = none;
    Color bevel = none;

    // The palette. Where there is a name beside a colour, the colour of that name in the app's table counts.
    Color light = none, primary = none, primary_dark = none, secondary = none;
    Color secondary_dark = none, dark = none, neon = none, very_dark = none;
    std::string colorLight, colorPrimary, colorPrimaryDark, colorSecondary;
    std::string colorSecondaryDark, colorDark, colorNeon, colorVeryDark;

    Color Light() const { return Named(colorLight, light); }
    Color Primary() const { return Named(colorPrimary, primary); }
    Color PrimaryDark() const { return Named(colorPrimaryDark, primary_dark); }
    Color Secondary() const { return Named(colorSecondary, secondary); }
    Color SecondaryDark() const { return Named(colorSecondaryDark, secondary_dark); }
    Color Dark() const { return Named(colorDark, dark); }
    Color Neon() const { return Named(colorNeon, neon); }
    Color VeryDark() const { return Named(colorVeryDark, very_dark); }

    Color operator[](ESkinColor) const;  // looked up once, and remembered
    Palette GetNewPalletColors() const;
    bool HasNewPalletColors() const;

    void OnLoaded(const Ref<KelmoColors>&);
    void SetColorNames();  // "azure" takes AzureLight, AzurePrimary and so on
    void Merge(const SkinModel&);  // takes over each colour that the other one has
    void ApplyJSON(const Json&);

private:
    Color Named(const std::string& name, Color own) const { return name.empty() ? own : colors->GetColor(name); }

    mutable std::optional<Palette> colorMap;
};

// One colour of a skin. In a template: azure:Primary
struct Skin {
    Ref<SkinModel> model;
    ESkinColor color = ESkinColor::Light;

    Engine::Color Color() const { return (*model)[color]; }
};

void Read(const Setting&, Ref<SkinModel>&);  // its name
void Read(const Setting&, Skin&);

}  // namespace Kelmo
