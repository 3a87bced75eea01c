/*
 * Numbers the objects of a paragraph so that those with equal numbers form one word. A
 * ParagraphScanner passes over the list once, remembering the current and the previous text, and a
 * strategy found by the class name of the object's source decides whether a new number begins.
 * Both conversions build their list first and number it afterwards, as the rules look back at what
 * precedes.
 */
#include "ui/text/paragraph_strategies.h"
#include "ui/text/word_parser.h"

#include <algorithm>

namespace Kelmo {

DESCRIBE(ParagraphStrategyManager)

namespace {

// Walks over the objects and keeps what the rules look at.
struct ParagraphScanner {
    // The old values have to move to prevText before the new ones replace them. An object without
    // text leaves null and false behind.
    void MoveTo(ParagraphObject& next) {
        prevText = currentText;
        isPrevTextSeperator = isCurrentTextSeperator;
        current = &next;
        const auto* const kind = dynamic_cast<const ParagraphObjectText*>(current);
        currentText = kind ? kind->text.Get() : nullptr;
        isCurrentTextSeperator = currentText && std::ranges::count(seperators, currentText->text);
    }

    // Returns true so that a strategy can end with it; false from a strategy means that it has not
    // decided.
    bool Assign(bool startsGroup) {
        if (startsGroup) ++partOfWordId;
        current->PartOfWordId = partOfWordId;
        return true;
    }

    static constexpr std::string_view seperators[] = {" ", "%NEWLINE", " %NEWLINE", "\u00A0"};

    ParagraphObject* current = nullptr;
    const Text *currentText = nullptr, *prevText = nullptr;  // null for objects without one
    bool isCurrentTextSeperator = false, isPrevTextSeperator = false;
    int partOfWordId = -1;
};

bool PStrategySimple(ParagraphScanner& scanner) { return scanner.Assign(true); }

// Turns down objects with text, which then go by the rule for words. A chip after another chip
// sticks to it as well, since a missing text is no separator.
bool PStrategyDropItem(ParagraphScanner& scanner) {
    return !scanner.currentText && scanner.Assign(scanner.isPrevTextSeperator);
}

// "krab", "belt" and "." share a number, while a space between two words gets its own and so makes
// the next word begin another.
bool PStrategyConcatenatedText(ParagraphScanner& scanner) {
    const bool isWord = scanner.currentText && !scanner.isCurrentTextSeperator;
    const bool followsWord = scanner.prevText && !scanner.isPrevTextSeperator;
    return scanner.Assign(!isWord || !followsWord);
}

// By the class that an object was made from. The question types lie above this folder, so that their names have to do.
constexpr std::pair<std::string_view, bool (*)(ParagraphScanner&)> strategies[] = {
    {"DropItem", PStrategyDropItem}, {"DragSlot", PStrategySimple},  {"DragItem", PStrategyDropItem},
    {"HighlightPen", PStrategySimple}, {"EmojiText", PStrategySimple},
};

void SetPartOfWordIdForStrategy(ParagraphScanner& scanner) {
    const BehaviourV2* const source = scanner.current->SrcBehaviour.Get();
    if (!source || dynamic_cast<const ParagraphObjectElement*>(scanner.current)) {
        scanner.Assign(true);
        return;
    }
    // Without a dot rfind gives npos, and npos + 1 wraps to 0, so that the whole name is compared.
    const std::string_view fullName = source->Class().name;
    for (const auto& [name, strategy] : strategies)
        if (fullName.substr(fullName.rfind('.') + 1) == name && strategy(scanner)) return;
    PStrategyConcatenatedText(scanner);
}

}  // namespace

using ParagraphObjects = ParagraphStrategyManager::ParagraphObjects;

void ParagraphStrategyManager::SetPartOfWordIds(const ParagraphObjects& objects) const {
    ParagraphScanner scanner;
    for (const Ref<ParagraphObject>& object : objects) {
        scanner.MoveTo(*object);
        // The first one opens number 0 whatever it is; a chip there would otherwise keep the
        // initial -1.
        if (object == objects.front())
            scanner.Assign(true);
        else
            SetPartOfWordIdForStrategy(scanner);
    }
}

ParagraphObjects ParagraphStrategyManager::ConvertToParagraphObjects(
    const std::vector<Ref<IParagraphObjectConvertable>>& items) const {
    ParagraphObjects objects;
    // Items that give no object are left out, so the result can be shorter than the list.
    for (const Ref<IParagraphObjectConvertable>& item : items)
        if (const Ref<ParagraphObject> object = item->ToParagraphObject()) objects.push_back(object);
    SetPartOfWordIds(objects);
    return objects;
}

ParagraphObjects ParagraphStrategyManager::ConvertToParagraphObjects(
    const std::vector<Ref<Node>>& elements) const {
    ParagraphObjects objects;
    for (const Ref<Node>& element : elements) objects.push_back(Make<ParagraphObjectElement>(nullptr, element));
    SetPartOfWordIds(objects);
    return objects;
}

}  // namespace Kelmo
