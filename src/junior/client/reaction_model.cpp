#include "junior/client/reaction_model.h"
#include "junior/common/utilities.h"

namespace Kelmo::Junior {

DESCRIBE(VideoData, json<&T::play_mode, &T::url>())
DESCRIBE(GameDataResult, json<&T::reaction>())
DESCRIBE(LearningExperienceData, json<&T::feature_type, &T::data_href, &T::trigger_on_result>())
DESCRIBE(ReactionOutputModel,
    json<&T::audio_url, &T::chance, &T::cooldown_seconds, &T::type, &T::repeat_mode>(),
    json<&T::video_data, &T::learning_experience_data, &T::id, &T::asked_element_ids, &T::is_done>())
DESCRIBE(ReactionModel,
    json<&T::behaviour_id, &T::id, &T::reaction_outputs, &T::source_element_id, &T::target_element_id>(),
    json<&T::source_element_reference_id, &T::target_element_reference_id, &T::timing>())
DESCRIBE(ReactionsModel, json<&T::data>())

template <class T>
static Json OrNull(const std::optional<T>& value) {
    return value ? Json(*value) : Json();
}

static Json JsonOf(const LearningExperienceData& game) {
    Json json{{"feature_type", game.feature_type}, {"data_href", nullptr}, {"trigger_on_result", nullptr}};
    if (const Ref<Href>& link = game.data_href)
        json["data_href"] = {{"href", link->href}, {"method", link->method}, {"data_type", link->data_type}};
    if (game.trigger_on_result && game.trigger_on_result->reaction)
        json["trigger_on_result"]["reaction"] = game.trigger_on_result->reaction->ToJson();
    return json;
}

RepeatModes ReactionOutputModel::RepeatMode() const { return ParseEnum(repeat_mode, RepeatModes::always); }

VideoPlayModes ReactionOutputModel::VideoPlayMode() const {
    return ParseEnum(video_data ? video_data->play_mode : "", VideoPlayModes::video_sphere);
}

Json ReactionOutputModel::ToJson() const {
    return {{"audio_url", audio_url},
            {"chance", OrNull(chance)},
            {"cooldown_seconds", OrNull(cooldown_seconds)},
            {"type", type},
            {"repeat_mode", repeat_mode},
            {"video_data", video_data ? Json{{"play_mode", video_data->play_mode}, {"url", video_data->url}} : Json()},
            {"learning_experience_data", HasGame() ? JsonOf(*learning_experience_data) : Json()},
            {"id", OrNull(id)},
            {"is_done", is_done},
            {"LastCalled", FormatUtc(LastCalled, "%Y-%m-%dT%H:%M:%SZ")},
            {"RepeatMode", RepeatMode()},
            {"VideoPlayMode", VideoPlayMode()}};
}

ETiming ReactionModel::Timing() const { return ParseEnum(timing, ETiming::on_end); }

Json ReactionModel::ToJson() const {
    Json outputs = Json::array();
    for (const Ref<ReactionOutputModel>& output : reaction_outputs) outputs.push_back(output->ToJson());
    return {{"behaviour_id", OrNull(behaviour_id)},
            {"id", OrNull(id)},
            {"reaction_outputs", outputs},
            {"source_element_id", OrNull(source_element_id)},
            {"target_element_id", OrNull(target_element_id)},
            {"source_element_reference_id", OrNull(source_element_reference_id)},
            {"target_element_reference_id", OrNull(target_element_reference_id)},
            {"timing", timing}};
}

}  // namespace Kelmo::Junior
