// What a world says and hands out when something happens in it, as the server sends it.
#pragma once

#include "engine/sound/audio_clip.h"
#include "engine/time/moment.h"
#include "junior/audio/audio_controller.h"
#include "junior/client/href.h"
#include "junior/common/ids.h"

namespace Kelmo::Junior {

class ElementBehaviourManager;
class ReactionModel;

enum class ETiming { on_start, on_end };
enum class RepeatModes { always, once };
enum class VideoPlayModes { video_sphere, Auto };

class VideoData : public Object {
    DESCRIBED
public:
    std::string play_mode, url;
};

class GameDataResult : public Object {
    DESCRIBED
public:
    Ref<ReactionModel> reaction;  // its target is the element that a won game brings
};

class LearningExperienceData : public Object {
    DESCRIBED
public:
    std::string feature_type;
    Ref<Href> data_href;
    Ref<GameDataResult> trigger_on_result;
};

class ReactionOutputModel : public Object {
    DESCRIBED
public:
    RepeatModes RepeatMode() const;
    VideoPlayModes VideoPlayMode() const;
    bool HasVideo() const { return video_data != nullptr; }
    bool HasGame() const { return learning_experience_data != nullptr; }
    Json ToJson() const;

    std::string audio_url;
    std::optional<float> chance;
    std::optional<int> cooldown_seconds;
    EAudioPriorityType type = EAudioPriorityType::Parallel;
    std::string repeat_mode;
    Ref<VideoData> video_data;
    Ref<LearningExperienceData> learning_experience_data;
    std::optional<int> id;
    std::vector<EElementId> asked_element_ids;  // what its line asks the child to touch
    bool is_done = false;  // its film was watched or its game played; only a save knows

    Ref<AudioClip> audio_clip;  // once it has arrived
    int place = 0;              // in the world's story; what is said anywhere has none
    Moment LastCalled;
};

class ReactionModel : public Object {
    DESCRIBED
public:
    ETiming Timing() const;
    Json ToJson() const;

    std::optional<EBehaviourId> behaviour_id;
    std::optional<int> id;
    std::vector<Ref<ReactionOutputModel>> reaction_outputs;  // tried in this order
    std::optional<EElementId> source_element_id, target_element_id;
    std::optional<int> source_element_reference_id, target_element_reference_id;
    std::string timing;

    Weak<ElementBehaviourManager> TargetManager;  // of the behaviour that has triggered it last
};

class ReactionsModel : public Object {
    DESCRIBED
public:
    std::vector<Ref<ReactionModel>> data;
};

}  // namespace Kelmo::Junior
