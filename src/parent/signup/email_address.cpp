#include "parent/signup/email_address.h"

#include <algorithm>
#include <cctype>

namespace Kelmo {

static bool IsDigit(unsigned char c) { return c >= '0' && c <= '9'; }
static bool IsLetterOrDigit(unsigned char c) { return c < 0x80 && std::isalnum(c); }
static bool IsWordCharacter(unsigned char c) { return IsLetterOrDigit(c) || c == '_' || c >= 0x80; }

static bool ConsistsOf(std::string_view text, bool (*isAllowed)(unsigned char), std::string_view marks = "") {
    return !text.empty() &&
           std::ranges::all_of(text, [&](char c) { return isAllowed(c) || marks.find(c) != marks.npos; });
}

static bool HasPlainEnds(std::string_view text) {
    return !text.empty() && IsLetterOrDigit(text.front()) && IsLetterOrDigit(text.back());
}

static bool IsLocalPart(std::string_view text) {
    if (text.starts_with('"')) return text.size() > 2 && text.ends_with('"') && !text.ends_with("\\\"");
    return HasPlainEnds(text) && text.find("..") == text.npos &&
           ConsistsOf(text, IsWordCharacter, ".-!#$%&'*+/=?^`{}|~");
}

// Takes what stands before the first dot, and the dot.
static std::string_view TakeLabel(std::string_view& text) {
    const std::string_view label = text.substr(0, text.find('.'));
    text.remove_prefix(std::min(label.size() + 1, text.size()));
    return label;
}

static bool IsNumericDomain(std::string_view text) {
    constexpr int groups = 4;
    if (std::ranges::count(text, '.') != groups - 1) return false;
    for (int i = 0; i < groups; ++i)
        if (const std::string_view group = TakeLabel(text); group.size() > 3 || !ConsistsOf(group, IsDigit))
            return false;
    return true;
}

static bool IsDomain(std::string_view text) {
    if (text.starts_with('[') && text.ends_with(']')) return IsNumericDomain(text.substr(1, text.size() - 2));
    if (text.find('.') == text.npos) return false;
    while (text.find('.') != text.npos) {
        const std::string_view label = TakeLabel(text);
        if (!ConsistsOf(label, IsWordCharacter, "-") || !IsLetterOrDigit(label.front())) return false;
    }
    return text.size() >= 2 && text.size() <= 24 && HasPlainEnds(text) && ConsistsOf(text, IsLetterOrDigit, "-");
}

bool IsEmailAddress(std::string_view text) {
    const std::size_t at = text.rfind('@');
    return at != text.npos && IsLocalPart(text.substr(0, at)) && IsDomain(text.substr(at + 1));
}

}  // namespace Kelmo
