// Whole files, read and written at once. For everything else there is std::filesystem.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

namespace Engine {

enum class Saved { Yes, DiskFull, No };

std::optional<std::string> ReadFile(const std::filesystem::path&);

// Makes missing folders. Until all bytes are there, the file keeps its old content, whatever happens.
Saved WriteFile(const std::filesystem::path&, std::string_view bytes);

// The names of the files right inside a folder, the one that was read longest ago first.
std::vector<std::string> FilesByLastAccess(const std::filesystem::path& folder);

}  // namespace Engine
