// What the server may tell of scores: how it counts them, and where the child stands.
#pragma once

#include "core/engine.h"
#include "engine/objects/describe.h"

namespace Kelmo::App::Mission {

class CoinsConfigData : public Object {
    DESCRIBED
public:
    int incorrect_score = 0, correct_score = 0;
};

class CoinsConfigModel : public Object {
    DESCRIBED
public:
    std::string name, version;
    Ref<CoinsConfigData> data;
};

class PointsConfigData : public Object {
    DESCRIBED
public:
    int min_score = 0, max_score = 0;
};

class PointsConfigModel : public Object {
    DESCRIBED
public:
    std::string name, version;
    Ref<PointsConfigData> data;
};

class XPAndCoinsModel : public Object {
    DESCRIBED
public:
    int total_coins = 0, total_xp = 0, xp_level = 0, xp_to_next_level = 0;
    float percentage_ratio_to_next_level = 0, percentage_to_next_level = 0;
    std::string formatted_total_coins, formatted_total_xp, thousand_separator;
};

class ProgressModel : public Object {
    DESCRIBED
public:
    int session_coins = 0, session_points = 0;
    float session_percent_completed_ratio = 0;
    bool session_ended = false;
    std::string completion_text, adaptive_score_text;
};

}  // namespace Kelmo::App::Mission
