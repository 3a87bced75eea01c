#include "battle/live/header/live_header.h"

#include "engine/objects/unicode.h"
#include "engine/scene/setting.h"

#include <charconv>

namespace Kelmo::App::LiveBattle {

DESCRIBE(LiveBattle_MissionHeader, property<&T::title>(), child<&T::closeButton>())
DESCRIBE(LiveBattle_MissionHeaderTextAnimator)

void LiveBattle_MissionHeader::ApplyModel(const LiveBattle_MissionHeaderModel& model) {
    title->text = model.header;
    closeButton->SetCommand(model.backButtonCommand);
}

bool LiveBattle_MissionHeader::CloseFirst() {
    closeButton->WhenClicked();
    return true;
}

// ---- letter by letter ----

void LiveBattle_MissionHeaderTextAnimator::AnimateText(const Ref<Text>& text, int fontSize, float speed,
                                                       bool isRepeat) {
    if (writing) writing->Stop();
    if (!text->text.empty()) writing = Start(Write(text, text->text, fontSize, speed, isRepeat));
}

Routine LiveBattle_MissionHeaderTextAnimator::Write(Ref<Text> text, std::string whole, int fontSize, float stepSeconds,
                                                    bool isRepeat) {
    for (std::string_view rest = whole;; co_await Seconds(stepSeconds)) {
        if (rest.empty()) rest = whole;
        const std::size_t written = whole.size() - rest.size();
        const bool isSpace = TakeCharacter(rest) == U' ';
        const std::string letter = whole.substr(written, whole.size() - rest.size() - written);
        text->text =
            whole.substr(0, written) + (isSpace ? letter : FormatText("<size={0}>{1}</size>", fontSize, letter));
        if (rest.empty() && !isRepeat) break;
    }
    co_await EndOfFrame();
    text->text = whole;
}

// ---- colours ----

static std::optional<Color> ColorNamed(std::string_view name) {
    static constexpr std::pair<std::string_view, Color> named[] = {
        {"red", {1, 0, 0, 1}},    {"green", {0, 1, 0, 1}},         {"blue", {0, 0, 1, 1}},
        {"cyan", {0, 1, 1, 1}},   {"magenta", {1, 0, 1, 1}},       {"yellow", {1, 1, 0, 1}},
        {"white", {1, 1, 1, 1}},  {"grey", {0.5f, 0.5f, 0.5f, 1}}, {"gray", {0.5f, 0.5f, 0.5f, 1}},
        {"black", {0, 0, 0, 1}},  {"clear", {0, 0, 0, 0}}};
    for (const auto& [known, color] : named)
        if (EqualIgnoringCase(known, name)) return color;
    return std::nullopt;
}

std::optional<Color> ColorExtension::Parse(std::string_view text) {
    if (text.find(',') == text.npos) return ColorNamed(text);
    Color color{0, 0, 0, 0};
    for (float* share : {&color.r, &color.g, &color.b, &color.a}) {
        if (text.empty()) break;
        const std::string_view number = Trim(NextItem(text));
        if (std::from_chars(number.data(), number.data() + number.size(), *share).ec != std::errc())
            return std::nullopt;
    }
    return text.empty() ? std::optional(color) : std::nullopt;
}

}  // namespace Kelmo::App::LiveBattle
