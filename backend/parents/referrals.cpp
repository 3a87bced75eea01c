#include "backend/parents/referrals.h"

#include "backend/accounts/accounts.h"
#include "backend/school/wording.h"
#include "engine/objects/unicode.h"

namespace Backend {

// Another one for each child, of signs that cannot be mistaken for each other: "K7M42P".
static std::string CodeOf(const Account& child) {
    constexpr std::string_view signs = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";
    std::uint32_t scrambled = std::uint32_t(child.id) * 2654435761u;
    std::string code;
    for (int i = 0; i < 6; ++i, scrambled /= signs.size()) code += signs[scrambled % signs.size()];
    return code;
}

static std::string ShownCodeOf(const Account& child) { return CodeOf(child).insert(3, "-"); }

Json Referrals(Visit& visit, const std::vector<Account>& children) {
    if (children.empty()) return nullptr;
    const Json& texts = visit.school->parents.at("friendship_discount");
    Json codes = Json::array();
    for (const Account& child : children) {
        const TextMap values{{"name", child.name}, {"code", ShownCodeOf(child)}};
        Json entry{{"code", ShownCodeOf(child)}};
        for (const auto& [key, text] : texts.at("children_code").items())
            entry[key] = FillGaps(text.get<std::string>(), values);
        codes.push_back(entry);
    }
    return {{"description", texts.at("description")},
            {"instruction", texts.at("instruction")},
            {"children_codes", codes}};
}

std::optional<Account> ChildWithCode(Visit& visit, std::string_view typed) {
    std::string code = Engine::ToUpper(typed);
    std::erase_if(code, [](char sign) { return sign == '-' || sign == ' '; });
    constexpr const char* inFamilies = "SELECT account.* FROM account JOIN family ON account.id = family.account";
    for (const Row& row : visit.database.Run(inFamilies))
        if (const Account child = ReadAccount(row); CodeOf(child) == code) return child;
    return std::nullopt;
}

}  // namespace Backend
