#include "ui/modals/generic_modal.h"
#include "core/signals/avatar_signals.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(GenericModal,
    inject<&T::imageManager, &T::segmentation>(),
    inject<&T::isTablet>("isTablet"),
    child<&T::modal>("frame"),
    child<&T::panelRoundEffect>("ground"),
    child<&T::contentContainerLayoutGroup>("panel"),
    child<&T::headerContentHolder>("header"),
    child<&T::headerRoom>("room"),
    child<&T::headerImageSVG>("icon"),
    child<&T::headerSign>("sign"),
    child<&T::headerSymbol>("symbol"),
    child<&T::contentImage>("picture"),
    child<&T::polaroidPreview>("avatarCard"),
    child<&T::portraitHolder>(),
    child<&T::headerLabel>("title"),
    child<&T::contentLabel>("words"),
    child<&T::progressBarHolder>("progress"),
    child<&T::progressBar>("bar"),
    child<&T::coinContainerFilling>("coins"),
    child<&T::coinsFigure>(),
    child<&T::coinCounter>("CoinBubble"),
    child<&T::buttonsContainer>("buttons"),
    child<&T::buttons>("buttons"),
    property<&T::laizyHeader, &T::laizyButtonCTA, &T::quietSkins, &T::progressSkin>())
DESCRIBE(GenericModalNautilo, applies<&T::ApplyModel>())

static constexpr float figureHeight = 592, signHeight = 130;  // above the box

void GenericModal::OnEnabled() { bus->Publish(Signals3DEssentials::cmd_toggle_avatar, false); }

void GenericModal::OnDisabled() {
    bus->Publish(Signals3DEssentials::cmd_toggle_avatar, true);
    SafeKill(iconAnimation, true);
}

void GenericModal::ApplyModel(const Ref<GenericModalModel>& model, bool showProgress) {
    modal->EnableCloseButton(model->enableBackButton);
    ShowPictures(*model);
    ShowTexts(*model);
    progressBarHolder->SetActive(showProgress);
    ShowButtons(model->buttons.value_or(std::vector<Ref<ButtonModel>>()));
    if (!model->buttons) return;
    if (model->sprite) BounceIcon();
    ShowCoins(model->coins);
    if (isTablet) SpreadOnTablet();
}

void GenericModal::ShowPictures(const GenericModalModel& model) {
    const bool hasKey = !model.sprite && model.imageEnum != ImagesEnum::NoImage;
    const bool hasIcon = ShowIcon(hasKey ? (*imageManager)[model.imageEnum] : model.sprite);
    ShowAvatarOrPicture(model);
    if (!model.headerTemplate.empty()) laizyHeader.SetTemplate(model.headerTemplate);
    const bool hasHeader = laizyHeader.Get<Component>(!model.headerTemplate.empty()) != nullptr;
    const bool hasFigure = hasIcon || hasHeader || !model.image_url.empty();
    SetHeaderHeight(hasFigure ? figureHeight : headerSign->IsSwitchedOn() ? signHeight : 0);
}

void GenericModal::ShowAvatarOrPicture(const GenericModalModel& model) {
    const bool hasPicture = !model.image_url.empty();
    polaroidPreview->node->SetActive(true);
    portraitHolder->SetActive(hasPicture && model.avatarItemModel);
    contentImage->node->SetActive(hasPicture && !model.avatarItemModel);
    if (model.avatarItemModel) return polaroidPreview->ApplyModel(model.avatarItemModel, true);
    contentImage->ApplyModel(model.image_url);
}

void GenericModal::SetHeaderHeight(float height) {
    headerRoom->SetActive(height > 0);
    headerRoom->preferred.y = height;
    headerContentHolder->size.y = height + 28;  // feet stand in front of the edge
}

// Figures stand on the box. Icons are too plain for that: they get a plate on its edge.
bool GenericModal::ShowIcon(const Ref<Sprite>& icon) {
    const bool isSymbol = icon && icon->name.starts_with("icons/");
    headerSign->SetActive(isSymbol);
    headerSymbol->sprite = isSymbol ? icon : nullptr;
    headerImageSVG->sprite = isSymbol ? nullptr : icon;
    headerImageSVG->SetEnabled(icon && !isSymbol);
    return headerImageSVG->IsEnabled();
}

// A question with a name in it may need a third line, even when it is as small as it gets.
static float HeightOfTitle(const Text& title) {
    constexpr float least = 115, panel = 768;  // as wide as on a tablet
    const Edges& margins = title.node->Parent()->Get<Row>()->padding;
    TextStyle smallest = title.style;
    smallest.size = title.style.smallestSize;
    return std::max(least, MeasureText(title.Characters(), smallest, panel - margins.left - margins.right).y);
}

void GenericModal::ShowTexts(const GenericModalModel& model) {
    if (model.header) {
        headerLabel->node->SetActive(!model.header->empty());
        headerLabel->text = *model.header;
        headerLabel->node->preferred.y = HeightOfTitle(*headerLabel);
    }
    contentLabel->node->SetActive(!model.content.empty());
    contentLabel->text = model.content;
}

// ---- buttons ----

void GenericModal::ShowButtons(const std::vector<Ref<ButtonModel>>& models) {
    buttonsContainer->SetActive(!models.empty());
    buttons->Ensure(models.empty() ? 0 : models.size() - 1);
    buttonCTA = laizyButtonCTA.Get<KelmoButtonContent>(!models.empty());
    if (!buttonCTA) return;
    const bool isStacked = models.size() > 2;
    buttonsContainer->Get<Row>()->SetEnabled(!isStacked);
    buttonsContainer->Get<Column>()->SetEnabled(isStacked);
    const auto isQuiet = [&](const Ref<ButtonModel>& model) {
        return model->skin_code.empty() ? model != models.front() : model->skin_code == SkinModel::SKIN_CTA_SECONDARY;
    };
    for (std::size_t i = 1; i < models.size(); ++i)
        ShowButton(*buttons->Resolve<KelmoButtonContent>(i - 1), models[i], isQuiet(models[i]));
    ShowButton(*buttonCTA, models.front(), isQuiet(models.front()));
    const bool hasGold = !std::ranges::all_of(models, isQuiet);
    if (isQuiet(models.front())) buttonCTA->node->SetOrder(hasGold ? 0 : buttonsContainer->Children().size() - 1);
}

// What a child had better do stands on the right, in gold; who sends the buttons may make the first one the quiet one.
// Where all are quiet, the one that does something stands there.
void GenericModal::ShowButton(KelmoButtonContent& button, const Ref<ButtonModel>& model, bool isQuiet) {
    constexpr float margins = 60;
    button.ApplyModel(model);
    const Ref<Engine::Text>& label = button.Text();  // a button for who cannot read has none
    button.node->preferred.x = (label ? label->PreferredSize().x : 0) + margins;  // all have letters of one size
    button.node->flexible.x = 1;
    if (!isQuiet) button.node->SetOrder(buttonsContainer->Children().size() - 1);
    const ColorSegment* const quiet = Find(quietSkins, segmentation->GetCurrentSegmentation());
    if (isQuiet && quiet) button.node->Get<KelmoButton>()->ApplySkin(quiet->skin);
}

// ---- icon, coins, progress ----

void GenericModal::BounceIcon() {
    SafeKill(iconAnimation, true);
    const float place = headerContentHolder->position.y;
    iconAnimation = Animate()
        .Delay(0.05f)
        .Append(To<&Node::position, &Vec2::y>(*headerContentHolder, place + 70, 0.3f, ease::OutQuad))
        .Append(To<&Node::position, &Vec2::y>(*headerContentHolder, place, 0.4f, ease::OutBounce));
}

// Half of them: whoever gives up a mission keeps no more.
void GenericModal::ShowCoins(int coins) {
    headerContentHolder->SetActive(coins == 0);
    coinContainerFilling->SetActive(coins != 0);
    coinsFigure->SetActive(coins != 0);
    if (coins == 0) return;
    headerSign->SetActive(false);
    SetHeaderHeight(figureHeight);
    coinCounter->ApplyModel(std::to_string(coins / 2));
}

void GenericModal::SetProgress(float value) { progressBar->ApplyModel({.progress = value, .skin = progressSkin}); }

void GenericModal::SetLockedSprite(bool isLocked, Color tint) {
    contentImage->Image()->mixed = tint.WithAlpha(isLocked ? 1 : 0);
}

void GenericModal::SpreadOnTablet() {
    panelRoundEffect->SetRadius(36);
    panelRoundEffect->node->SetOffsets({});
    Edges& padding = contentContainerLayoutGroup->padding;
    padding.left = padding.right = padding.bottom = 96;
}

}  // namespace Kelmo
