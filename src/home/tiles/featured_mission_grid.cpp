#include "home/tiles/featured_mission_grid.h"
#include "core/signals/user_signals.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeaturedMissionGrid,
    inject<&T::babel>(),
    property<&T::titleContainer, &T::title, &T::singleMission, &T::nextMission>(),
    property<&T::listBuilder, &T::featureMissionWidth>(),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged))

void FeaturedMissionGrid::WhenUserChanged(const Ref<BaseUser>& user) {
    baseUser = user;
    UpdateTitle();
}

void FeaturedMissionGrid::UpdateTitle() {
    title->text = Title();
    if (const Ref<Node>& card = singleMission.Instance()) card->Find("tip")->Get<Text>()->text = title->text;
}

std::string FeaturedMissionGrid::Title() const {
    if (!baseUser || missionType == MissionTypeGrid::New) return babel->GetText("Have you ever tried?");
    if (baseUser->is_guest_account) return babel->GetText("Play tips");
    return babel->GetText("Play tips for {0}", baseUser->display_name);
}

void FeaturedMissionGrid::ApplyModel(const Ref<FeaturedTrainers>& trainers, MissionTypeGrid type) {
    if (!trainers) return;
    model = trainers;
    missionType = type;
    ShowTiles();
    UpdateTitle();
}

void FeaturedMissionGrid::ShowTiles() {
    const std::size_t count = model->trainerModels.size();
    const bool isInOrder = model->variant_type == FeaturedTrainers::PLAY_TILE_VARIANT_THUMBAIL;
    const bool hasCard = count > 0 && (isInOrder || count == 1);
    titleContainer->SetActive(!hasCard);
    if (const Ref<MissionCard> card = singleMission.Get<MissionCard>(hasCard)) ShowMission(*card, 0);
    if (const Ref<MissionCard> row = nextMission.Get<MissionCard>(hasCard && count > 1)) ShowMission(*row, 1);
    listBuilder->Ensure(hasCard ? 0 : std::min(Columns(), count));
    for (std::size_t i = 0; i < listBuilder->Ensured; ++i) ShowMission(*listBuilder->Resolve<PlayTile>(i), i);
}

void FeaturedMissionGrid::ShowMission(PlayTile& tile, std::size_t index) {
    const Ref<MissionTrainerModel>& mission = model->trainerModels[index];
    mission->source = MissionSource::featured_mission;
    tile.ApplyModel(mission);
}

std::size_t FeaturedMissionGrid::Columns() const {
    constexpr float margins = 96;
    constexpr std::size_t fewest = 2;
    const float room = node->RealSize().x - margins;
    return room < featureMissionWidth * fewest ? fewest : static_cast<std::size_t>(room / featureMissionWidth);
}

// ---- its size ----

void FeaturedMissionGrid::OnEnabled() {
    if (std::exchange(updateModel, false)) OnResized();
}

void FeaturedMissionGrid::OnResized() {
    if (!model) return;
    if (IsRunning())
        ExecuteInNextFrame([this] { ShowTiles(); });
    else
        updateModel = true;
}

}  // namespace Kelmo::App::Mission
