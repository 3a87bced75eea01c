#include "questions/basic/question_area.h"
#include "engine/scene/setting.h"

namespace Kelmo::App::Mission {

DESCRIBE(QuestionArea,
    inject<&T::questionTextBuilder, &T::questionImageBuilder>(),
    property<&T::imageParent, &T::image, &T::question, &T::mascot, &T::smoothScroller>())

void QuestionArea::Show(const Ref<QuestionLite>& model) {
    Show(*questionTextBuilder->Build(model), *questionImageBuilder->Build(model), !model->video_url.empty());
}

void QuestionArea::Show(const ContentModel& words, const ContentModel& picture, bool hasFilm) {
    const bool hasPicture = bool(picture.image_url_sprite);
    imageParent->Parent()->SetActive(hasPicture || hasFilm || !words.text.empty() || words.audio_url_clip);
    imageParent->SetActive(hasPicture);
    if (hasPicture) image->ApplyModel(picture);
    question->ApplyModel(words);
    mascot->Think();
}

bool QuestionArea::CanScroll() {
    node->LayOut();
    smoothScroller->CheckForScrollCapability();
    return smoothScroller->ScrollEnabled();
}

void QuestionArea::ShowAnswers(const Ref<Node>& last, float delay) {
    smoothScroller->Reset();
    ScrollTo(last, delay, QuestionsScrollerConstants::QUESTION_SCROLL_SPEED);
}

// Nobody has to scroll to answers that stand beside the question.
void QuestionArea::ScrollTo(const Ref<Node>& target, float delay, float speed) {
    if (smoothScroller->contentPanel->Get<QuestionPage>()->IsRow()) return smoothScroller->StayAtTop();
    smoothScroller->SetNewTargetRectAfterDelayAndSpeed(target, delay, speed);
}

}  // namespace Kelmo::App::Mission
