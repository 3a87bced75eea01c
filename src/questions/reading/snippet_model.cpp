#include "questions/reading/snippet_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(ReferenceIndexModel, json<&T::ref_index, &T::paragraph, &T::start_index, &T::end_index>())
DESCRIBE(SnippetModel,
    json<&T::id, &T::title, &T::intro, &T::outro, &T::snippet, &T::cleaned_snippet, &T::numbering_characters>(),
    json<&T::numbering_style, &T::font_size, &T::text_style, &T::start_from_head, &T::indices>(),
    tells<&T::ProvideSpec>())
DESCRIBE(ReadingComprehensionQuestionModel, json<&T::question, &T::get_text_snippet>())
DESCRIBE(QuestionSnippetTextBuilder, inject<&T::modelizer, &T::dataManager>())

Ref<ReadingComprehensionQuestionModel> QuestionSnippetTextBuilder::Build(const Json& data) const {
    const auto model = modelizer->Modelize<ReadingComprehensionQuestionModel>(data);
    if (const Ref<ApiAction>& link = model->get_text_snippet)
        model->textSnippet = dataManager->CacheOnly_GET<SnippetModel>(link->href);
    return model;
}

}  // namespace Kelmo::App::Mission
