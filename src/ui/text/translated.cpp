/*
 * Keeps the English text and translates from it at each change of locale, because the node's own
 * text is overwritten by the translation.
 */
#include "ui/text/translated.h"
#include "core/signals/locale_signals.h"
#include "engine/text/text.h"

namespace Kelmo {

DESCRIBE(Translated, inject<&T::babel>(), on<&T::Translate>(LocaleSignals::model_CurrentLocale))

void Translated::AfterAwake() {
    if (const Ref<Text> text = node->Get<Text>()) english = text->text;
    Translate();
}

void Translated::Translate() {
    if (const Ref<Text> text = node->Get<Text>()) text->text = babel->GetText(english);
}

}  // namespace Kelmo
