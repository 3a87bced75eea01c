#include "home/tiles/play_tile.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "ui/buttons/contracts.h"
#include "ui/images/image_reference.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo::App::Mission {

DESCRIBE(PlayTile,
    child<&T::label>(), child<&T::contentImage>("image"), child<&T::betaLabel>("beta"),
    property<&T::icon, &T::progressBarComponent, &T::newIcon, &T::truncateAmount>())

static bool IsUnderWay(const MissionTrainerModel& mission) {
    return mission.levels_progress != 0 && mission.levels_progress != 1;
}

void PlayTile::AfterAwake() {
    bevelSkinner = node->Get<BevelSkinner>();
    contentAudio = node->Get<ContentAudio>();
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void PlayTile::WhenClicked() {
    if (!currentModel) return;
    if (onChosen) return onChosen(currentModel);
    bus->Publish(currentModel->command(), currentModel);
}

void PlayTile::ApplyModel(const Ref<MissionTrainerModel>& model) {
    currentModel = model;
    contentAudio->ApplyModel(model->audio_url);
    node->name = model->title;
    SetGraphics(*model);
}

void PlayTile::SetGraphics(const MissionTrainerModel& model) {
    if (!model.title.empty()) ShowTitle(model.title, longestTitle);
    contentImage->ApplyModel(model.image_url);
    ShowProgress(model);
    if (const Ref<ImageReference> shown = icon.Get<ImageReference>(!IsUnderWay(model) && !model.is_new))
        shown->SetImage(model.is_completed ? ImagesEnum::CorrectvinkChunky : ImagesEnum::Play);
}

void PlayTile::SetGraphicsThumbnail(const MissionTrainerModel& model) {
    ShowTitle(model.title, truncateAmount);
    contentImage->ApplyModel(model.subject_image_url);
    ShowProgress(model);
    if (model.is_new) newIcon.Get<NewLabel>(true)->OverWriteColor(EKelmoColor::KelmoJRVeryDark);
}

void PlayTile::ShowTitle(const std::string& title, std::size_t longest) { label->text = StringEllipse(title, longest); }

void PlayTile::ShowProgress(const MissionTrainerModel& model) {
    bevelSkinner->ApplyModel(model.skin_code);
    label->color = bevelSkinner->Skin()->VeryDark();
    betaLabel->SetActive(model.is_beta);
    if (const Ref<NewLabel> shown = newIcon.Get<NewLabel>(model.is_new)) shown->ApplyModel(model.skin_code, true);
    ShowBar(model);
}

void PlayTile::ShowBar(const MissionTrainerModel& model) {
    if (const Ref<ProgressBar> bar = progressBarComponent.Get<ProgressBar>(IsUnderWay(model)))
        bar->ApplyModel({.progress = model.levels_progress, .skin_code = model.skin_code});
}

}  // namespace Kelmo::App::Mission
