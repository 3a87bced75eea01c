// Every text that a reply names can be heard.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature SpeechFeature();

// Where to hear what the school's voice, or another one, makes of the text.
std::string SpeechUrl(Visit&, std::string text, const std::string& voice = "");

}  // namespace Backend
