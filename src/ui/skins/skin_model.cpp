#include "ui/skins/skin_model.h"
#include "engine/objects/json.h"
#include "engine/scene/setting.h"
#include "ui/skins/skin_set_data.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(SkinModel,
    json<&T::name, &T::panel, &T::track, &T::bar, &T::bevel>(),
    json<&T::button, &T::button_text, &T::button_down, &T::button_down_text>(),
    json<&T::button_disabled, &T::button_disabled_text, &T::button_disabled_bevel>(),
    json<&T::light, &T::primary, &T::primary_dark, &T::secondary>(),
    json<&T::secondary_dark, &T::dark, &T::neon, &T::very_dark>(),
    json<&T::colorLight, &T::colorPrimary, &T::colorPrimaryDark, &T::colorSecondary>(),
    json<&T::colorSecondaryDark, &T::colorDark, &T::colorNeon, &T::colorVeryDark>())

static constexpr Color SkinModel::* colorFields[] = {
    &SkinModel::panel, &SkinModel::track, &SkinModel::bar, &SkinModel::bevel,
    &SkinModel::button, &SkinModel::button_text, &SkinModel::button_down, &SkinModel::button_down_text,
    &SkinModel::button_disabled, &SkinModel::button_disabled_text, &SkinModel::button_disabled_bevel,
    &SkinModel::light, &SkinModel::primary, &SkinModel::primary_dark, &SkinModel::secondary,
    &SkinModel::secondary_dark, &SkinModel::dark, &SkinModel::neon, &SkinModel::very_dark};

static bool IsThere(Color color) {
    return color.r * color.r + color.g * color.g + color.b * color.b + color.a * color.a >= 1e-10f;
}

void SkinModel::OnLoaded(const Ref<KelmoColors>& table) {
    colors = table;
    button_down = track;
    if (!HasNewPalletColors()) SetColorNames();
}

Color SkinModel::operator[](ESkinColor color) const {
    if (!colorMap) colorMap = GetNewPalletColors();
    const auto index = static_cast<std::size_t>(color);
    return index < colorMap->size() ? (*colorMap)[index] : Color{0.5f, 0.5f, 0.5f, 1};
}

SkinModel::Palette SkinModel::GetNewPalletColors() const {
    return {Light(), Primary(), PrimaryDark(), Secondary(), SecondaryDark(), Dark(), Neon(), VeryDark()};
}

bool SkinModel::HasNewPalletColors() const { return std::ranges::any_of(GetNewPalletColors(), IsThere); }

void SkinModel::SetColorNames() {
    std::string family = name;
    family[0] = static_cast<char>(std::toupper(family[0]));
    colorLight = family + "Light";
    colorPrimary = family + "Primary";
    colorPrimaryDark = family + "PrimaryDark";
    colorSecondary = family + "Secondary";
    colorSecondaryDark = family + "SecondaryDark";
    colorDark = family + "Dark";
    colorNeon = family + "Neon";
    colorVeryDark = family + "VeryDark";
}

void SkinModel::Merge(const SkinModel& other) {
    for (Color SkinModel::* const field : colorFields)
        if (IsThere(other.*field)) this->*field = other.*field;
}

void SkinModel::ApplyJSON(const Json& json) { Fill(*this, json); }

// ---- in templates ----

void Read(const Setting& setting, Ref<SkinModel>& target) {
    target = AssetsFor(setting).Get<SkinSetData>("skins")->Find(std::string(setting.text));
    if (!target) throw std::invalid_argument("there is no skin " + std::string(setting.text));
}

void Read(const Setting& setting, Skin& target) {
    const std::size_t colon = setting.text.find(':');
    Read(Setting{setting.text.substr(0, colon), setting.scope}, target.model);
    if (colon != setting.text.npos) Read(Setting{setting.text.substr(colon + 1), setting.scope}, target.color);
}

}  // namespace Kelmo
