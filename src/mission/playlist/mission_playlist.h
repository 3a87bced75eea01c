// The questions of a mission, in the order in which they are asked. One that was answered wrongly comes again at the
// end, with its answers in another order. While a question is on screen, the files of the next one are in memory, and
// those of the ones after it on the disk.
#pragma once

#include "core/i18n/locale.h"
#include "core/bus.h"
#include "core/smart_logger.h"
#include "mission/playlist/question_asset_cache_manager.h"
#include "mission/playlist/score_calculators.h"
#include "mission/question/mission_context.h"

namespace Kelmo::App::Mission {

// A question as it is asked once. Where the server allows it, its answers lie in an order of chance.
class MissionQuestionModel : public RefTarget {
public:
    explicit MissionQuestionModel(const Json& question, bool comesBack = false);

    const Json data;
    const std::string question_id;
    const bool no_feedback;  // the child is not told whether it was right
    const QuestionFiles files;
    bool areFilesNear = false;
};

class PlayItem : public RefTarget {
public:
    PlayItem(const Ref<Bus>&, const Ref<MissionQuestionModel>&);

    const Ref<MissionQuestionModel> missionQuestionModel;
    const Ref<MissionContext> context;
    const bool showDYK;  // there is a fact to tell after it
    bool isNoFeedback;
    bool isAnswered = false;
    bool isCorrect = false;

    bool IsCorrectOrNoFeedback() const { return isAnswered && (isCorrect || isNoFeedback); }
    bool NeedsNoReason() const { return IsCorrectOrNoFeedback() && !context->answerAction->had_mistakes; }
};

class MissionPlaylist : public Object {
    DESCRIBED
public:
    using Ready = std::function<void()>;

    MissionPlaylist(Ref<Bus>, Ref<QuestionAssetCacheManager>);

    void Init(const Json& reply, const Ref<GoalBasedCalculator>& progressCalculator);
    void Init(const Json& reply, int startIndex, bool l1Only);
    void PrepareQuestions(const Json& reply, int startIndex);  // a reply without questions leaves all as it is
    void Flush();

    Ref<PlayItem> currentItem() const;  // null beyond the end, which is an error
    void PrepareCurrent(Ready);         // calls when its files are there or cannot be had, if it still counts
    void PrefetchQuestions();

    void AnswerQuestion(bool isCorrect, bool noFeedback);
    void AnswerResponseReceived(const Json& reply);  // moves on; what it brings replaces the questions to come
    void GoToQuestion(int questionNumber);
    void MoveNext() { GoTo(index + 1); }
    void MovePrevious();

    int QuestionIndex() const { return index; }
    int NumberOfQuestions() const { return int(playList.size()); }  // grows with each wrong answer
    bool IsEnd() const { return index >= NumberOfQuestions(); }
    bool IsNextQuestionLast() const { return index + 1 == NumberOfQuestions(); }

    Ref<GoalBasedCalculator> progressCalculator;
    bool PrefetchingEnabled = false;  // beyond the next question
    bool l1CacheOnly = false;         // all of them into memory

private:
    void GoTo(int index);
    void MergeQuestions(const Json& questions);
    void FetchAhead();
    void Release(const PlayItem&);
    void WhenWelcomed(const Json& welcome);
    void WhenLocaleChanged(const KelmoLocale&);

    SmartLogger& logger = SmartLogger::GetLogger<MissionPlaylist>();
    const Ref<Bus> bus;
    const Ref<QuestionAssetCacheManager> assets;
    std::vector<Ref<PlayItem>> playList;
    int index = 0;
    int questionsToPrefetchOrderly = 12;
    Ref<PlayItem> fetching;  // one at a time
};

}  // namespace Kelmo::App::Mission
