/*
 * Puts an answer's words on its tile and hands its clip, if it has one, to the speaker button.
 */
#include "questions/answers/text_answer_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo::App::Mission {

DESCRIBE(TextAnswerButton, inject<&T::quizSessionManager>(), property<&T::audioButton>())

void TextAnswerButton::ApplyModel(const Ref<ContentModel>& content) {
    // Comes first, so that no pick from an earlier answer stays.
    Reset(*content);
    Tile().Words()->ApplyModel(content->text);
    if (const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(bool(content->audio_url_clip)))
        speaker->ApplyModel({.clip = content->audio_url_clip});
}

}  // namespace Kelmo::App::Mission
