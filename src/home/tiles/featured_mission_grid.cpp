#include "home/tiles/featured_mission_grid.h"
#include "engine/scene/setting.h"
#include "home/tiles/play_tile.h"

namespace Kelmo::App::Mission {

DESCRIBE(FeaturedMissionGrid,
    inject<&T::babel>(),
    property<&T::title, &T::listBuilder, &T::listBuilderVariantThumbnail, &T::featureMissionWidth>(),
    on<&T::WhenUserChanged>("model://current/user/changed"))

void FeaturedMissionGrid::WhenUserChanged(const Ref<BaseUser>& user) {
    baseUser = user;
    UpdateTitle();
}

void FeaturedMissionGrid::UpdateTitle() {
    if (!baseUser || missionType == MissionTypeGrid::New)
        title->text = babel->GetText("Have you ever tried?");
    else if (baseUser->is_guest_account)
        title->text = babel->GetText("Play tips");
    else
        title->text = babel->GetText("Play tips for {0}", baseUser->username);
}

void FeaturedMissionGrid::ApplyModel(const Ref<FeaturedTrainers>& trainers, MissionTypeGrid type) {
    if (!trainers) return;
    model = trainers;
    missionType = type;
    UpdateTitle();
    ShowTiles();
}

void FeaturedMissionGrid::ShowTiles() {
    const bool hasThumbnails = model->variant_type == FeaturedTrainers::PLAY_TILE_VARIANT_THUMBAIL;
    const Ref<ListBuilder>& shown = hasThumbnails ? listBuilderVariantThumbnail : listBuilder;
    const Ref<ListBuilder>& hidden = hasThumbnails ? listBuilder : listBuilderVariantThumbnail;
    hidden->Ensure(0);
    shown->Ensure(std::min(Columns(), model->trainerModels.size()));
    for (std::size_t i = 0; i < shown->Ensured; ++i) {
        model->trainerModels[i]->source = MissionSource::featured_mission;
        shown->Resolve<PlayTile>(i)->ApplyModel(model->trainerModels[i]);
    }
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
