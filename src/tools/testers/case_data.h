// What several testers read from their cases, where the app has a plain record and no model.
#pragma once

#include "mission/question/content_model.h"
#include "tools/harness/tester_table.h"
#include "ui/buttons/audio_button.h"
#include "ui/buttons/button_model.h"

namespace Kelmo::TDD {

AudioModel AudioOf(const Tester&, const Json& data);
Ref<App::Mission::ContentModel> ContentOf(const Tester&, const Json& data);  // with its picture and its sound
Ref<ButtonModel> ButtonOf(std::string text, std::string_view command = {});
Ref<Sprite> Art(const Tester&, const std::string& name);  // "things/cat"
Ref<AudioClip> SampleClip(const Tester&);

// Logs in with the account of the development settings.
void LogInForTests(ObjectGraph&);

}  // namespace Kelmo::TDD
