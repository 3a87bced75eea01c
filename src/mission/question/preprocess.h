// Puts a question in order before anybody else reads it, so that screens need no rules for what is missing.
#pragma once

#include "engine/objects/json.h"

namespace Kelmo::App::Mission::Preprocess {

void PreprocessQuestions(Engine::Json& reply);  // those of its "questions"
void PreprocessQuestion(Engine::Json& question);

// As the language of that locale ("fr-FR") wants it.
std::string ApplyLocaleSpecificStrategy(std::string text, std::string_view locale);

inline std::string localeName;  // of the app
inline std::string PreprocessInput(std::string text) {
    return ApplyLocaleSpecificStrategy(std::move(text), localeName);
}

}  // namespace Kelmo::App::Mission::Preprocess
