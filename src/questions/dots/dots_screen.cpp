#include "questions/dots/dots_screen.h"
#include "core/audio/audio_signals.h"
#include "core/in_sight.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "navigation/route.h"
#include "navigation/screen_stack_signals.h"
#include "questions/dots/dots_first_time_modal.h"
#include "questions/dots/dots_signals.h"
#include "questions/tiles/same_letters.h"

namespace Kelmo::App::Mission {

DESCRIBE(ConnectTheDotsModel, extends<MemoryModel>(), tells<&T::ProvideSpec>())
DESCRIBE(ConnectTheDotsScreen,
    inject<&T::modelBuilder, &T::preferences>(),
    inject<&T::isTablet>("isTablet"), inject<&T::isLandscape>("isLandscape"),
    property<&T::missionContextChannel, &T::fontSizes, &T::correctSound, &T::incorrectSound>(),
    child<&T::question>(), child<&T::mascot>(), child<&T::board>(),
    child<&T::portraitHolder>(), child<&T::landscapeHolder>(),
    child<&T::left>(), child<&T::right>(), child<&T::top>(), child<&T::bottom>(),
    applies<&T::ApplyModel>(),
    on<&T::CloseFirstTimeModal>(SignalsConnectTheDots::cmd_Close_First_Time_Modal))

static constexpr float shortPause = 0.25f, longPause = 0.5f, betweenWires = 0.025f;

void ConnectTheDotsScreen::AfterAwake() {
    board->joined.Add(*this, [this] { OnJoined(); });
    board->resized.Add(*this, [this] { EvenOutWords(); });
}

void ConnectTheDotsScreen::ApplyModel(const Ref<ConnectTheDotsModel>& applied) {
    if (check) check->Stop();
    context = missionContextChannel->CurrentContext;
    model = modelBuilder->Build(applied);
    firstAttempt = true;
    board->Clear();
    ShowAnswers();
    question->ApplyModel(*model->question_text);
    mascot->Think();
    if (model->items.empty()) return ExecuteInNextFrame([this] { context->AnswerAndNext(true); });
    ExplainOnce();
}

void ConnectTheDotsScreen::ExplainOnce() {
    constexpr const char* key = "connect_the_dots_onboarding";
    if (preferences->Has(key)) return;
    preferences->Set(key, std::string("done"));
    const auto route = Make<Route>(std::string(ConnectTheDotsFirstTimeModalModel::Type));
    route->model = Make<ConnectTheDotsFirstTimeModalModel>();
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, route);
}

void ConnectTheDotsScreen::CloseFirstTimeModal() { bus->Publish(ScreenStackSignals::cmd_Back); }

static bool StandOppositeEachOther(const std::vector<Ref<MemoryItemModel>>& halves) {
    std::array<std::vector<int>, 2> columns;
    for (const Ref<MemoryItemModel>& half : halves) columns[half->pairOrder].push_back(half->pair_id);
    return columns[0] == columns[1];
}

// The halves come shuffled, and so is each column.
void ConnectTheDotsScreen::ShowAnswers() {
    while (model->items.size() > 4 && StandOppositeEachOther(model->items)) Shuffle(model->items);
    const bool isInRows = isTablet && isLandscape;
    landscapeHolder->SetActive(isInRows);
    portraitHolder->SetActive(!isInRows);
    const std::array lists = isInRows ? std::array{top, bottom} : std::array{left, right};
    for (const Ref<ListBuilder>& list : lists) list->Ensure(model->items.size() / 2);

    std::vector<std::string> texts;
    for (const Ref<MemoryItemModel>& half : model->items) texts.push_back(half->model->text);
    constexpr int largest = 120;  // on tiles that are so wide that long words may try
    largestLetters = isTablet ? largest : fontSizes->ReturnTextSizePreset(texts);

    std::array<std::size_t, 2> shown{};
    for (const Ref<MemoryItemModel>& half : model->items) {
        const int side = half->pairOrder;
        lists[side]->Resolve<ConnectTheDotsAnswer>(shown[side]++)->ApplyModel(half, isInRows);
    }
    node->LayOut();
    EvenOutWords();
}

// The longest word says how large all of them are.
void ConnectTheDotsScreen::EvenOutWords() {
    auto words = board->node->GetAllBelow<ConnectTheDotsAnswer>();
    std::erase_if(words, [](const auto& answer) { return !answer->HasWords(); });
    for (const Ref<ConnectTheDotsAnswer>& word : words) word->SetFontSize(largestLetters);
    GiveSameLetters(words);
}

// ---- Checking

void ConnectTheDotsScreen::OnJoined() {
    if (board->pairs.size() >= model->items.size() / 2) check = Start(CompareAnswers(), EndsWhen::Destroyed);
}

Routine ConnectTheDotsScreen::CompareAnswers() {
    bus->Publish(SignalsConnectTheDots::cmd_Is_Checking, true);
    co_await JudgePairs();
    if (model->IsAnsweredCorrect() || !firstAttempt) context->Answer(model->IsAnsweredCorrect());
    co_await SecondsInSight(*this, shortPause);
    if (model->IsAnsweredCorrect()) {
        context->AnswerAndNext(true);
    } else if (std::exchange(firstAttempt, false)) {
        co_await ReAnableWrongAnswers();
        std::erase_if(board->pairs, [](const DotsBoard::Pair& pair) { return !pair.IsRight(); });
    } else {
        co_await ReAnableWrongAnswers();
        co_await MarkWrongAnswers();
        context->ShowsSolutionIn(longPause * static_cast<float>(board->pairs.size()));  // each wire leads elsewhere
        context->AnswerAndNext(false);
    }
    bus->Publish(SignalsConnectTheDots::cmd_Is_Checking, false);
}

Routine ConnectTheDotsScreen::JudgePairs() {
    co_await SecondsInSight(*this, shortPause);
    for (const DotsBoard::Pair& pair : board->pairs) {
        if (pair.left->IsCorrectlyAnswered()) continue;
        co_await SecondsInSight(*this, longPause);
        bus->Publish(AudioSignals::cmd_ClipSfx_Play, pair.IsRight() ? correctSound : incorrectSound);
        for (const DotsBoard::Answer& half : {pair.left, pair.right})
            pair.IsRight() ? half->SetCorrect() : half->SetIncorrect();
    }
}

Routine ConnectTheDotsScreen::ReAnableWrongAnswers() {
    for (const DotsBoard::Pair& pair : board->pairs) {
        co_await SecondsInSight(*this, betweenWires);
        if (pair.IsRight()) continue;
        pair.left->SetActive();
        pair.right->SetActive();
    }
}

// Joins what the child has joined wrongly as it should have been.
Routine ConnectTheDotsScreen::MarkWrongAnswers() {
    co_await SecondsInSight(*this, shortPause);
    for (const DotsBoard::Pair& pair : board->pairs) {
        if (pair.IsRight()) continue;
        co_await SecondsInSight(*this, betweenWires);
        const DotsBoard::Answer partner = board->PartnerOf(pair.left);
        if (!partner) continue;
        board->DrawWire(pair.left, partner);
        pair.left->SetCorrected();
        partner->SetCorrected();
    }
    co_await SecondsInSight(*this, longPause);
}

}  // namespace Kelmo::App::Mission
