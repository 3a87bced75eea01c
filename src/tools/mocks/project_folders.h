// Where the tools of a stage read and write in the project: stage.Shared<ProjectFolders>(), filled by its host.
#pragma once

#include <filesystem>

namespace Kelmo::TDD {

struct ProjectFolders {
    std::filesystem::path Data() const { return root / "data"; }
    std::filesystem::path References() const { return Data() / "comp/screenshots"; }
    std::filesystem::path Differences() const { return root / "TestingScreenshots"; }

    std::filesystem::path root;
};

}  // namespace Kelmo::TDD
