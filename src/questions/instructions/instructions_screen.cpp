#include "questions/instructions/instructions_screen.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/mission_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "questions/video/video_player_manager.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo::App::Mission {

DESCRIBE(InstructionsItem,
    inject<&T::sounds>("Default"),
    child<&T::instructionsText>(),
    property<&T::speaker, &T::image, &T::containerText, &T::containerImage>())
DESCRIBE(InstructionsScreen,
    inject<&T::manager>(),
    child<&T::items>("InstructionsItems"),
    child<&T::title>("InstructionsTitle"),
    property<&T::scrollView, &T::scrollBar, &T::kelmo, &T::titleVlg, &T::contentVlg, &T::cinema, &T::movie>(),
    property<&T::pivotYShortFormat, &T::paddingRightTitleShortFormat, &T::paddingRightContentShortFormat>(),
    property<&T::pivotYLongFomat, &T::paddingRightTitleLongFormat, &T::paddingRightContentLongFormat>(),
    applies<&T::ApplyModel>(),
    on<&T::ApplyModel>(InstructionsSignals::model_Model_Ready))

void InstructionsItem::ApplyModel(const Ref<InstructionsItemModel>& item) {
    model = item;
    containerText->SetActive(model->IsText());
    containerImage->SetActive(model->IsImage() && !model->IsText());
    instructionsText->SetColor({0, 0, 0, 1});
    instructionsText->SetText(model->text);
    if (const auto button = speaker.Get<IAudioButton>(!model->audio_url.empty()))
        sounds->GetAudioClip(model->audio_url, *node, [button](const std::string&, const Ref<AudioClip>& clip) {
            button->ApplyModel({.clip = clip});
        });
    if (model->IsText()) return;
    if (model->IsVideo()) return node->GetAbove<InstructionsScreen>()->PlayMovie(model->content);
    image->ApplyModel(model->image_url);
}

void InstructionsItem::OnEnabled() {
    if (model) instructionsText->SetText(model->text);
}

// The question stays in sight below, and so would its keyboard above.
void InstructionsScreen::OnEnabled() { bus->Publish(KeyboardSignals::cmd_ForceHide); }
void InstructionsScreen::OnDisabled() { bus->Publish(MissionSignals::cmd_question_go_on); }

void InstructionsScreen::ApplyModel(const Ref<InstructionsModel>& model) {
    cinema->SetActive(false);
    title->text = model->title;
    items->Ensure(model->items.size());
    for (std::size_t i = 0; i < model->items.size(); ++i) {
        const Ref<InstructionsItem> item = items->Resolve<InstructionsItem>(i);
        item->ApplyModel(model->items[i]);
        for (const Ref<Text>& text : item->node->GetAllBelow<Text>(false))
            text->style.alignment = model->IsShort() ? TextAlignment::Centre : TextAlignment::Left;
    }
    AdaptLayout(model->IsShort());
}

void InstructionsScreen::AdaptLayout(bool isShort) {
    title->style.alignment = isShort ? TextAlignment::Centre : TextAlignment::Left;
    scrollView->SetEnabled(!isShort);
    scrollBar->SetActive(!isShort);
    kelmo->SetActive(isShort);
    contentVlg->padding.right = isShort ? paddingRightContentShortFormat : paddingRightContentLongFormat;
    titleVlg->padding.right = isShort ? paddingRightTitleShortFormat : paddingRightTitleLongFormat;
    Node& content = *scrollView->content;
    content.pivot.y = content.anchors.min.y = content.anchors.max.y = isShort ? pivotYShortFormat : pivotYLongFomat;
    content.position = {};
}

// The address is the server's, which has no business with the files of this device.
void InstructionsScreen::PlayMovie(const std::string& url) {
    if (!url.starts_with("http://") && !url.starts_with("https://"))
        return logger->Error("The film of these instructions is not on the web: {0}", url);
    cinema->SetActive(true);
    const Ref<VideoPlayerManager> player = movie.Get<VideoPlayerManager>(true);
    player->endReached = [this] { bus->DelayedPublish(ScreenStackSignals::cmd_Back); };
    player->PrepareVideo(url);
}

}  // namespace Kelmo::App::Mission
