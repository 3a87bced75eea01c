/*
 * Shows one string through a paragraph creator: SetText builds a label from the template in a
 * hidden node, and the creator moves it into a row at the end of the frame.
 */
#include "ui/text/kelmo_text.h"
#include "engine/drawing/color_table.h"
#include "engine/scene/setting.h"

namespace Kelmo {

DESCRIBE(KelmoText, property<&T::paragraphCreator, &T::RegularTextTemplate, &T::startupColor>())
DESCRIBE(TextModel, json<&T::text, &T::color>())

void KelmoText::AfterAwake() {
    color = startupColor;
    waitingRoom = node->AddChild("waiting");
    waitingRoom->SetActive(false);
}

void KelmoText::SetText(std::string next) {
    text = std::move(next);
    paragraphCreator->Clean();
    // Clean destroys what is in rows; a label whose layout never came, as when SetText runs twice
    // in one frame, is still here. The loop runs over a copy because destroying can change the
    // list of children.
    for (const Ref<Node>& neverShown : std::vector(waitingRoom->Children())) neverShown->Destroy();
    if (text.empty()) return;

    const Ref<Node> element = node->stage.templates.Instantiate(RegularTextTemplate, *waitingRoom);
    const Ref<Text> label = element->Get<Text>();
    label->color = color;
    label->text = text;
    if (text.find("<b>") != text.npos || text.find("<B>") != text.npos) label->style.bold = label->style.italic = false;
    paragraphCreator->AddRangeParagraphObject({Make<ParagraphObjectText>(*this, element, label)});
}

void KelmoText::SetColor(Color next) {
    color = next;
    // The label may still be waiting or already be in a row, so both places are coloured.
    for (const Ref<Node>& waiting : waitingRoom->Children()) waiting->Get<Text>()->color = color;
    paragraphCreator->RefreshColor(color);
}

}  // namespace Kelmo
