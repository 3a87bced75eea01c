#include "engine/http/multipart_form.h"

#include <optional>
#include <random>
#include <utility>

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

// Cuts off the text up to the mark, and the mark. Nothing, and nothing left, when there is none.
static std::optional<std::string_view> TakeUntil(std::string_view& text, std::string_view mark) {
    const std::size_t at = text.find(mark);
    const std::string_view whole = std::exchange(text, at == text.npos ? "" : text.substr(at + mark.size()));
    return at == text.npos ? std::nullopt : std::optional(whole.substr(0, at));
}

FormFields::FormFields(std::string_view contentType, std::string_view body) {
    if (!TakeUntil(contentType, "boundary=") || contentType.empty()) return;
    const std::string boundary = "--" + std::string(contentType);
    TakeUntil(body, boundary);
    while (std::optional<std::string_view> part = TakeUntil(body, "\r\n" + boundary)) {
        std::string_view header = TakeUntil(*part, "\r\n\r\n").value_or("");
        TakeUntil(header, " name=\"");
        if (const auto name = TakeUntil(header, "\"")) fields.emplace_back('"' + std::string(*name) + '"', *part);
    }
}

std::vector<std::string> FormFields::All(std::string_view name) const {
    std::vector<std::string> values;
    for (const auto& [quoted, value] : fields)
        if (quoted == InQuotes(name)) values.push_back(value);
    return values;
}

std::string FormFields::First(std::string_view name) const {
    const std::vector<std::string> values = All(name);
    return values.empty() ? "" : values.front();
}

}  // namespace Engine
