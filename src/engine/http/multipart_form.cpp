#include "engine/http/multipart_form.h"

#include <random>

namespace Engine {

// What would end the quotes or the line.
static std::string InQuotes(std::string_view text) {
    std::string quoted = "\"";
    for (const char c : text) quoted += c == '"' ? "%22" : c == '\r' ? "%0D" : c == '\n' ? "%0A" : std::string(1, c);
    return quoted + '"';
}

MultipartForm::MultipartForm() {
    std::random_device random;
    for (int i = 0; i < 4; ++i) boundary += std::to_string(random());
}

void MultipartForm::AddText(std::string_view name, std::string_view text) { AddPart("name=" + InQuotes(name), text); }

void MultipartForm::AddFile(std::string_view name, std::string_view fileName, std::string_view type,
                            std::string_view bytes) {
    AddPart("name=" + InQuotes(name) + "; filename=" + InQuotes(fileName) + "\r\nContent-Type: " + std::string(type),
            bytes);
}

void MultipartForm::AddPart(const std::string& header, std::string_view content) {
    parts += "--" + boundary + "\r\nContent-Disposition: form-data; " + header + "\r\n\r\n";
    parts.append(content).append("\r\n");
}

}  // namespace Engine
