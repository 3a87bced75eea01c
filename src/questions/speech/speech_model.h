// A question to answer aloud, its attempts so far, and what the server has made of a recording.
#pragma once

#include "core/modelizer.h"
#include "mission/question/question_type.h"
#include "net/request/requests.h"
#include "questions/open/open_question_model.h"

namespace Kelmo::App::Mission {

// Where a recording goes. The address is complete.
class SpeechToTextAction : public ApiAction {
    DESCRIBED
public:
    std::vector<std::string> hints;
};

class SpeechRecognitionAlternative : public Object {
    DESCRIBED
public:
    std::string transcript;
    float confidence = 0;
};

class SpeechRecognitionResultModel : public Object {
    DESCRIBED
public:
    std::string Understood() const;  // what the server has settled on, or else its best guess

    std::vector<Ref<SpeechRecognitionAlternative>> all_responses;  // none when nothing was recognised
    std::string interpreted_text;
    bool is_correct = false, is_preferred_answer = false;
};

class SpeechToTextModel : public Object {
    DESCRIBED
public:
    bool isOpenSpeech() const { return questionType == QuestionType::openSpeech; }  // nobody says it first
    int maxAttempts() const { return isOpenSpeech() ? 1 : 3; }
    bool hasUsedAllAttempts() const { return attempts >= maxAttempts(); }
    std::string attemptHistory() const { return ToText(answerAndConfidenceDict); }
    std::string answer() const;  // the one that is expected

    bool UserAnswered(const SpeechRecognitionResultModel&);  // whether rightly

    std::string id;
    std::vector<Ref<OpenAnswerModel>> answers;
    QuestionType questionType = QuestionType::speechToText;
    Ref<SpeechToTextAction> stt;
    std::string onboarding_type;

    // The first two go back with the answer, when the last allows it.
    bool speech_api_use_hint = false;
    int speech_api_results_count = 0;
    bool may_send_extra_data = false;

    int attempts = 0;
    Json answerAndConfidenceDict = Json::array();  // [{"1": [{"transcript", "confidence"}, …]}, …]
    std::string acceptedAnswer;                    // these two are of the last attempt
    bool isPreferredAnswer = false;
};

class SpeechToTextModelBuilder : public Object {
    DESCRIBED
public:
    Ref<SpeechToTextModel> Build(const Json& question);

private:
    Ref<IModelizer> modelizer;
};

}  // namespace Kelmo::App::Mission
