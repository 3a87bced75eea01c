#include "engine/animation/animation.h"
#include "engine/animation/animator.h"
#include "engine/objects/console.h"

#include <algorithm>
#include <charconv>
#include <sstream>

namespace Engine {

namespace {

using Words = std::vector<std::string>;

template <class Number>
Number NumberIn(std::string_view text) {
    Number number{};
    const auto [end, error] = std::from_chars(text.begin(), text.end(), number);
    if (error != std::errc() || end != text.end())
        throw std::invalid_argument("\"" + std::string(text) + "\" is not a number");
    return number;
}

// Takes "key=value" out of the words and returns the value.
std::optional<std::string> Take(Words& words, const std::string& key) {
    const auto found = std::ranges::find_if(words, [&](const auto& word) { return word.starts_with(key + "="); });
    if (found == words.end()) return std::nullopt;
    const std::string value = found->substr(key.size() + 1);
    words.erase(found);
    return value;
}

float TakeNumber(Words& words, const std::string& key, float otherwise = 0) {
    const std::optional<std::string> text = Take(words, key);
    return text ? NumberIn<float>(*text) : otherwise;
}

std::string TakeFirst(Words& words) {
    if (words.empty()) throw std::invalid_argument("something is missing at the end");
    const std::string first = words.front();
    words.erase(words.begin());
    return first;
}

void ExpectNoMore(const Words& words) {
    if (!words.empty()) throw std::invalid_argument("\"" + words.front() + "\" means nothing here");
}

// "Appear", "!Busy" or "Level=3"
Animation::Condition ConditionIn(const std::string& text) {
    if (text.starts_with('!')) return {text.substr(1), 0};
    const std::size_t equals = text.find('=');
    if (equals == std::string::npos) return {text, std::nullopt};
    return {text.substr(0, equals), NumberIn<int>(std::string_view(text).substr(equals + 1))};
}

Animation::Way WayIn(Words words) {
    Animation::Way way{TakeFirst(words), {}};
    std::istringstream conditions(Take(words, "when").value_or(""));
    for (std::string condition; std::getline(conditions, condition, ',');)
        way.conditions.push_back(ConditionIn(condition));
    ExpectNoMore(words);
    return way;
}

Animation::State StateIn(std::string name, Words words) {
    name.pop_back();  // the colon
    const bool loops = Take(words, "loops") == "true";
    Animation::State state{.name = name, .loops = loops, .speed = TakeNumber(words, "speed", 1)};
    state.fade = TakeNumber(words, "fade");
    ExpectNoMore(words);
    return state;
}

Animation::Call CallIn(Words words) {
    Animation::Call call{.method = TakeFirst(words), .text = {}, .at = TakeNumber(words, "at")};
    if (!words.empty()) call.text = TakeFirst(words);
    ExpectNoMore(words);
    return call;
}

Animation::Behaviour BehaviourIn(const ClassInfo& type, const Words& words) {
    Animation::Behaviour behaviour{&type, {}};
    for (const std::string& word : words) behaviour.values.push_back(AssignmentOf(word, type));
    return behaviour;
}

// "bell scale=2 for=0.5" or "bell.Image color=FFD23F"
Animation::Move MoveIn(const std::string& target, Words words) {
    const std::size_t dot = target.find('.');
    Animation::Move move{.node = target.substr(0, dot), .component = nullptr, .values = {}};
    if (dot != std::string::npos) {
        move.component = FindClass(target.substr(dot + 1));
        if (!move.component) throw std::invalid_argument("there is no component " + target.substr(dot + 1));
    }
    move.at = TakeNumber(words, "at");
    move.seconds = TakeNumber(words, "for");
    move.ease = ease::Find(Take(words, "ease").value_or("out-quad"));
    if (!move.ease) throw std::invalid_argument("there is no such ease");
    for (const std::string& word : words)
        move.values.push_back(AssignmentOf(word, move.component ? *move.component : Node::Description()));
    return move;
}

bool IsBehaviour(const ClassInfo* type) {
    const Ref<Object> made = type && type->make ? type->make() : nullptr;
    return dynamic_cast<StateBehaviour*>(made.Get());
}

class AnimationReader {
public:
    void ReadLine(const std::string& line) {
        Words words = WordsOf(line);
        if (words.empty()) return;
        const std::string first = TakeFirst(words);
        const bool isState = first.ends_with(':');
        if (isState != !line.starts_with("    ") || (!isState && !state))
            throw std::invalid_argument("states begin a line, all else is indented under them by 4 spaces");
        if (!isState)
            ReadPart(first, words);
        else if (first == "any:")
            state = &animation.anywhere;
        else
            state = &animation.states.emplace_back(StateIn(first, words));
    }

    Animation Finish() {
        for (const Animation::Way& way : ways)
            if (!animation.Find(way.state)) throw std::invalid_argument("there is no state " + way.state);
        return std::move(animation);
    }

private:
    void ReadPart(const std::string& first, const Words& words) {
        if (first == "go")
            AddWay(WayIn(words));
        else if (state == &animation.anywhere)
            throw std::invalid_argument("from any state there are only ways");
        else if (first == "call")
            state->calls.push_back(CallIn(words));
        else if (const ClassInfo* type = FindClass(first); IsBehaviour(type))
            state->behaviours.push_back(BehaviourIn(*type, words));
        else
            state->moves.push_back(MoveIn(first, words));
    }

    void AddWay(const Animation::Way& way) {
        if (state == &animation.anywhere && way.conditions.empty()) throw std::invalid_argument("say when=...");
        for (const Animation::Condition& condition : way.conditions) animation.parameters.insert(condition.parameter);
        state->ways.push_back(way);
        ways.push_back(way);
    }

    Animation animation;
    Animation::State* state = nullptr;  // that the next lines belong to
    std::vector<Animation::Way> ways;   // of all states
};

Animation Read(const std::string& name, const std::string& text) {
    AnimationReader reader;
    std::istringstream lines(text);
    int number = 0;
    try {
        for (std::string line; std::getline(lines, line);) {
            ++number;
            reader.ReadLine(line);
        }
        return reader.Finish();
    } catch (const std::invalid_argument& error) {
        Console::Write({ConsoleKind::Error, name + ".anim:" + std::to_string(number) + ": " + error.what()});
        return {};
    }
}

}  // namespace

const Animation::State* Animation::Find(std::string_view state) const {
    const auto found = std::ranges::find(states, state, &State::name);
    return found == states.end() ? nullptr : &*found;
}

void Animations::Add(const std::string& name, std::string text) {
    texts.Add(name, std::move(text));
    read.erase(name);
}

const Animation& Animations::Get(const std::string& name) {
    const auto known = read.find(name);
    if (known != read.end()) return known->second;
    const std::optional<std::string> text = texts.Find(name);
    if (!text && !name.empty())
        Console::Write({ConsoleKind::Warning, "there is no animation " + name});
    return read[name] = text ? Read(name, *text) : Animation();
}

}  // namespace Engine
