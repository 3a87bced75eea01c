#pragma once

#include <cstdlib>
#include <filesystem>

namespace Engine {

// An empty folder that ends with the test.
struct TempFolder {
    TempFolder() { mkdtemp(path.data()); }
    ~TempFolder() { std::filesystem::remove_all(path); }
    TempFolder(const TempFolder&) = delete;

    std::string path = std::filesystem::temp_directory_path() / "kelmo-XXXXXX";
};

}  // namespace Engine
