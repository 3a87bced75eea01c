#include "engine/time/ease.h"
#include "engine/objects/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <numbers>

namespace Engine::ease {

using Function = float (*)(float);

// What eases in does the same backwards on its way out.
template <Function in>
static float Out(float t) {
    return 1 - in(1 - t);
}

template <Function in>
static float InOut(float t) {
    return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

static float Back(float t, float overshoot) { return t * t * ((overshoot + 1) * t - overshoot); }

float Linear(float t) { return t; }

float InQuad(float t) { return t * t; }
float OutQuad(float t) { return Out<InQuad>(t); }
float InOutQuad(float t) { return InOut<InQuad>(t); }

float InCubic(float t) { return t * t * t; }
float OutCubic(float t) { return Out<InCubic>(t); }
float InOutCubic(float t) { return InOut<InCubic>(t); }

float InQuart(float t) { return t * t * t * t; }
float OutQuart(float t) { return Out<InQuart>(t); }
float InOutQuart(float t) { return InOut<InQuart>(t); }

float InQuint(float t) { return t * t * t * t * t; }
float OutQuint(float t) { return Out<InQuint>(t); }
float InOutQuint(float t) { return InOut<InQuint>(t); }

float InSine(float t) { return 1 - std::cos(t * std::numbers::pi_v<float> / 2); }
float OutSine(float t) { return Out<InSine>(t); }
float InOutSine(float t) { return InOut<InSine>(t); }

float InExpo(float t) { return t <= 0 ? 0 : std::exp2(10 * t - 10); }
float OutExpo(float t) { return Out<InExpo>(t); }
float InOutExpo(float t) { return InOut<InExpo>(t); }

float InBack(float t) { return Back(t, 1.70158f); }
float OutBack(float t) { return Out<InBack>(t); }
float InOutBack(float t) {
    constexpr Function steeper = [](float t) { return Back(t, 2.59491f); };  // as each half has half the height
    return InOut<steeper>(t);
}

float InElastic(float t) {
    constexpr float swing = 2 * std::numbers::pi_v<float> / 3;
    return t <= 0 || t >= 1 ? t : -std::exp2(10 * t - 10) * std::sin((10 * t - 10.75f) * swing);
}
float OutElastic(float t) { return Out<InElastic>(t); }
float InOutElastic(float t) { return InOut<InElastic>(t); }

// Four hops towards the end, each lower than the one before.
float OutBounce(float t) {
    constexpr struct {
        float until, middle, height;
    } hops[] = {{4, 0, 0}, {8, 6, 0.75f}, {10, 9, 0.9375f}, {11, 10.5f, 0.984375f}};
    const float at = t * 11;
    const auto* hop = std::ranges::find_if(hops, [at](const auto& hop) { return at <= hop.until; });
    if (hop == std::end(hops)) return 1;
    return (at - hop->middle) * (at - hop->middle) / 16 + hop->height;
}
float InBounce(float t) { return Out<OutBounce>(t); }
float InOutBounce(float t) { return InOut<InBounce>(t); }

Ease InBackBy(float overshoot) {
    return [overshoot](float t) { return Back(t, overshoot); };
}

Ease OutBackBy(float overshoot) {
    return [overshoot](float t) { return 1 - Back(1 - t, overshoot); };
}

// ---- curves ----

static float Slope(const Point& from, const Point& to) { return (to.value - from.value) / (to.time - from.time); }

// Level at each turning point, and nowhere steeper than keeps the line between its points.
static float SlopeAt(const std::vector<Point>& points, std::size_t i) {
    if (i == 0) return Slope(points[0], points[1]);
    if (i + 1 == points.size()) return Slope(points[i - 1], points[i]);
    const float before = Slope(points[i - 1], points[i]), after = Slope(points[i], points[i + 1]);
    return before * after <= 0 ? 0 : 2 * before * after / (before + after);
}

Ease Curve(std::vector<Point> points) {
    return [points = std::move(points)](float t) {
        const auto next = std::ranges::upper_bound(points, t, {}, &Point::time);
        if (next == points.begin()) return points.front().value;
        if (next == points.end()) return points.back().value;
        const std::size_t i = next - points.begin();
        const Point &from = points[i - 1], &to = points[i];
        const float width = to.time - from.time, x = (t - from.time) / width, left = 1 - x;
        return left * left * ((1 + 2 * x) * from.value + x * width * SlopeAt(points, i - 1)) +
               x * x * ((1 + 2 * left) * to.value - left * width * SlopeAt(points, i));
    };
}

// ---- text ----

static constexpr std::pair<std::string_view, Function> names[] = {
    {"linear", Linear},
    {"in-quad", InQuad},       {"out-quad", OutQuad},       {"in-out-quad", InOutQuad},
    {"in-cubic", InCubic},     {"out-cubic", OutCubic},     {"in-out-cubic", InOutCubic},
    {"in-quart", InQuart},     {"out-quart", OutQuart},     {"in-out-quart", InOutQuart},
    {"in-quint", InQuint},     {"out-quint", OutQuint},     {"in-out-quint", InOutQuint},
    {"in-sine", InSine},       {"out-sine", OutSine},       {"in-out-sine", InOutSine},
    {"in-expo", InExpo},       {"out-expo", OutExpo},       {"in-out-expo", InOutExpo},
    {"in-back", InBack},       {"out-back", OutBack},       {"in-out-back", InOutBack},
    {"in-elastic", InElastic}, {"out-elastic", OutElastic}, {"in-out-elastic", InOutElastic},
    {"in-bounce", InBounce},   {"out-bounce", OutBounce},   {"in-out-bounce", InOutBounce},
};

// Takes "number" and the character after it off the text.
static bool TakeNumber(std::string_view& text, char then, float& number) {
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc()) return false;
    text.remove_prefix(end - text.data());
    if (text.empty()) return then == ' ';
    if (text.front() != then) return false;
    text.remove_prefix(1);
    return true;
}

static Ease ReadCurve(std::string_view text) {
    std::vector<Point> points;
    while (!text.empty()) {
        Point point{};
        if (!TakeNumber(text, ':', point.time) || !TakeNumber(text, ' ', point.value)) return {};
        if (!points.empty() && point.time <= points.back().time) return {};
        points.push_back(point);
    }
    return points.size() < 2 ? Ease() : Curve(std::move(points));
}

Ease Find(std::string_view text) {
    for (const auto& [name, function] : names)
        if (name == text) return function;
    return ReadCurve(text);
}

}  // namespace Engine::ease

namespace Engine {

void Read(const JsonValue& value, Ease& target) {
    Ease ease = value.json.is_string() ? ease::Find(value.json.get_ref<const std::string&>()) : nullptr;
    if (!ease) value.Refuse("an ease or a curve");
    target = std::move(ease);
}

}  // namespace Engine
