#include "testing/child.h"
#include "core/i18n/babel.h"
#include "core/signals/mission_signals.h"
#include "core/signals/websocket_signals.h"
#include "core/utilities/extensions.h"
#include "engine/files/files.h"
#include "engine/objects/random.h"
#include "engine/text/text.h"
#include "home/player/player_data_model.h"
#include "mission/player/mission_workflow.h"
#include "mission/session/quiz_session_manager.h"
#include "navigation/screen_stack_signals.h"
#include "questions/answers/choice_answer.h"
#include "testing/ear.h"
#include "testing/eye.h"
#include "testing/typing.h"
#include "ui/buttons/kelmo_button.h"
#include "ui/images/content_image.h"
#include "ui/scroll/scroll_rect_pro.h"
#include "ui/spinner/local_spinner.h"

#include <gtest/gtest.h>

#include <regex>
#include <thread>

namespace Kelmo {

using namespace App::Mission;

static Vec2 WindowOf(const ChildOptions& options) {
    const Vec2 upright = options.hasTablet ? Vec2{800, 1280} : Vec2{540, 960};
    return options.isOnItsSide ? Vec2{upright.y, upright.x} : upright;
}

Child::Child(Outside& outside, const ChildOptions& options)
    : RealApp(outside, {.language = options.language,
                        .isTablet = options.hasTablet,
                        .window = WindowOf(options)}),
      options(options),
      road("road-" + options.language + (options.hasTablet ? "-tablet" : "-phone") +
           (options.isOnItsSide ? "-wide" : "")) {
    hasMouse = options.hasMouse;
    frameRate = 30;  // a slow device, and a fast test
}

void Child::LogIn() {
    EXPECT_TRUE(page->isShown);
    RealApp::LogIn(options.name, options.password);
    Until([this] { return Sees("missions"); }, 900);
}

void Child::AwaitSocket() {
    const auto welcome = Make<Ear>(*Get<Bus>(), WebSocketSignals::model_WebSocket_Welcome);
    UntilTold([&] { return !welcome->heard.empty(); });
}

void Child::UntilTold(const std::function<bool()>& condition) {
    const auto holds = [&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
        return condition();
    };
    Until(holds, 3600);
}

void Child::ScrollTo(const std::string& path) {
    const Ref<Node> shown = Find(path);
    const Ref<ScrollRectPro> view = shown->GetAbove<ScrollRectPro>();
    if (!view) return;
    const float way = view->node->Bounds().Centre().y - shown->Bounds().Centre().y;
    view->StopMovement();
    view->SetContentAnchoredPosition(view->content->position + Vec2{0, way});
    Step(60);
}

void Child::Approach(const std::string& button) {
    Until([&] { return Sees(button); }, 900);
    for (int frames = 0; frames < 90 && !CanTap(button); ++frames) Step(1);
    if (Sees(button) && !CanTap(button)) ScrollTo(button);
    Until([&] { return CanTap(button); }, 1800);
}

void Child::Go(const std::string& button, const std::string& screen) {
    Approach(button);
    Step(20);  // it may still be on its way
    Approach(button);  // or a toast or another widget may have come before it
    Tap(button);
    Until([&] { return Sees(screen); }, 600);
}

void Child::GoHome() {
    while (!Sees("student_navigation_screen")) {
        Until([this] { return CanTap("back"); }, 1800);
        Step(20);
        if (CanTap("back")) Tap("back");  // unless a toast has come before it
        Step(20);
    }
}

static bool HearsTaps(const Ref<Component>& component) {
    const Component* const heard = component.Get();
    return heard->IsRunning() && (dynamic_cast<const ClickHandler*>(heard) || dynamic_cast<const PressHandler*>(heard));
}

std::string Child::TapAnything() {
    Ref<Component> found;
    const auto look = [&] {
        auto components = stage.Root().GetAllBelow<Component>();
        std::erase_if(components, std::not_fn(HearsTaps));
        Shuffle(components);
        for (const Ref<Component>& component : components)
            if (!found && CanTap(*component->node)) found = component;
        return found || page->isShown;
    };
    Until(look, 60 * frameRate);
    if (!found) return "";
    const std::string path = PathOf(*found->node);
    Tap(*found->node);
    return path;
}

int Child::Coins() { return Get<PlayerDataModel>()->total_coins; }

// ---- In a mission

Ref<PlayItem> Child::Question() {
    const Ref<PlayItem> shown = Get<QuizSessionManager>()->shownQuestion;
    return shown && !shown->isAnswered ? shown : nullptr;
}

void Child::AskFor(const std::string& level) {
    Get<IDataManager>()->GET<QuizModel>(Make<GETRequest>("/v3/missions/" + level), [this](const Ref<QuizModel>& quiz) {
        const auto model = Make<MissionWorkflowModel>();
        model->missionItemModel = quiz;
        const auto route = Make<Route>(std::string(MissionWorkflowModel::Type));
        route->model = model;
        Get<Bus>()->Publish(ScreenStackSignals::cmd_LoadScreen, route);
    });
}

void Child::AwaitQuestion() {
    for (int frame = 0; frame < 2 * frameRate && !Question(); ++frame) Step();
    if (!Question()) Get<Bus>()->Publish(MissionSignals::cmd_did_you_know_next);
    Until([this] { return bool(Question()); }, 900);
}

bool Child::KnowTheAnswer(bool isRight) {
    AwaitQuestion();
    Question()->context->AnswerAndNext(isRight);
    Step(5);
    return !Get<QuizSessionManager>()->session->ended;
}

void Child::Answer(int questions) {
    while (questions-- > 0) {
        Until([this] { return bool(Question()); }, 600);
        Step(60);  // so long, what it has tapped before is protected from a second tap
        const Ref<PlayItem> question = Question();
        const Json& data = question->missionQuestionModel->data;
        const bool isTyped = data["question_type"] == "open" || data["question_type"] == "dictation";
        isTyped ? Write(data["answers"][0]["answer"]) : Choose(data["answers"]);
        Until([&] { return question->isAnswered; }, 300);
        GoOn();
    }
}

void Child::Choose(const Json& answers) {
    const auto buttons = stage.Root().GetAllBelow<ChoiceAnswer>();
    for (const Ref<ChoiceAnswer>& button : buttons)
        if (button->Model()->is_correct) Tap(*button->node);
    for (const Json& answer : answers)
        if (buttons.empty() && answer.value("is_correct", false)) TapText(answer["answer"].get<std::string>());
}

void Child::Write(const std::string& answer) {
    TypeOnKeyboard(*this, answer);
    Tap("keyboard.CheckKey");
}

// It comes up from below the screen.
bool Child::HasFact() {
    if (!Sees("did_you_know")) return false;
    const Ref<Node> next = Find("did_you_know.ctaButton");
    return next->Get<KelmoButton>()->Interactable() && next->Bounds().min.y > stage.Root().Bounds().min.y;
}

// It declines every game, also the one in a chest.
void Child::GoOn() {
    const auto isThere = [this] { return Question() || Sees("mission_end_screen") || Sees("provider_message_screen"); };
    const auto offersGame = [this] { return Sees("did_you_know.secondaryButton") && HasFact(); };
    Until([&] { return isThere() || HasFact(); }, 900);
    if (!isThere() && !offersGame()) Tap("did_you_know.ctaButton");
    Until([&] { return isThere() || offersGame(); }, 900);
    if (!isThere()) Step(60), Tap("did_you_know.secondaryButton");
    Until(isThere, 900);
}

void Child::FinishMission() {
    while (!Sees("mission_end_screen")) Answer();
    Until([this] { return CanTap("NextMissionButton"); }, 1200);
}

// ---- What it sees

static bool IsEnglish(const std::string& text, const LanguageAsset& translations) {
    static const std::regex words(R"(\b(the|you|your|and|what|this|next|back|home|play|close|choose|please)\b)",
                                  std::regex::icase);
    return translations.GetTranslation(text) != text || std::regex_search(text, words);
}

void Child::Look(const std::string& screen) {
    SCOPED_TRACE(road + " " + screen);
    Step(30);
    const Ref<LanguageAsset> translations =
        Get<ITranslationProvider>()->GetTranslations(Get<ILocaleManager>()->Locale());
    for (const Ref<Text>& text : stage.Root().GetAllBelow<Text>())
        EXPECT_FALSE(IsEnglish(text->text, *translations)) << text->text;
    for (const Ref<ContentImage>& image : stage.Root().GetAllBelow<ContentImage>())
        EXPECT_TRUE(image->Sprite() || image->node->IsClippedAway()) << "no picture in " << image->node->Parent()->name;
    for (const Ref<LocalSpinner>& spinner : stage.Root().GetAllBelow<LocalSpinner>())
        EXPECT_EQ(spinner->node->Get<CanvasGroup>()->alpha, 0) << "the child waits";
    EXPECT_FALSE(Sees("hud.spinner")) << "the child waits";
    Record(screen);

    const Eye eye(stage, [this] { Step(frameRate); });
    EXPECT_EQ(eye.Complaints(), "") << "see build/pictures/" << road << "-flaws.png";
    if (!eye.flaws.empty()) WriteFile(SOURCE_FOLDER "/build/pictures/" + road + "-flaws.png", EncodePng(eye.Picture()));
}

void Child::Record(const std::string& screen) {
    std::ranges::sort(frameTimes);
    record += FormatText("{0}: {1} frames, half of them within {2} ms, the slowest {3} ms; {4} objects\n", screen,
                         frameTimes.size(), frameTimes[frameTimes.size() / 2], frameTimes.back(), RefTarget::alive);
    WriteFile(SOURCE_FOLDER "/build/pictures/" + road + ".txt", record);
    SavePicture(road + "-" + screen);
    frameTimes.clear();
}

}  // namespace Kelmo
