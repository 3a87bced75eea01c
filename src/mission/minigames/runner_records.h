// What analytics are told of the runner, and what the server says about a run.
#pragma once

#include "core/engine.h"
#include "engine/objects/text_map.h"

namespace Kelmo {

struct ThreeWayQLogStatsModel {
    static constexpr const char* type = "lane_chooser_stats";

    ThreeWayQLogStatsModel(int levelIndex, std::string eventName)
        : event_name(std::move(eventName)), level_index(levelIndex) {}
    virtual ~ThreeWayQLogStatsModel() = default;

    TextMap AsDictionary() const;

    std::string event_name;
    int level_index;

private:
    virtual TextMap OwnFields() const { return {}; }
};

struct ThreeWayQLogInGameStatsModel : ThreeWayQLogStatsModel {
    ThreeWayQLogInGameStatsModel(int levelIndex, int coins, int percCompletion)
        : ThreeWayQLogStatsModel(levelIndex, "lane_chooser_ingame_stats_finish"), coins(coins),
          percentage_completion(percCompletion) {}

    int coins, percentage_completion;

private:
    TextMap OwnFields() const override;
};

struct ThreeWayQLogFeedbackModel : ThreeWayQLogStatsModel {
    ThreeWayQLogFeedbackModel(int levelIndex, std::string answerText)
        : ThreeWayQLogStatsModel(levelIndex, "lane_chooser_feedback"), answer_text(std::move(answerText)) {}

    std::string answer_text;

private:
    TextMap OwnFields() const override { return {{"answer_text", answer_text}}; }
};

struct ThreeWayQLogQuestionAnswerModel : ThreeWayQLogStatsModel {
    ThreeWayQLogQuestionAnswerModel(int levelIndex, bool isAnsweredCorrectly, std::string questionId)
        : ThreeWayQLogStatsModel(levelIndex, "lane_chooser_answered_correctly"),
          is_answered_correctly(isAnsweredCorrectly), question_id(std::move(questionId)) {}

    bool is_answered_correctly;
    std::string question_id;

private:
    TextMap OwnFields() const override;
};

struct ThreeWayQLogSkipModel : ThreeWayQLogStatsModel {
    ThreeWayQLogSkipModel(int levelIndex, bool isSkipped)
        : ThreeWayQLogStatsModel(levelIndex, "lane_chooser_skipped"), is_skipped(isSkipped) {}

    bool is_skipped;

private:
    TextMap OwnFields() const override;
};

struct LaneChooserLevelCompletedModel {
    bool success = false;
};

}  // namespace Kelmo
