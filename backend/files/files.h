// Pictures, fonts and pages: whatever comes out of a file.
#pragma once

#include "backend/server/feature.h"

namespace Backend {

Feature FilesFeature();

Reply GiveFile(const std::filesystem::path&);  // refuses one of an unknown type

}  // namespace Backend
