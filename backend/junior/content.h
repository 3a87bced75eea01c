// The files in content/, and how what is written there travels to the app. content/README.md tells how to write them.
#pragma once

#include "backend/server/visit.h"

namespace Backend::Junior {

// "worlds/meadow", read once; null when there is no such file.
const Json& Written(Visit&, const std::string& name);

// In the child's language, with numbers for the names of elements and behaviours, and addresses for all media.
Json OnTheWire(Visit&, const Json& written);

Json LinkTo(const std::string& href, const std::string& method = "GET", const std::string& dataType = "");
Reply RefuseUnknown();

}  // namespace Backend::Junior
