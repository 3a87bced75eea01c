#include "questions/dictation/validator.h"
#include "engine/objects/unicode.h"

#include <numeric>

namespace Kelmo::App::Mission {

bool ValidatorTester::Next() {
    if (IsDone()) return false;
    ++current;
    return true;
}

std::string ValidatorTester::GetCurrentAnswer() const {
    return std::accumulate(steps.begin(), steps.begin() + static_cast<std::ptrdiff_t>(current), std::string());
}

KeyboardValidator::KeyboardValidator(const ValidatorModel& model) {
    if (model.answers.empty()) return;
    for (const char32_t letter : CharactersOf(model.answers[0]->answer)) Append(steps.emplace_back(), letter);
}

void Validator::ApplyModel(const ValidatorModel& model) {
    if (model.mode == ValidatorModel::ValidatorMode::Keyboard)
        tester = std::make_unique<KeyboardValidator>(model);
    else
        tester = std::make_unique<KlankboardValidator>(model);
}

}  // namespace Kelmo::App::Mission
