#include "core/i18n/language_asset.h"
#include "engine/files/resources.h"
#include "engine/objects/unicode.h"

#include <sstream>

namespace Kelmo {

DESCRIBE(LanguageAsset)

static void ReplaceAll(std::string& text, std::string_view old, std::string_view with) {
    for (std::size_t at = 0; (at = text.find(old, at)) != std::string::npos; at += with.size())
        text.replace(at, old.size(), with);
}

static std::string Unquote(std::string text) {
    if (text.size() >= 2 && text.starts_with('"') && text.ends_with('"')) text = text.substr(1, text.size() - 2);
    ReplaceAll(text, "\\\"", "\"");
    return text;
}

namespace {

struct PoEntry {
    std::string key, value;
    std::string* open = nullptr;  // what a line of its own continues

    void BeginKey(std::string text) {
        if (key.empty()) value.clear();  // what came before was a header without a blank line after it
        Begin(key, std::move(text));
    }
    void Begin(std::string& part, std::string text) {
        part = part.empty() ? std::move(text) : part + "\n" + text;
        open = &part;
    }
};

}  // namespace

Ref<LanguageAsset> LanguageAsset::Load(const Resources& resources, const std::string& file) {
    const std::optional<std::string> text = resources.Text(file);
    if (!text) return nullptr;
    const auto translations = Make<LanguageAsset>();
    std::istringstream po(*text);
    translations->ParseFromExternalFile(po);
    return translations;
}

void LanguageAsset::ParseFromExternalFile(std::istream& po) {
    constexpr std::string_view keyString = "msgid ", valueString = "msgstr ";
    decltype(translations) parsed;
    PoEntry entry;
    const auto close = [&](const std::string& keyOfTheHeader) {
        if (!entry.open) return;
        const std::string& key = entry.key.empty() ? keyOfTheHeader : entry.key;
        if (!parsed.emplace(key, entry.value).second) throw std::runtime_error("translated twice: " + key);
        entry = {};
    };
    for (std::string line; std::getline(po, line);) {
        ReplaceAll(line, "\\n", "");
        if (line.starts_with('#')) continue;
        if (Trim(line).empty())
            close("StartKey");
        else if (line.starts_with(keyString))
            entry.BeginKey(Unquote(line.substr(keyString.size())));
        else if (line.starts_with(valueString) && !entry.open)
            throw std::runtime_error("a translation without its text: " + line);
        else if (line.starts_with(valueString))
            entry.Begin(entry.value, Unquote(line.substr(valueString.size())));
        else if (entry.open)
            *entry.open += "\n" + Unquote(line);
    }
    close("");
    translations = std::move(parsed);
}

std::string_view LanguageAsset::GetTranslation(std::string_view english) const {
    const auto found = translations.find(english);
    return found == translations.end() || found->second.empty() ? english : found->second;
}

}  // namespace Kelmo
