// From the files that teachers write to schools.
#pragma once

#include "backend/school/catalogue.h"

#include <filesystem>

namespace Backend {

// The first school is for whoever names no language. What has a mistake is left out, with a line in the log:
// "FILE is left out: WHY". Without the files around its missions, a school throws std::runtime_error.
std::vector<School> ReadSchools(const std::filesystem::path& content, const std::filesystem::path& art);

}  // namespace Backend
