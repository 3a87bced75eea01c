// The file with all that children have earned, and a copy of it that takes its place when it is damaged, empty or gone.
#pragma once

#include "engine/database/database.h"

#include <filesystem>

namespace Backend {

// Where it lies in this folder, safe and sound. Throws std::runtime_error when both are damaged.
std::filesystem::path SoundDatabase(const std::filesystem::path& folder);

void CopyDatabase(const std::filesystem::path& folder);  // or says in the log why it cannot

// So that nothing which has been deleted stays in any file.
void ForgetDeleted(Engine::Database&, const std::filesystem::path& folder);

}  // namespace Backend
