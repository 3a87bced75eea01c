// Eases: how a movement is spread over its time. Each leads from 0 to 1, at will beyond both on the way.
#pragma once

#include <functional>
#include <string_view>
#include <vector>

namespace Engine {

struct JsonValue;
using Ease = std::function<float(float progress)>;

void Read(const JsonValue&, Ease&);  // as ease::Find does

namespace ease {

float Linear(float);
float InQuad(float), OutQuad(float), InOutQuad(float);
float InCubic(float), OutCubic(float), InOutCubic(float);
float InQuart(float), OutQuart(float), InOutQuart(float);
float InQuint(float), OutQuint(float), InOutQuint(float);
float InSine(float), OutSine(float), InOutSine(float);
float InExpo(float), OutExpo(float), InOutExpo(float);
float InBack(float), OutBack(float), InOutBack(float);  // a tenth too far, and back
float InElastic(float), OutElastic(float), InOutElastic(float);
float InBounce(float), OutBounce(float), InOutBounce(float);

// 1.7 goes a tenth too far, 3.5 a third.
Ease InBackBy(float overshoot);
Ease OutBackBy(float overshoot);

struct Point {
    float time, value;
};

// A smooth line through these points, which goes beyond none of them. They are in order of time, from 0 to 1.
Ease Curve(std::vector<Point>);

// Reads "out-back" or the points of a curve, "0:0 0.4:1.2 1:1". Null when it is neither.
Ease Find(std::string_view text);

}  // namespace ease
}  // namespace Engine
