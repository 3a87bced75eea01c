#include "parent/pages/form_field.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "ui/effects/round_bevel_effect.h"

namespace Kelmo {

DESCRIBE(FormField,
    inject<&T::colors>(), property<&T::content>(),
    child<&T::header>(), child<&T::input>(), child<&T::complaint>())

void FormField::Ask(const std::string& placeholder, const std::string& heading) {
    input->hint->text = placeholder;
    header->text = heading;
    header->node->SetActive(!heading.empty());
}

void FormField::Complain(const std::string& message) {
    const bool isWrong = !message.empty();
    isWrong ? complaint->Show(message) : complaint->Hide();
    input->node->Get<Picture>()->color = colors->GetColor(isWrong ? "KELMONotificationBGRError" : "TonesWHITE");
    const Color rim = colors->GetColor(isWrong ? "KELMONotificationRed" : "KelmoJRSecondaryDark");
    input->node->Get<RoundBevelEffect>()->SetBevelColor(rim);
}

}  // namespace Kelmo
