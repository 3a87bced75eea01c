#include "home/tiles/content_navigation_tile.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo::App::Mission {

DESCRIBE(ContentNavigationTile,
    child<&T::label>(), child<&T::buttonImage>("picture"), child<&T::contentImage>("image"),
    child<&T::betaItem>("beta"), child<&T::checkmarkBackground>("done"),
    property<&T::whiteSkin, &T::newItem>())

static constexpr std::size_t longestTitle = 50;

void ContentNavigationTile::AfterAwake() {
    bevelSkinner = node->Get<BevelSkinner>();
    contentAudio = node->Get<ContentAudio>();
    contentImage->OnSpriteSet = [this](const Ref<Sprite>& sprite) { OnSpriteSet(sprite); };
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void ContentNavigationTile::OnEnabled() {
    if (model) ApplyModel(model);
}

void ContentNavigationTile::ApplyModel(const Ref<ContentNavigationModel>& shown) {
    model = shown;
    node->name = model->title;
    label->text = StringEllipse(model->title, longestTitle);
    contentAudio->ApplyModel(model->audio_url);
    ApplySkinCodeAndImage(model->skin_code, model->image_url);
    checkmarkBackground->SetActive(model->is_completed);
    betaItem->SetActive(model->is_beta);
    if (const Ref<NewLabel> shownLabel = newItem.Get<NewLabel>(model->is_new))
        shownLabel->ApplyModel(model->skin_code, true);
}

void ContentNavigationTile::WhenClicked() {
    if (model) bus->Publish(model->command(), model);
}

// ---- the picture ----

void ContentNavigationTile::ApplySkinCodeAndImage(const std::string& skin, const std::string& image) {
    if (skin == skinCode && image == imageUrl) return;
    skinCode = skin;
    imageUrl = image;
    ShowAsIcon();
    label->color = bevelSkinner->Skin()->VeryDark();
    contentImage->ApplyModel(imageUrl);
}

void ContentNavigationTile::OnSpriteSet(const Ref<Sprite>& sprite) {
    if (!sprite || sprite->IsCornerTransparent())
        ShowAsIcon();
    else
        ShowAsPicture(sprite);
}

void ContentNavigationTile::ShowAsIcon() {
    buttonImage->node->SetActive(false);
    contentImage->Image()->SetEnabled(true);
    bevelSkinner->ApplyModel(skinCode);
}

void ContentNavigationTile::ShowAsPicture(const Ref<Sprite>& sprite) {
    buttonImage->sprite = sprite;
    buttonImage->node->SetActive(true);
    contentImage->Image()->SetEnabled(false);
    bevelSkinner->ApplyModel(whiteSkin);
}

}  // namespace Kelmo::App::Mission
