#pragma once

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

namespace Engine {

// An empty folder that ends with the test.
struct TempFolder {
    TempFolder() { std::filesystem::create_directories(path); }
    ~TempFolder() { std::filesystem::remove_all(path); }

    const std::string path = testing::TempDir() + testing::UnitTest::GetInstance()->current_test_info()->name() +
                             std::to_string(getpid());
};

}  // namespace Engine
