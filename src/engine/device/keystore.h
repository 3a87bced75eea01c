// Keys that only this user can read, on this machine only.
#pragma once

#include "engine/objects/ref.h"

#include <filesystem>
#include <string>
#include <vector>

namespace Engine {

class Keystore : public RefTarget {
public:
    explicit Keystore(std::filesystem::path folder) : folder(std::move(folder)) {}

    // Made when first asked for, the same from then on. Empty when it can be neither read nor kept.
    std::string Key(const std::string& alias, std::size_t bytes);
    void Delete(const std::string& alias);
    std::vector<std::string> Aliases() const;

private:
    const std::filesystem::path folder;
};

}  // namespace Engine
