// Walks along the dictated word, letter by letter or sound by sound, and says whether a step is the next one.
#pragma once

#include "questions/dictation/dictation_model.h"

#include <memory>

namespace Kelmo::App::Mission {

struct ValidatorModel {
    enum class ValidatorMode { Keyboard, Klankboard };

    ValidatorMode mode = ValidatorMode::Keyboard;
    std::vector<std::string> phonemes;
    std::vector<Ref<DictationAnswerModel>> answers;
};

class ValidatorTester {
public:
    virtual ~ValidatorTester() = default;

    bool IsDone() const { return current == steps.size(); }
    void Reset() { current = 0; }
    virtual bool Test(std::string_view value) const = 0;
    bool Next();  // false at the end
    std::string GetAnswer() const { return IsDone() ? "" : steps[current]; }
    std::string GetCurrentAnswer() const;

protected:
    std::vector<std::string> steps;

private:
    std::size_t current = 0;
};

class KeyboardValidator : public ValidatorTester {
public:
    explicit KeyboardValidator(const ValidatorModel&);
    bool Test(std::string_view value) const override { return !IsDone() && value.starts_with(GetAnswer()); }
};

class KlankboardValidator : public ValidatorTester {
public:
    explicit KlankboardValidator(const ValidatorModel& model) { steps = model.phonemes; }
    bool Test(std::string_view value) const override { return !IsDone() && value == GetAnswer(); }
};

class Validator {
public:
    void ApplyModel(const ValidatorModel&);  // from the first step
    void ResetValidator() { tester->Reset(); }

    bool IsDone() const { return tester->IsDone(); }
    bool Validate(std::string_view value) const { return tester->Test(value); }  // and stays where it is
    bool Next() { return tester->Next(); }
    std::string GetAnswer() const { return tester->GetAnswer(); }                // the step that is expected
    std::string GetCurrentAnswer() const { return tester->GetCurrentAnswer(); }  // all before it

private:
    std::unique_ptr<ValidatorTester> tester;
};

}  // namespace Kelmo::App::Mission
