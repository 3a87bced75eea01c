/*
 * Keeps the questions of a mission as a list with a current place, and has their files fetched
 * before they are needed. PrepareQuestions fills the list and readies the current question; only
 * then come the files of the next one, and after those the ones further on, one question at a
 * time. AnswerQuestion marks the current item and may append it again, and AnswerResponseReceived
 * merges what the server sends and moves on. Callbacks for files may come late, so they compare
 * items to see whether the list has changed meanwhile.
 */
#include "mission/playlist/mission_playlist.h"
#include "mission/question/preprocess.h"
#include "core/signals/locale_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/utilities/extensions.h"
#include "engine/objects/unicode.h"

namespace Kelmo::App::Mission {

DESCRIBE(MissionPlaylist,
    singleton(),  // one for each name under which it is injected
    constructor<T, Ref<Bus>, Ref<QuestionAssetCacheManager>>(),
    on<&T::WhenLocaleChanged>(LocaleSignals::model_CurrentLocale),
    on<&T::WhenWelcomed>(WebSocketSignals::model_WebSocket_Welcome))

static std::ptrdiff_t PlaceOfRightAnswer(const Json& answers) {
    // If no answer is right, this is the length of the list.
    return std::ranges::find_if(answers, [](const Json& answer) { return ValueAt<bool>(answer, "is_correct"); }) -
           answers.begin();
}

// A question that comes back has its right answer elsewhere: its place has just been shown.
static Json WithMixedAnswers(Json question, bool comesBack) {
    if (!ValueAt<bool>(question, "shuffle_answers")) return question;
    Json& answers = question["answers"];
    // AnswerQuestion hands in the data of the item just shown and not the server's order, so this
    // is the place the child has seen.
    const auto before = PlaceOfRightAnswer(answers);
    Shuffle(answers);
    // Rotating by one moves a single right answer one place forward, or from the first place to
    // the last. If it was at place 1 and the shuffle left it there, it goes to 0.
    if (comesBack && PlaceOfRightAnswer(answers) == before)
        std::rotate(answers.begin(), answers.begin() + 1, answers.end());
    return question;
}

MissionQuestionModel::MissionQuestionModel(const Json& question, bool comesBack)
    : data(WithMixedAnswers(question, comesBack)),
      question_id(ValueAt<std::string>(question, "id")),
      no_feedback(ValueAt<bool>(question, "no_feedback")),
      files(question) {}

// Text of nothing but spaces is no fact, while a sound without text is one.
static bool HasFact(const Json& question) {
    return !Trim(ValueAt<std::string>(question, "did_you_know")).empty() ||
           !ValueAt<std::string>(question, "did_you_know_audio_url").empty();
}

// Each item gets a context of its own, so a question that comes back starts without the mistakes
// of its first time.
PlayItem::PlayItem(const Ref<Bus>& bus, const Ref<MissionQuestionModel>& question)
    : missionQuestionModel(question),
      context(Make<MissionContext>(bus, question->question_id, ValueAt<std::string>(question->data, "answer_type"))),
      showDYK(HasFact(question->data)), isNoFeedback(question->no_feedback) {}

MissionPlaylist::MissionPlaylist(Ref<Bus> bus, Ref<QuestionAssetCacheManager> assets)
    : bus(std::move(bus)), assets(std::move(assets)) {
    this->bus->Register(*this);
}

void MissionPlaylist::WhenWelcomed(const Json& welcome) {
    const Json init = ValueAt<Json>(welcome, "init");
    // The present number is the fallback, so a welcome without one changes nothing.
    questionsToPrefetchOrderly = ValueAt<int>(init, "prefetch_question_count", questionsToPrefetchOrderly);
}

// ---- The list

static const Json* QuestionsOf(const Json& reply) {
    const auto questions = reply.find("questions");
    return questions != reply.end() && questions->is_array() ? &*questions : nullptr;
}

// Without a calculator, each wrong answer brings its question back. This form leaves l1CacheOnly
// as it was, and the other one leaves the calculator.
void MissionPlaylist::Init(const Json& reply, const Ref<GoalBasedCalculator>& calculator) {
    progressCalculator = calculator;
    PrepareQuestions(reply, 0);
}

void MissionPlaylist::Init(const Json& reply, int startIndex, bool l1Only) {
    l1CacheOnly = l1Only;
    PrepareQuestions(reply, startIndex);
}

void MissionPlaylist::PrepareQuestions(const Json& reply, int startIndex) {
    const Json* const questions = QuestionsOf(reply);
    if (!questions) return;
    Flush();
    for (const Json& question : *questions)
        playList.push_back(Make<PlayItem>(bus, Make<MissionQuestionModel>(question)));
    logger.Debug("No. of questions: {0}", NumberOfQuestions());
    logger.Debug("Start Index: {0}", startIndex);
    GoTo(startIndex);
    // The next question's files are asked for only when the current one is ready, so they do not
    // compete with it.
    if (!IsEnd()) PrepareCurrent([this] { PrefetchQuestions(); });
}

void MissionPlaylist::Flush() {
    for (const Ref<PlayItem>& item : playList) Release(*item);
    playList.clear();
    index = 0;
    // Makes a fetch that is still under way stop when it returns, instead of going on through the
    // new list.
    fetching = nullptr;
}

Ref<PlayItem> MissionPlaylist::currentItem() const {
    if (!IsEnd()) return playList[index];
    logger.Error("DEBUG: BROKEN Check values _currentItem {0} of {1}", index, NumberOfQuestions());
    return nullptr;
}

void MissionPlaylist::GoTo(int newIndex) {
    // The length itself is allowed and means the end: with four questions, -4 gives 0 and 10 gives
    // 4.
    index = std::clamp(newIndex, 0, NumberOfQuestions());
    if (IsEnd())
        logger.Debug("Playlist reached end. QuestionIdx: {0}, NumberOfQuestions: {1}", index, NumberOfQuestions());
    else
        logger.Debug("MoveNext: {0} {1}", index, playList[index]->missionQuestionModel->question_id);
}

void MissionPlaylist::MovePrevious() {
    if (index == 0) return logger.Warning("Playlist rewinded to the beginning");
    --index;
    logger.Debug("MovePrevious: {0} {1}", index, playList[index]->missionQuestionModel->question_id);
}

void MissionPlaylist::GoToQuestion(int questionNumber) {
    GoTo(questionNumber);
    if (!IsEnd()) PrefetchQuestions();
}

// ---- Answers

void MissionPlaylist::AnswerQuestion(bool isCorrect, bool noFeedback) {
    const Ref<PlayItem> item = currentItem();
    if (!item) return;
    item->isAnswered = true;
    item->isCorrect = isCorrect;
    item->isNoFeedback = noFeedback;
    const bool wrongAnswersLeadOn = progressCalculator && progressCalculator->incorrect_score != 0;
    // After a wrong answer to the first of "abc" the list is "abca". When a calculator gives
    // points for wrong answers too, it stays "abc".
    if (!item->IsCorrectOrNoFeedback() && !wrongAnswersLeadOn)
        playList.push_back(Make<PlayItem>(bus, Make<MissionQuestionModel>(item->missionQuestionModel->data, true)));
}

void MissionPlaylist::AnswerResponseReceived(const Json& reply) {
    // Merged before the move, because MergeQuestions counts from the question just answered.
    if (const Json* const questions = QuestionsOf(reply)) MergeQuestions(*questions);
    MoveNext();
}

void MissionPlaylist::MergeQuestions(const Json& questions) {
    logger.Debug("MergeQuestions");
    // With "abc" at place 0, "xyz" replaces b and c and appends z: "axyz". A shorter reply leaves
    // the rest of the list standing.
    std::size_t place = index + 1;
    for (const Json& question : questions) {
        const auto item = Make<PlayItem>(bus, Make<MissionQuestionModel>(question));
        if (place < playList.size())
            Release(*std::exchange(playList[place], item));
        else
            playList.push_back(item);
        ++place;
    }
    PrefetchQuestions();
}

// ---- Files

void MissionPlaylist::PrepareCurrent(Ready ready) {
    const Ref<PlayItem> item = currentItem();
    const MissionQuestionModel& question = *item->missionQuestionModel;
    // Needs a current question, so callers check IsEnd first. The item is compared and not its
    // index, since after a new list the same index may hold another question.
    assets->Prepare(question.question_id, question.files, Offline::AskUser, [this, item, ready] {
        if (!IsEnd() && playList[index] == item) ready();
    });
}

void MissionPlaylist::PrefetchQuestions() {
    // A question answered wrongly keeps its files, as it may be in the list again.
    if (index > 0 && playList[index - 1]->IsCorrectOrNoFeedback()) Release(*playList[index - 1]);
    if (index + 1 >= NumberOfQuestions()) return;
    const MissionQuestionModel& next = *playList[index + 1]->missionQuestionModel;
    assets->Prepare(next.question_id, next.files, Offline::GiveUp, [this] { FetchAhead(); });
}

void MissionPlaylist::FetchAhead() {
    if (!PrefetchingEnabled || fetching) return;
    // At place 0 with a count of 2 the end is 5, so places 2, 3 and 4 are fetched: one more than
    // the count, after the next question itself.
    const int end = std::min(NumberOfQuestions(), index + 3 + questionsToPrefetchOrderly);
    const auto isFar = [](const Ref<PlayItem>& item) { return !item->missionQuestionModel->areFilesNear; };
    const auto first = playList.begin() + std::min(index + 2, end), last = playList.begin() + end;
    const auto found = std::find_if(first, last, isFar);
    if (found == last) return;

    fetching = *found;
    const auto goOn = [this, item = fetching] {
        // Set also when the files could not be had; otherwise the search would find the same
        // question again and never get past it.
        item->missionQuestionModel->areFilesNear = true;
        if (item != fetching) return;  // the list has changed
        // Has to be emptied first, because FetchAhead returns at once while something is being
        // fetched.
        fetching = nullptr;
        FetchAhead();
    };
    const MissionQuestionModel& question = *fetching->missionQuestionModel;
    l1CacheOnly ? assets->Prepare(question.question_id, question.files, Offline::GiveUp, goOn)
                : assets->PrepareL2(question.question_id, question.files, goOn);
}

void MissionPlaylist::Release(const PlayItem& item) {
    MissionQuestionModel& question = *item.missionQuestionModel;
    logger.Debug("Unload question: {0} isCorrect: {1} isNoFeedback {2}", question.question_id, item.isCorrect,
                 item.isNoFeedback);
    // Lets FetchAhead ask for these files again if the question is still to come.
    question.areFilesNear = false;
    assets->Release(question.question_id, question.files);
}

void MissionPlaylist::WhenLocaleChanged(const KelmoLocale& locale) { Preprocess::localeName = locale.Name; }

}  // namespace Kelmo::App::Mission
