// Speech, pictures, sounds and films. The app keeps a download under its file name alone, so every name is unique
// without its folder.
#pragma once

#include "backend/server/visit.h"

namespace Backend::Junior {

std::string AddressOf(Visit&, const std::string& text);  // of "say:Hello" or "art:things/cat"; other texts stay

Reply Picture(Visit&);  // a PNG, drawn from the art when it is first asked for
Reply Sound(Visit&);

}  // namespace Backend::Junior
