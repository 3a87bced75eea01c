#include "home/tiles/item_tiles.h"
#include "core/signals/content_signals.h"
#include "engine/scene/setting.h"
#include "ui/images/image_reference.h"
#include "ui/widgets/navigation_header.h"

namespace Kelmo::App::Mission {

DESCRIBE(CategoryItem,
    child<&T::label>(), child<&T::image>(), child<&T::beta>(), child<&T::done>(), property<&T::newItem>())
DESCRIBE(MissionItem,
    child<&T::label>(), child<&T::image>(), child<&T::beta>(), child<&T::progress>(), property<&T::status>())
DESCRIBE(MissionStatusIcon)
DESCRIBE(MissionItemMessage, child<&T::label>(), child<&T::speaker>())

void ItemTile::AfterAwake() {
    node->Get<IButton>()->onClick.Add(*this, [this] { WhenClicked(); });
}

void ItemTile::Show(const Look& look) {
    label->text = look.title;
    image->ApplyModel(look.image_url);
    node->Get<ContentAudio>()->ApplyModel(look.audio_url);
    node->Get<BevelSkinner>()->ApplyModel(look.skin_code);
    beta->SetActive(look.is_beta);
}

// ---- categories ----

void CategoryItem::OnEnabled() {
    if (model) ApplyModel(model);
}

void CategoryItem::ApplyModel(const Ref<ContentNavigationModel>& shown) {
    model = shown;
    Show({model->title, model->image_url, model->audio_url, model->skin_code, model->is_beta});
    done->SetActive(false);
    if (const Ref<NewLabel> news = newItem.Get<NewLabel>(model->is_new)) news->ApplyModel(model->skin_code, false);
}

void CategoryItem::ApplyModel(const MissionTrainerModel& mission) {
    const auto tile = Make<ContentNavigationModel>();
    tile->title = mission.title;
    tile->image_url = mission.image_url;
    tile->audio_url = mission.audio_url;
    tile->skin_code = mission.skin_code;
    tile->is_beta = mission.is_beta;
    tile->is_new = mission.is_new;
    tile->is_completed = mission.is_completed;
    ApplyModel(tile);
}

void CategoryItem::WhenClicked() {
    if (model) bus->Publish(model->command(), model);
}

// ---- levels ----

void MissionItem::ApplyModel(const Ref<QuizModel>& quiz, const std::string& overrideCommand) {
    model = quiz;
    command = overrideCommand;
    if (command.empty()) command = ContentSignals::cmd_content_root_quiz_item_tapped;
    Show({quiz->level_title, quiz->image_url, quiz->audio_url, quiz->skin_code, quiz->is_beta});
    if (const auto icon = status.Get<MissionStatusIcon>(!quiz->state.empty())) icon->ApplyModel(*quiz);
    progress->ApplyModel(quiz->is_completed() ? ProgressBarModel::Null : quiz->progress());
    node->Get<IButton>()->SetInteractable(!quiz->is_locked());
}

void MissionItem::WhenClicked() {
    if (model) bus->Publish(command, model);
}

void MissionStatusIcon::ApplyModel(const QuizModel& quiz) {
    node->SetActive(!quiz.state.empty());
    node->Get<ImageReference>()->SetImage(quiz.is_locked()      ? ImagesEnum::Lock
                                          : quiz.is_completed() ? ImagesEnum::CorrectvinkChunky
                                                                : ImagesEnum::Play);
}

void MissionItemMessage::ApplyModel(const MessageModel& message) {
    label->text = message.text;
    speaker->node->SetActive(!message.audio_url.empty());
    speaker->ApplyModel(message.audio_url);
}

}  // namespace Kelmo::App::Mission
