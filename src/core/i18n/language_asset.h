// The translations of one language, read from a .po file.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

#include <map>

namespace Engine {
class Resources;
}

namespace Kelmo {

class LanguageAsset : public Object {
    DESCRIBED
public:
    static Ref<LanguageAsset> Load(const Resources&, const std::string& file);  // null when there is none

    // A blank line ends an entry; contexts and plural forms mean nothing here, and escaped line breaks are dropped.
    // Throws, and keeps what it had, when a text comes twice or a translation before its text.
    void ParseFromExternalFile(std::istream& po);

    std::string_view GetTranslation(std::string_view english) const;  // the English text when there is none

private:
    std::map<std::string, std::string, std::less<>> translations;
};

}  // namespace Kelmo
