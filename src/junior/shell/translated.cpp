#include "junior/shell/translated.h"
#include "core/i18n/language_asset.h"
#include "core/platform/platform.h"
#include "engine/text/text.h"
#include "junior/audio/voice_lines.h"

namespace Kelmo::Junior {

DESCRIBE(Translated)

namespace {

class Translations : public Service {
public:
    using Service::Service;

    const LanguageAsset& Of(const std::string& language) {
        Ref<LanguageAsset>& known = languages[language];
        if (known) return *known;
        known = Make<LanguageAsset>();
        std::istringstream po(stage.Shared<Platform>().resources->Text(language + ".po").value_or(""));
        known->ParseFromExternalFile(po);
        return *known;
    }

private:
    std::map<std::string, Ref<LanguageAsset>> languages;
};

}  // namespace

void Translated::OnCreated() {
    std::string& text = node->Get<Text>()->text;
    text = std::string(Use<Translations>().Of(Use<VoiceLines>().Language()).GetTranslation(text));
}

}  // namespace Kelmo::Junior
