#include "engine/files/files.h"

#include <sys/stat.h>

namespace Engine {

using std::filesystem::path;

std::optional<std::string> ReadFile(const path& file) {
    std::ifstream in(file, std::ios::binary);
    std::error_code error;
    if (!in || std::filesystem::is_directory(file, error)) return {};
    std::ostringstream bytes;
    bytes << in.rdbuf();
    return std::move(bytes).str();
}

// Returns 0 or the error number.
static int WriteBytes(const path& file, std::string_view bytes) {
    std::FILE* const out = std::fopen(file.c_str(), "wb");
    if (!out) return errno;
    const bool written = std::fwrite(bytes.data(), 1, bytes.size(), out) == bytes.size() && std::fflush(out) == 0;
    const int error = written ? 0 : errno;
    std::fclose(out);
    return error;
}

Saved WriteFile(const path& file, std::string_view bytes) {
    std::error_code error;
    std::filesystem::create_directories(file.parent_path(), error);
    const path unfinished = file.string() + ".part";
    error.assign(WriteBytes(unfinished, bytes), std::generic_category());
    if (!error) std::filesystem::rename(unfinished, file, error);
    if (!error) return Saved::Yes;
    std::error_code ignored;
    std::filesystem::remove(unfinished, ignored);
    return error == std::errc::no_space_on_device || error.value() == EDQUOT ? Saved::DiskFull : Saved::No;
}

std::vector<std::string> FilesByLastAccess(const path& folder) {
    std::vector<std::pair<std::int64_t, std::string>> files;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error)) {
        struct stat facts{};
        if (stat(entry.path().c_str(), &facts) != 0 || !S_ISREG(facts.st_mode)) continue;
        files.emplace_back(facts.st_atim.tv_sec * 1'000'000'000 + facts.st_atim.tv_nsec, entry.path().filename());
    }
    std::ranges::sort(files);
    std::vector<std::string> names;
    for (auto& [time, name] : files) names.push_back(std::move(name));
    return names;
}

}  // namespace Engine
