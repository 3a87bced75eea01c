#include "account/countries/country_tile.h"
#include "core/audio/audio_signals.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/buttons/bevel_animator.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(CountryTile,
    property<&T::skin, &T::selectedSkin>(),
    child<&T::ground>(), child<&T::flag>(), child<&T::countryName>(), child<&T::greeting>(), child<&T::chosen>())

void CountryTile::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] {
        bus->Publish(AudioSignals::cmd_Sfx_Play, std::string("sfx://button/select"));
        tapped(model);
    });
}

void CountryTile::ApplyModel(const Ref<CountryTileModel>& shown) {
    model = shown;
    ApplyVisuals();
}

void CountryTile::ApplyVisuals() {
    const Ref<SkinModel>& worn = model->selected ? selectedSkin : skin;
    node->Get<BevelSkinner>()->ApplyModel(worn);
    countryName->text = model->name;
    greeting->text = model->greeting;
    countryName->color = greeting->color = worn->button_text;
    ground->color = model->ground;
    flag->sprite = node->stage.Shared<Engine::Sprites>().Get(model->flag);
    flag->node->rotation = model->spriteRotation;
    chosen->SetActive(model->selected);
    StayDown(model->selected);
    node->SetActive(model->enabled || model->always_enabled);
}

void CountryTile::StayDown(bool isDown) {
    constexpr float chosenHeight = -8;  // not as deep as under a finger, so that the picture keeps its frame
    FaceHeights& heights = node->Get<ISelectableBevel>()->Heights();
    heights.normal = isDown ? chosenHeight : FaceHeights().normal;
    node->Get<BevelAnimator>()->SetState(ButtonStates::Normal, heights.normal, 0.15f, ease::OutBack);
}

}  // namespace Kelmo
