#include "home/banners/banner_tile.h"
#include "core/audio/audio_signals.h"
#include "core/builders/list_builder.h"
#include "core/signals/content_signals.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "home/banners/banners_model.h"
#include "ui/buttons/button_model.h"
#include "ui/buttons/contracts.h"

namespace Kelmo {

using namespace App::Mission;

DESCRIBE(BannerTile, child<&T::image>("picture"), child<&T::mission>())
DESCRIBE(BannersGroup)
DESCRIBE(CampaignCountdownBanner, inject<&T::campaign>(), child<&T::image>("coach"), child<&T::title>())

void BannerTile::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void BannerTile::ApplyModelUrlBanner(Banner banner) {
    ApplyModel(banner, WorkflowSignals::cmd_TheApp_OpenInBrowser, banner->href);
}

void BannerTile::ApplyModelQuizBanner(Banner banner, const Ref<QuizModel>& quiz) {
    quiz->source = MissionSource::banner_mission;
    ApplyModel(banner, ContentSignals::cmd_content_root_quiz_item_tapped, quiz, quiz->image_url);
}

void BannerTile::ApplyModelCategoryBanner(Banner banner, const Ref<ContentNavigationModel>& category) {
    ApplyModel(banner, ContentSignals::cmd_content_root_category_item_tapped, category);
}

void BannerTile::ApplyModelSubjectBanner(Banner banner, const Ref<ContentNavigationModel>& subject) {
    ApplyModel(banner, ContentSignals::cmd_content_root_subject_item_tapped, subject);
}

void BannerTile::ApplyCardMissionBanner(Banner banner, const Ref<MissionTrainerModel>& cards) {
    ApplyModel(banner, ContentSignals::cmd_content_root_card_mission_tapped_mission_model, cards, cards->image_url);
}

void BannerTile::ApplyModel(Banner banner, std::string_view tapped, Payload payload,
                            const std::string& pictureOfMission) {
    model = banner;
    command = tapped;
    source = std::move(payload);
    image->ApplyModel(banner->image_url);
    mission->node->Parent()->SetActive(!pictureOfMission.empty());
    mission->ApplyModel(pictureOfMission);
}

void BannerTile::OnVisibleChange(bool visible) {
    if (visible && model && !std::exchange(viewedFlag, true)) bus->Publish(SignalsBanner::cmd_Viewed, model);
}

void BannerTile::WhenClicked() {
    if (!model) return;
    bus->Publish(AudioSignals::cmd_Sfx_Play, std::string(ButtonModel::FORWARD_AUDIO));
    bus->Publish(SignalsBanner::cmd_Clicked, model);
    bus->Publish(command, source);
}

void BannersGroup::ApplyModel(const Ref<BannerTileModel>& banner) {
    if (!banner->IsUrlBanner()) return;
    const Ref<ListBuilder> tiles = node->Get<ListBuilder>();
    tiles->Ensure(1);
    tiles->Resolve<BannerTile>(0)->ApplyModelUrlBanner(banner);
}

void CampaignCountdownBanner::ApplyModel(const CampaignCountdown& model) {
    image->ApplyModel(model.coach_icon_url);
    title->text = model.title;
}

}  // namespace Kelmo
