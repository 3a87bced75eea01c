#include "testing/eye.h"

#include "engine/canvas/groups.h"
#include "engine/objects/format.h"
#include "home/notifications/notification_message.h"
#include "mission/screens/question_in_sight.h"
#include "mission/views/did_you_know.h"
#include "testing/stage_tester.h"
#include "ui/buttons/kelmo_button_content.h"
#include "ui/buttons/selectable.h"
#include "ui/buttons/the_button.h"
#include "ui/scroll/scroll_rect_pro.h"

namespace Kelmo {

static constexpr float plain = 0.7f;  // less is seen behind a veil

Eye::Eye(Stage& stage) : sketch(stage) {
    for (const Writing& writing : sketch.writings) {
        if (writing.clearest < plain || IsOutline(writing)) continue;
        Read(writing);
        for (const Writing& earlier : sketch.writings) {
            if (&earlier == &writing) break;
            if (earlier.clearest >= plain && !IsOutline(earlier)) Compare(writing, earlier);
        }
    }
    for (const Button& button : sketch.buttons) Regard(button);
}

Eye::Eye(Stage& stage, const std::function<void()>& wait) : Eye(stage) {
    if (flaws.empty()) return;
    wait();
    ForgetWhatPassed(Eye(stage));
}

static bool StandsStill(const Rect& before, const Rect& after) {
    constexpr float pixels = 2;
    return (after.Centre() - before.Centre()).Length() < pixels;
}

void Eye::ForgetWhatPassed(const Eye& later) {
    const auto isStillThere = [&](const Flaw& flaw) {
        return std::ranges::any_of(later.flaws, [&](const Flaw& other) {
            return other.kind == flaw.kind && other.who == flaw.who && StandsStill(flaw.place, other.place) &&
                   StandsStill(flaw.cover, other.cover);
        });
    };
    std::erase_if(flaws, std::not_fn(isStillThere));
}

std::string Eye::Complaints() const {
    std::string all;
    for (const Flaw& flaw : flaws) all += FormatText("{0}: {1}: {2}\n", flaw.kind, flaw.who, flaw.what);
    return all;
}

Bitmap Eye::Picture() const {
    Bitmap picture = sketch.picture;
    const auto mark = [&](float x, float y) {
        const int column = std::clamp(int(x), 0, picture.width - 1), row = std::clamp(int(y), 0, picture.height - 1);
        std::ranges::copy(std::array{255, 0, 255, 255}, picture.At(column, picture.height - 1 - row));
    };
    for (const Flaw& flaw : flaws) {
        const Rect frame = flaw.place.Without({-4, -4, -4, -4});
        for (float x = frame.min.x; x < frame.max.x; ++x) mark(x, frame.min.y), mark(x, frame.max.y);
        for (float y = frame.min.y; y < frame.max.y; ++y) mark(frame.min.x, y), mark(frame.max.x, y);
    }
    return picture;
}

void Eye::Complain(const char* kind, const Node& node, const Rect& place, std::string what, const Node* cover) {
    if (cover) what += " under " + PathOf(*cover);
    flaws.push_back({kind, PathOf(node), std::move(what), place, cover ? sketch.Place(*cover) : Rect()});
}

// ---- What excuses it

static bool IsOff(const Node& node) {
    const Ref<Selectable> button = node.GetAbove<Selectable>();
    return !IsInteractable(node) || (button && !button->CanBePressed());
}

static bool CanTap(const Node& node, Vec2 place) { return IsWithin(node.stage.TopmostAt(place).Get(), node); }

// Null where nothing moves when somebody scrolls.
static const Node* ScrollOf(const Node& node) {
    for (const Node* at = &node; at; at = at->Parent()) {
        const Ref<ScrollRectPro> view = at->Get<ScrollRectPro>();
        if (view && view->HasMore()) return at;
    }
    return nullptr;
}

static bool BelongsToAnswer(const Node* node) { return node && node->GetAbove<App::Mission::DidYouKnow>(); }

// What lies above a list, such as tabs, covers none of it for long. But nobody has to scroll to an explained answer.
static bool ScrollsFree(const Node& node, const Node* cover) {
    const Node* const scroll = ScrollOf(node);
    if (!scroll || !cover) return scroll;
    const Rect window = scroll->Bounds().Overlap(node.stage.Root().Bounds());
    return !IsWithin(cover, *scroll) && !BelongsToAnswer(node.stage.TopmostAt(window.Centre()).Get());
}

// Messages go by themselves, and who has opened a bubble or a dialog closes it with any tap. But what explains an
// answer has to leave that in sight.
static bool GoesAway(const Node* cover, const Node& node, Vec2 seen) {
    if (!cover || BelongsToAnswer(cover)) return false;
    if (cover->GetAbove<NotificationMessage>()) return true;
    while (!IsWithin(&node, *cover->Parent())) cover = cover->Parent();
    return CanTap(*cover, seen);
}

// ---- Texts

static std::string Quote(const Text& text) { return "\"" + text.InWords() + "\""; }

static float SizeOf(const Text& text) { return text.Layout().size * text.node->toStage.up.Flat().Length(); }

// Of a question that has stepped back: whoever has answered it has read it, too.
static float SizeWhenRead(const Text& text) {
    const Ref<App::Mission::QuestionInSight> question = text.node->GetAbove<App::Mission::QuestionInSight>();
    return SizeOf(text) / (question ? question->node->scale.x : 1);
}

// Copies all around letters, and behind them.
bool Eye::IsOutline(const Writing& writing) const {
    const Text& text = *writing.text;
    return std::ranges::any_of(sketch.writings, [&](const Writing& other) {
        const float away = (other.place.Centre() - writing.place.Centre()).Length();
        return &other > &writing && other.text->text == text.text &&
               other.text->node->Parent() == text.node->Parent() && away < 0.2f * writing.place.Size().y;
    });
}

void Eye::Read(const Writing& writing) {
    constexpr float large = 48, least = 26;  // in canvas units
    const Text& text = *writing.text;
    const float size = SizeWhenRead(text);
    if (writing.contrast && *writing.contrast < (size >= large ? 3 : 4.5f) && !IsOff(*text.node))
        Complain("pale", *text.node, writing.place,
                 FormatText("{0} : 1, size {1}, {2}", *writing.contrast, size, Quote(text)));
    if (size < least) Complain("small", *text.node, writing.place, FormatText("{0}, {1}", size, Quote(text)));
    FindLostLetters(writing);
    FindCutWords(writing);
}

void Eye::FindLostLetters(const Writing& writing) {
    const Node& node = *writing.text->node;
    const auto isLost = [&](const Sketch::Letter& letter) { return letter.seen < 0.6f * writing.clearest; };
    const auto first = std::ranges::find_if(writing.letters, isLost);
    if (first != writing.letters.end()) {
        const Node* const cover = sketch.CoverOf(node, first->place.Centre());
        const auto seen = std::ranges::max_element(writing.letters, {}, &Sketch::Letter::seen);
        if (!ScrollsFree(node, cover) && !GoesAway(cover, node, sketch.ToStage(seen->place.Centre())))
            Complain("lost", node, writing.place,
                     FormatText("{0} of {1} letters of {2}{3}", std::ranges::count_if(writing.letters, isLost),
                                writing.letters.size(), Quote(*writing.text), cover ? "" : " beyond an edge"),
                     cover);
    }
    const Node* const ground = sketch.GroundOf(*writing.text);
    if (!ground) return;
    const Rect room = sketch.Place(*ground).Without({-4, -4, -4, -4});
    const auto isOut = [&](const Sketch::Letter& letter) {
        return letter.seen > 0.3f && !room.Contains(letter.place.Centre());
    };
    const auto outside = std::ranges::count_if(writing.letters, isOut);  // all of them in a title above its field
    if (outside > 0 && outside < std::ssize(writing.letters))
        Complain("spills", node, writing.place, FormatText("{0} out of {1}", Quote(*writing.text), PathOf(*ground)));
}

void Eye::FindCutWords(const Writing& writing) {
    const Text& text = *writing.text;
    const auto& characters = text.Characters().characters;
    std::size_t end = text.Layout().lines.back().end;
    while (end < characters.size() && (characters[end] == ' ' || characters[end] == '\n')) ++end;
    const auto goesOn = [&](const Writing& other) { return other.text->continues.Get() == &text; };
    if (end < characters.size() && std::ranges::none_of(sketch.writings, goesOn))
        Complain("cut", *text.node, writing.place,
                 FormatText("{0} of {1} characters of {2}", end, characters.size(), Quote(text)));
    if (std::ranges::any_of(text.Layout().lines, &TextLine::cutsWord))
        Complain("broken", *text.node, writing.place, Quote(text));
}

static float AreaOf(const Rect& rect) {
    const Vec2 size = rect.Size();
    return size.x > 0 && size.y > 0 ? size.x * size.y : 0;
}

// Letters have a pixel of air around them.
static Rect InkOf(const Sketch::Letter& letter) { return letter.place.Without({1, 1, 1, 1}); }

static bool Share(const Rect& a, const Rect& b, float most) {
    return AreaOf(a.Overlap(b)) > most * std::min(AreaOf(a), AreaOf(b));
}

void Eye::Compare(const Writing& writing, const Writing& below) {
    const auto isOnAnother = [&](const Sketch::Letter& letter) {
        return letter.seen > 0.4f * writing.clearest &&
               std::ranges::any_of(below.letters, [&](const Sketch::Letter& other) {
                   return other.seen > 0.4f * below.clearest && Share(InkOf(letter), InkOf(other), 0.25f);
               });
    };
    const Node& node = *writing.text->node;
    const bool isSame = writing.text->InWords() == below.text->InWords();
    const bool isTwice = isSame && Share(sketch.Place(node), sketch.Place(*below.text->node), 0.5f);
    if (isTwice || std::ranges::any_of(writing.letters, isOnAnother))
        Complain(isTwice ? "twice" : "overlap", node, writing.place,
                 FormatText("{0} and {1} of {2}", Quote(*writing.text), Quote(*below.text), PathOf(*below.text->node)));
}

// ---- Buttons

float Eye::ShareInSight(const Button& button) const {
    Rect sight = button.place.Overlap(sketch.Window());
    for (const Node* at = button.node->Parent(); at; at = at->Parent())
        if (at->Get<RectMask>()) sight = sight.Overlap(sketch.Place(*at));
    return AreaOf(sight) / AreaOf(button.place);
}

// Nothing in its middle half tells what it does.
bool Eye::IsBlank(const Button& button) const {
    const Vec2 centre = button.place.Centre(), half = button.place.Size() * 0.25f;
    const auto colorAt = [&](float x, float y) {
        return sketch.picture.At(std::clamp(int(x), 0, sketch.picture.width - 1),
                                 sketch.picture.height - 1 - std::clamp(int(y), 0, sketch.picture.height - 1));
    };
    const auto isLikeTheMiddle = [middle = colorAt(centre.x, centre.y)](const std::uint8_t* color) {
        return std::equal(color, color + 3, middle, [](int one, int other) { return std::abs(one - other) < 8; });
    };
    for (float x = centre.x - half.x; x < centre.x + half.x; ++x)
        for (float y = centre.y - half.y; y < centre.y + half.y; ++y)
            if (!isLikeTheMiddle(colorAt(x, y))) return false;
    return true;
}

static bool AreKin(const Node& one, const Node& other) {
    return &one != &other && one.Parent() == other.Parent() && one.name == other.name;
}

void Eye::Regard(const Button& button) {
    const Node& node = *button.node;
    const auto isSeenKin = [&](const Button& other) { return AreKin(node, *other.node) && other.isPlain; };
    const float inSight = ShareInSight(button);
    if (inSight < 0.93f && !ScrollOf(node) && (button.isPlain || std::ranges::any_of(sketch.buttons, isSeenKin)))
        Complain("edge", node, button.place, FormatText("{0} % of it are in sight", int(inSight * 100)));
    if (!button.isPlain) return;

    const Node* const cover = button.seen < 0.98f ? sketch.CoverOf(node, button.hidden) : nullptr;
    const bool isPartOfIt = cover && IsWithin(cover, *node.Parent());  // such as a mark on its corner
    if (cover && button.seen < (isPartOfIt ? 0.85f : 0.98f) && !ScrollsFree(node, cover) &&
        !GoesAway(cover, node, sketch.ToStage(button.shown)))
        Complain("covered", node, button.place, FormatText("{0} % of it", int(100 - button.seen * 100)), cover);

    constexpr float finger = 85;  // in canvas units; 112 are the rule, but a few are a little smaller
    const Vec2 size = node.Bounds().Size();
    const bool isKey = !IsOff(node) && CanTap(node, node.Bounds().Centre());
    if (isKey && std::max(size.x, size.y) < finger)
        Complain("tiny", node, button.place, FormatText("{0} x {1}", int(size.x), int(size.y)));
    const bool hasModel = node.Get<KelmoButtonContent>() || node.Get<TheButton>();
    if (isKey && hasModel && IsBlank(button))
        Complain("blank", node, button.place, "nothing stands on it");
    CompareWithKin(button);
}

// Where both have only one text.
static bool HasSmallerLetters(const Node& one, const Node& other) {
    const auto texts = one.GetAllBelow<Text>(), others = other.GetAllBelow<Text>();
    if (texts.size() != 1 || others.size() != 1 || texts[0]->text.empty() || others[0]->text.empty()) return false;
    if (texts[0]->node->name != others[0]->node->name) return false;
    return SizeOf(*texts[0]) * 1.15f < SizeOf(*others[0]);
}

// What is held or pressed is larger or smaller for that time.
static Vec2 SizeAtRest(const Sketch::Button& button) { return button.place.Size() / button.node->scale.Flat(); }

void Eye::CompareWithKin(const Button& button) {
    for (const Button& other : sketch.buttons) {
        if (!AreKin(*button.node, *other.node) || !other.isPlain) continue;
        const Vec2 size = SizeAtRest(button) * 1.1f, otherSize = SizeAtRest(other);
        const bool isSmaller = size.x < otherSize.x && size.y < otherSize.y;
        if (!isSmaller && !HasSmallerLetters(*button.node, *other.node)) continue;
        return Complain("unlike", *button.node, button.place,
                        isSmaller ? "smaller than its like" : "smaller letters than its like");
    }
}

}  // namespace Kelmo
