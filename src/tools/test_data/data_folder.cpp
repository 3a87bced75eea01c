/*
 * Maps a request path to a file below localDataPath and answers with a recorded JSON reply, else
 * with the raw file, else with 404.
 */
#include "tools/test_data/data_folder.h"

#include "engine/files/files.h"
#include "engine/http/url.h"

#include <algorithm>
#include <optional>

namespace Kelmo::TDD {

std::string ReplaceAll(std::string text, std::string_view from, std::string_view to) {
    // Goes on behind the inserted text, so "a" to "aa" comes to an end. An empty from would match
    // forever.
    for (std::size_t at = 0; (at = text.find(from, at)) != text.npos; at += to.size())
        text.replace(at, from.size(), to);
    return text;
}

// Nothing where dots or links lead out of the folder.
static std::optional<std::string> ReadWithin(const std::filesystem::path& folder, const std::string& file) {
    std::error_code error;
    const std::filesystem::path inside = std::filesystem::canonical(folder, error);
    if (error || file.find('\0') != file.npos) return std::nullopt;
    const std::filesystem::path resolved = std::filesystem::canonical(file, error);
    // Compares whole path components, so a neighbour "data2" does not pass for "data".
    if (error || std::ranges::mismatch(inside, resolved).in1 != inside.end()) return std::nullopt;
    return std::filesystem::is_regular_file(resolved, error) ? Engine::ReadFile(resolved) : std::nullopt;
}

DataFolder::Answer DataFolder::Get(std::string_view requestPath) const {
    // "/m0ck/api/home?x=1" loses its query and "m0ck/", and leads to "/api/home.json" in the
    // folder. Cutting before decoding keeps an escaped question mark in the name.
    const std::string path = Engine::PercentDecode(requestPath.substr(0, requestPath.find('?')));
    const std::string raw = localDataPath.string() + ReplaceAll(path, "m0ck/", "");
    const std::string json = raw + ".json";
    if (const auto text = ReadWithin(localDataPath, json))
        return {.contentType = "application/json", .body = ReplaceAll(*text, "[MediaPath]/", hostBasePath + "media/")};
    if (const auto bytes = ReadWithin(localDataPath, raw)) return {.contentType = "image/png", .body = *bytes};
    // For "cat.png" the picture is reported as missing, not "cat.png.json".
    return {.status = 404, .missing = json.ends_with(".png.json") ? raw : json};
}

}  // namespace Kelmo::TDD
