#include "questions/open/open_question_model.h"
#include "core/utilities/answer_string.h"
#include "engine/objects/json.h"
#include "engine/objects/unicode.h"

#include <algorithm>
#include <regex>

namespace Kelmo::App::Mission {

DESCRIBE(OpenAnswerModel, json<&T::answer, &T::is_correct, &T::is_preferred, &T::display_order>())
DESCRIBE(OpenQuestionModel, json<&T::answers>())
DESCRIBE(OpenQuestionModelBuilder, singleton())

static constexpr std::string_view anything = "[*]";

// "27,00 zł" is 27 zł, and "€ 17,-" is € 17.
static std::string WithoutZeroCents(std::string_view amount) {
    static const std::regex zeroCents("[.,](00?|-)(?![0-9])");
    return std::regex_replace(std::string(amount), zeroCents, "");
}

bool OpenQuestionModel::IsAnswer(std::string_view typed) const {
    return WantsNumber() ? HasLetterOrDigit(typed) : !Trim(typed).empty();
}

bool OpenQuestionModel::UserAnswered(std::string_view givenAnswer) {
    const auto asCounted = [isNumber = WantsNumber()](std::string_view text) {
        return isNumber ? WithoutZeroCents(text) : std::string(text);  // else 15.00 may be a time
    };
    const AnswerString given(asCounted(givenAnswer));
    const bool isAccepted = std::ranges::any_of(
        answers, [&](const Ref<OpenAnswerModel>& form) { return given.EqualsIgnoringCase(asCounted(form->answer)); });
    if (const Ref<OpenAnswerModel> form = PreferredForm()) preferred = form->answer;
    isAnswered = true;
    isPreferredAnswered = preferred == anything || (isAccepted && given.EqualsIgnoringCase(asCounted(preferred)));
    return isAccepted || preferred == anything;
}

Ref<OpenAnswerModel> OpenQuestionModel::PreferredForm() const {
    if (answers.empty()) return nullptr;
    const auto marked = std::ranges::find_if(answers, [](const auto& form) { return form->is_preferred; });
    return marked != answers.end() ? *marked : answers.front();
}

bool OpenQuestionModel::WantsNumber() const {
    static const std::regex number("[0-9]+([.,][0-9]+)?");
    const Ref<OpenAnswerModel> form = PreferredForm();
    return form && std::regex_match(form->answer, number);
}

Ref<OpenQuestionModel> OpenQuestionModelBuilder::Build(const Json& question) {
    const auto model = Make<OpenQuestionModel>();
    Fill(*model, question);
    return model;
}

Ref<OpenQuestionModel> OpenQuestionModelBuilder::Build(std::span<const Ref<AnswerLite>> answers) {
    const auto model = Make<OpenQuestionModel>();
    for (const Ref<AnswerLite>& answer : answers) {
        const auto form = Make<OpenAnswerModel>();
        form->answer = answer->answer;
        form->is_preferred = answer->is_preferred;
        model->answers.push_back(form);
    }
    return model;
}

}  // namespace Kelmo::App::Mission
