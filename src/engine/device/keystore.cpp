#include "engine/device/keystore.h"

#include "engine/crypto/crypto.h"
#include "engine/files/files.h"

namespace Engine {

std::string Keystore::Key(const std::string& alias, std::size_t bytes) {
    using std::filesystem::perms;
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    std::filesystem::permissions(folder, perms::owner_all, error);
    if (error) return {};
    const auto kept = ReadFile(folder / alias);
    if (kept && kept->size() == bytes) return *kept;
    if (!kept && std::filesystem::exists(folder / alias, error)) return {};  // it is there, but cannot be read
    const std::string key = RandomBytes(bytes);
    return WriteFile(folder / alias, key) == Saved::Yes ? key : "";
}

void Keystore::Delete(const std::string& alias) {
    std::error_code error;
    std::filesystem::remove(folder / alias, error);
}

std::vector<std::string> Keystore::Aliases() const { return FilesByLastAccess(folder); }

}  // namespace Engine
