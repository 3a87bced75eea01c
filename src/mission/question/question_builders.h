// From a question as the server sends it to what is shown. Pictures and sounds come from the memory of the "Questions"
// caches, at once; what has not been fetched ahead is missing.
//
//     text->ApplyModel(textBuilder->Build(question));
#pragma once

#include "core/modelizer.h"
#include "mission/question/content_model.h"
#include "mission/question/question_lite.h"
#include "net/assets/downloaders.h"

namespace Kelmo::App::Mission {

class QuestionTextBuilder : public Object {
    DESCRIBED
public:
    Ref<ContentModel> Build(const Json& question) { return Build(modelizer->Modelize<QuestionLite>(question)); }
    Ref<ContentModel> Build(const Ref<QuestionLite>&);

    Ref<QuestionLite> lite;  // of the last call

private:
    Ref<IModelizer> modelizer;
    Ref<IAudioDownloader> sounds;
};

class QuestionMediasBuilder : public Object {
    DESCRIBED
public:
    using Contents = std::vector<Ref<ContentModel>>;

    Contents Build(const Json& question) { return Build(modelizer->Modelize<QuestionMediasLite>(question)); }
    Contents Build(const Ref<QuestionMediasLite>&);

    Ref<QuestionMediasLite> questionMediasLite;  // of the last call

private:
    Ref<IModelizer> modelizer;
    Ref<IImageDownloader> images;
    Ref<IAudioDownloader> sounds;
};

// The picture of a question. Of a Json, what it says is the sound of the question's first medium.
class QuestionImageBuilder : public Object {
    DESCRIBED
public:
    Ref<ContentModel> Build(const Json& question);
    Ref<ContentModel> Build(const Ref<QuestionLite>& question) { return Build(*question, question->audio_url); }

private:
    Ref<ContentModel> Build(const QuestionLite&, const std::string& audio_url);

    Ref<IModelizer> modelizer;
    Ref<QuestionMediasBuilder> mediasBuilder;
    Ref<IImageDownloader> images;
    Ref<IAudioDownloader> sounds;
};

class AnswersBuilder : public Object {
    DESCRIBED
public:
    using Contents = std::vector<Ref<ContentModel>>;

    // In the server's order.
    Contents Build(const Json& question) { return Build(modelizer->Modelize<AnswersLite>(question)); }
    Contents Build(const Ref<AnswersLite>&);

    Ref<AnswersLite> answersLite;  // of the last call: which of them are right, and where they go

private:
    Ref<IModelizer> modelizer;
    Ref<IImageDownloader> images;
    Ref<IAudioDownloader> sounds;
};

}  // namespace Kelmo::App::Mission
