#include "questions/speech/speech_model.h"

namespace Kelmo::App::Mission {

DESCRIBE(SpeechToTextAction, extends<ApiAction>(), json<&T::hints>())
DESCRIBE(SpeechRecognitionAlternative, json<&T::transcript, &T::confidence>())
DESCRIBE(SpeechRecognitionResultModel,
    json<&T::all_responses, &T::interpreted_text, &T::is_correct, &T::is_preferred_answer>())
DESCRIBE(SpeechToTextModel,
    json<&T::id, &T::answers, &T::stt, &T::onboarding_type>(),
    json<&T::speech_api_use_hint, &T::speech_api_results_count, &T::may_send_extra_data>())
DESCRIBE(SpeechToTextModelBuilder, singleton(), inject<&T::modelizer>())

std::string SpeechRecognitionResultModel::Understood() const {
    if (!interpreted_text.empty() || all_responses.empty()) return interpreted_text;
    return std::ranges::max(all_responses, {}, [](const auto& guess) { return guess->confidence; })->transcript;
}

std::string SpeechToTextModel::answer() const {
    const auto preferred = std::ranges::find_if(answers, [](const auto& form) { return form->is_preferred; });
    if (isOpenSpeech() && preferred != answers.end()) return (*preferred)->answer;
    return answers.empty() ? "" : answers.front()->answer;
}

bool SpeechToTextModel::UserAnswered(const SpeechRecognitionResultModel& result) {
    acceptedAnswer = result.interpreted_text;
    isPreferredAnswer = result.is_preferred_answer;
    Json guesses = Json::array();
    for (const Ref<SpeechRecognitionAlternative>& guess : result.all_responses)
        guesses.push_back({{"transcript", guess->transcript}, {"confidence", guess->confidence}});
    answerAndConfidenceDict.push_back(Json::object({{std::to_string(++attempts), guesses}}));
    return result.is_correct;
}

Ref<SpeechToTextModel> SpeechToTextModelBuilder::Build(const Json& question) {
    const auto model = modelizer->Modelize<SpeechToTextModel>(question);
    std::erase(model->answers, nullptr);
    model->questionType = FromApiQType(ValueAt<std::string>(question, "question_type"));
    if (!model->stt) return model;
    const Json params = question["stt"].value("params", Json::object());
    for (const auto& [name, value] : params.items())
        if (value.is_boolean()) model->stt->params[name] = value ? "True" : "False";  // as all forms write them
    return model;
}

}  // namespace Kelmo::App::Mission
