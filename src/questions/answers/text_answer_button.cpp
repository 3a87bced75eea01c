#include "questions/answers/text_answer_button.h"
#include "engine/scene/setting.h"
#include "ui/buttons/audio_button.h"

namespace Kelmo::App::Mission {

DESCRIBE(TextAnswerButton, inject<&T::quizSessionManager>(), property<&T::audioButton>())

void TextAnswerButton::ApplyModel(const Ref<ContentModel>& content) {
    selected = false;
    Tile().Reset();
    Tile().Words()->ApplyModel(content->text);
    if (const Ref<IAudioButton> speaker = audioButton.Get<IAudioButton>(bool(content->audio_url_clip)))
        speaker->ApplyModel({.clip = content->audio_url_clip});
}

void TextAnswerButton::SetAnsweredCorrect() {
    if (quizSessionManager->NoFeedback())
        Tile().ShowNeutral();
    else
        Tile().ShowRight();
}

void TextAnswerButton::SetAnsweredWrong() {
    if (quizSessionManager->NoFeedback())
        Tile().ShowNeutral();
    else
        Tile().ShowWrong();
}

void TextAnswerButton::WhenClicked() {
    selected = !selected;
    Tile().ShowPicked(selected);
}

}  // namespace Kelmo::App::Mission
