#include "ui/widgets/small_widgets.h"
#include "core/audio/audio_signals.h"
#include "engine/objects/json.h"
#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

DESCRIBE(BackButton)
DESCRIBE(NextButton)
DESCRIBE(TextImageLabelManager, property<&T::text, &T::image>())
DESCRIBE(UserAvatar, property<&T::avatar>())
DESCRIBE(KelmoProgressBar, inject<&T::colors>(), property<&T::barImage, &T::trackImage>())
DESCRIBE(FontSizeText, json<&T::name, &T::textSize, &T::textLength>())
DESCRIBE(FontSizeCalculator, json<&T::fontSizes>())
DESCRIBE(MoreInfoPopup, property<&T::explanation, &T::title, &T::image>())

void BackButton::AfterAwake() { node->Get<IButton>()->onClick.Add(*this, [this] { OnClick(); }); }

void BackButton::OnClick() {
    bus->Publish(AudioSignals::cmd_Sfx_Play, BACKWARD_AUDIO);
    bus->Publish("cmd://screenstack/back");
}

void NextButton::AfterAwake() { node->Get<IButton>()->onClick.Add(*this, [this] { OnClick(); }); }

void TextImageLabelManager::ShowImageOnly(const Ref<Sprite>& sprite) {
    text->node->SetActive(false);
    image->node->SetActive(true);
    image->sprite = sprite;
}

void TextImageLabelManager::ShowTextOnly() {
    text->node->SetActive(true);
    image->node->SetActive(false);
}

void KelmoProgressBar::ApplyModel(const KelmoProgressBarModel& model) {
    barImage->color = (*colors)[model.bar_color];
    trackImage->color = (*colors)[model.track_color];
}

void KelmoProgressBar::SetProgress(float fraction) {
    const float least = trackImage->node->rect.Size().y / barImage->node->rect.Size().x;
    Node& fill = *trackImage->node;
    const Rect offsets = fill.Offsets();
    fill.anchors.max.x = std::clamp(fraction, least, 1.0f);
    fill.SetOffsets({offsets.min, {0, offsets.max.y}});
}

int FontSizeCalculator::ReturnTextSizePreset(const std::vector<std::string>& texts) const {
    std::size_t longest = 0;
    for (const std::string& text : texts) longest = std::max(longest, Utf16Length(text));
    for (const Ref<FontSizeText>& preset : fontSizes)
        if (preset->textLength < static_cast<int>(longest)) return preset->textSize;
    return fontSizes.back()->textSize;
}

void MoreInfoPopup::ApplyModel(const MoreInfoModel& model) {
    title->text = model.title;
    explanation->text = model.explanation;
    if (model.image) image->sprite = model.image;
}

}  // namespace Kelmo
