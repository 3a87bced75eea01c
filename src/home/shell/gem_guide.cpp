#include "home/shell/gem_guide.h"
#include "engine/scene/setting.h"
#include "home/shell/gem.h"

namespace Kelmo {

DESCRIBE(GemGuide,
    inject<&T::player, &T::preferences, &T::dataManager>(), inject<&T::sounds>("ContentNavigation"),
    child<&T::header>("head"), property<&T::footer, &T::tooltip>(),
    on<&T::ShowGemTooltip>(UI::TooltipSignals::cmd_Open_Tooltip),
    on<&T::HideGemTooltip>(UI::TooltipSignals::cmd_Close_Tooltip))

static constexpr const char* flownKey = "gem_animation";  // the shop then opens where gems are spent

void GemGuide::PrepareTooltip() {
    const Ref<TooltipModel> model = player->gems_tooltip;
    if (!model) return;
    FetchSounds(model);
    if (preferences->ShouldShowGemToolTip() && model->auto_show_enabled) ShowGemTooltip();
}

void GemGuide::FetchSounds(const Ref<TooltipModel>& model) {
    const auto fetch = [this](const std::string& url, const auto& owner, auto clip) {
        const auto keep = [owner, clip](const auto&, const Ref<AudioClip>& loaded) { (*owner).*clip = loaded; };
        if (!url.empty() && !((*owner).*clip)) sounds->GetAudioClip(url, *node, keep);
    };
    fetch(model->header_audio_url, model, &TooltipModel::HeaderAudioClip);
    fetch(model->description_audio_url, model, &TooltipModel::DescriptionAudioClip);
    if (model->button) fetch(model->button->audio_url, model->button, &ButtonModel::AudioClip);
}

void GemGuide::ShowGemTooltip() {
    const Ref<TooltipModel> model = player->gems_tooltip;
    if (!model) return;
    FetchSounds(model);  // each answer of the server about the player brings a new model
    const auto shown = tooltip.Get<UI::Tooltip>(true);
    shown->SetArrowTransform(header->GemIcon());
    shown->ApplyModel(model);
}

void GemGuide::CheckForAnimateGem() {
    if (!player->gems_enabled || !player->show_gem_animation) {
        preferences->DeleteOldKeyIfContains(flownKey);
        return;
    }
    const Ref<NavigationButtonTab> shop = footer->ShopTab();
    if (!shop) return;  // it flies as soon as the child has one
    const auto gem = node->stage.templates.Instantiate("gem", *tooltip.Target())->Get<UI::Gem>();
    if (const Ref<Node>& bubble = tooltip.Instance()) gem->node->SetOrder(bubble->Order());  // behind what is being read
    gem->AnimateToTab(*header->GemIcon(), shop, header->GemText());
    preferences->SetKeyValue(flownKey, "YES");
    player->show_gem_animation = false;
    if (!player->collected_gems_href.empty())
        dataManager->POST(Make<POSTRequest>(Make<ApiAction>(player->collected_gems_href)));
}

}  // namespace Kelmo
