#include "minigames/trainer/learning_game_questions.h"

#include "core/modelizer.h"
#include "engine/objects/describe.h"
#include "engine/objects/parse_json.h"

namespace Kelmo {

DESCRIBE(LearningGameAnswer, json<&T::answer>())
DESCRIBE(LearningGameQuestion, json<&T::answers, &T::question, &T::id>())
DESCRIBE(LearningGameQuestionModel, json<&T::questions>())

Ref<LearningGameQuestionModel> LearningGameQuestionModel::Of(const std::string& session, IModelizer& modelizer) {
    const auto model = Make<LearningGameQuestionModel>();
    if (const Json parsed = ParseJson(session); parsed.is_object()) modelizer.Modelize(*model, parsed);
    return model;
}

void LearningGameQuestionModel::SetWords(QuestionsByAnswer& words) const {
    for (const Ref<LearningGameQuestion>& question : questions)
        for (const Ref<LearningGameAnswer>& answer : question->answers) {
            const auto known = std::ranges::find(words, answer->answer, &QuestionsByAnswer::value_type::first);
            if (known == words.end())
                words.push_back({answer->answer, {question}});
            else
                known->second.push_back(question);
        }
}

}  // namespace Kelmo
