/*
 * Turns a question's Json into content models for its text, media, picture and answers. Each Json
 * is first modelized into a lite object, from which the fields are copied; then the sprite and the
 * clip are looked up by their addresses. Three of the builders keep the lite object of their last
 * call, so that callers can read what the content leaves out or hand it on without modelizing
 * again.
 */
#include "mission/question/question_builders.h"

namespace Kelmo::App::Mission {

// The name given to inject selects the "Questions" caches, so pictures and sounds have to be
// provided under exactly that name.
DESCRIBE(QuestionTextBuilder, inject<&T::modelizer>(), inject<&T::sounds>("Questions"))
DESCRIBE(QuestionMediasBuilder, inject<&T::modelizer>(), inject<&T::images, &T::sounds>("Questions"))
DESCRIBE(QuestionImageBuilder, inject<&T::modelizer, &T::mediasBuilder>(), inject<&T::images, &T::sounds>("Questions"))
DESCRIBE(AnswersBuilder, inject<&T::modelizer>(), inject<&T::images, &T::sounds>("Questions"))

Ref<ContentModel> QuestionTextBuilder::Build(const Ref<QuestionLite>& question) {
    // Kept for the caller, who can for instance pass it to QuestionImageBuilder. The next call
    // replaces it.
    lite = question;
    const auto content = Make<ContentModel>();
    content->id = lite->id;
    content->text = lite->question;
    content->audio_url = lite->audio_url;
    content->video_url = lite->video_url;
    content->audio_url_clip = sounds->GetAudioClip(lite->audio_url);
    return content;
}

// Of an answer or a medium.
template <class Lite>
static Ref<ContentModel> ContentOf(const Lite& lite, const std::string& text, IImageDownloader& images,
                                   IAudioDownloader& sounds) {
    // The text comes as its own argument because the two lite types name it differently: answer in
    // one, text in the other.
    const auto content = Make<ContentModel>();
    content->id = lite.id;
    content->text = text;
    content->audio_url = lite.audio_url;
    content->image_url = lite.image_url;
    content->background_color = lite.background_color;
    content->foreground_color = lite.foreground_color;
    content->image_url_sprite = images.GetImage(lite.image_url);
    content->audio_url_clip = sounds.GetAudioClip(lite.audio_url);
    return content;
}

QuestionMediasBuilder::Contents QuestionMediasBuilder::Build(const Ref<QuestionMediasLite>& medias) {
    questionMediasLite = medias;
    Contents contents;
    for (const Ref<QuestionMediaLite>& media : medias->question_medias)
        contents.push_back(ContentOf(*media, media->text, *images, *sounds));
    return contents;
}

Ref<ContentModel> QuestionImageBuilder::Build(const Json& question) {
    // All media are built although only the first one's sound is used. Without media the sound
    // address is empty, and the question's own audio_url is not used in its place.
    const QuestionMediasBuilder::Contents medias = mediasBuilder->Build(question);
    return Build(*modelizer->Modelize<QuestionLite>(question), medias.empty() ? "" : medias.front()->audio_url);
}

Ref<ContentModel> QuestionImageBuilder::Build(const QuestionLite& question, const std::string& audio_url) {
    const auto content = Make<ContentModel>();
    content->id = question.id;
    content->text = question.question;
    // The sprite below is looked up by the address chosen here, so picture and address belong
    // together.
    content->image_url = question.text_image_url.empty() ? question.image_url : question.text_image_url;
    content->audio_url = audio_url;
    content->image_url_sprite = images->GetImage(content->image_url);
    content->audio_url_clip = sounds->GetAudioClip(audio_url);
    return content;
}

AnswersBuilder::Contents AnswersBuilder::Build(const Ref<AnswersLite>& answers) {
    // Contents and answersLite->answers have the same order, so an index into one also fits the
    // other. That is how a caller finds is_correct for a content.
    answersLite = answers;
    Contents contents;
    for (const Ref<AnswerLite>& answer : answers->answers)
        contents.push_back(ContentOf(*answer, answer->answer, *images, *sounds));
    return contents;
}

}  // namespace Kelmo::App::Mission
