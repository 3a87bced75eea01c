#include "questions/answers/bubble_content.h"
#include "core/audio/audio_signals.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(BubbleContent,
    property<&T::animator, &T::image, &T::feedback, &T::answerText, &T::colorCorrect, &T::colorWrong>())

static constexpr float largestBubbleWord = 250, smallestBubbleWord = 4;

void BubbleContent::ApplyModel(const Ref<ContentModel>& content) {
    model = content;
    animator->Reset();
    const bool isPicture = content->hasImageInfo();
    image->sprite = isPicture ? content->image_url_sprite : nullptr;
    image->color = content->hasColorInfo() ? content->backgroundColor() : Color{1, 1, 1, 1};
    image->node->SetActive(isPicture || content->hasColorInfo());
    feedback->SetActive(isPicture);
    answerText->node->SetActive(!isPicture);
    answerText->text = content->text;
    answerText->color = content->hasColorInfo() ? content->foregroundColor() : Color{0, 0, 0, 1};
    answerText->style.size = largestBubbleWord;
    answerText->style.smallestSize = smallestBubbleWord;
}

void BubbleContent::ShowAnswered(const char* trigger, Color color) {
    animator->SetTrigger(trigger);
    answerText->color = color;
}

void BubbleContent::OnPointerDown() {
    if (model->audio_url_clip) bus->Publish(AudioSignals::cmd_Clip_Play, model->audio_url_clip);
}

int BubbleContent::GetFontSize() const {
    return answerText->node->IsActive() ? static_cast<int>(answerText->Layout().size) : noFontSize;
}

void BubbleContent::SetFontSize(int size) {
    answerText->style.size = static_cast<float>(size);
    answerText->style.smallestSize = 0;
}

}  // namespace Kelmo::App::Mission
