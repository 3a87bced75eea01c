#include "parent/pages/form_field.h"
#include "engine/drawing/picture.h"
#include "engine/scene/setting.h"
#include "engine/scene/stage.h"
#include "ui/effects/round_bevel_effect.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(FormField,
    inject<&T::colors>(), property<&T::content>(),
    child<&T::header>(), child<&T::input>(), child<&T::complaint>())

void FormField::AfterAwake() {
    input->content = content;
    input->changed.Add(*this, [this](const std::string&) { Complain(""); });
}

void FormField::Ask(const std::string& placeholder, const std::string& heading) {
    input->hint->text = placeholder;
    header->text = heading;
    header->node->SetActive(!heading.empty());
}

void FormField::Complain(const std::string& message) {
    const bool isWrong = !message.empty();
    nextComplaint = message;
    input->node->Get<Picture>()->color = colors->GetColor(isWrong ? "KELMONotificationBGRError" : "TonesWHITE");
    const Color rim = colors->GetColor(isWrong ? "KELMONotificationRed" : "KelmoJRSecondaryDark");
    input->node->Get<RoundBevelEffect>()->SetBevelColor(rim);
}

// A complaint moves what is below it. Whoever leaves the field by a tap on that still has a finger there.
void FormField::OnUpdate(float) {
    if (!nextComplaint || std::ranges::any_of(node->stage.pointers.All(), &Pointer::isDown)) return;
    const std::string message = *std::exchange(nextComplaint, std::nullopt);
    message.empty() ? complaint->Hide() : complaint->Show(message);
}

}  // namespace Kelmo
