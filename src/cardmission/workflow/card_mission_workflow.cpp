#include "cardmission/workflow/card_mission_workflow.h"
#include "cardmission/cards/chance_card.h"
#include "cardmission/models/audio_card_mission.h"
#include "core/audio/audio_signals.h"
#include "core/signals/card_mission_signals.h"
#include "core/signals/content_signals.h"
#include "core/signals/notification_signals.h"
#include "core/signals/user_signals.h"
#include "navigation/route_to.h"
#include "navigation/screen_stack_signals.h"
#include "net/assets/cache_names.h"
#include "ui/modals/generic_modal_model.h"

namespace Kelmo::App::CardMission {

using namespace CardMissionSignals;
using namespace ScreenStackSignals;

DESCRIBE(CardMissionWorkflow,
    inject<&T::dataManager, &T::sessionModel, &T::quizManager, &T::cardMissionManager>(),
    inject<&T::audioDownloader>(CacheNames::Navigation),
    inject<&T::babel, &T::router, &T::screenRouter, &T::screenHud>(),
    on<&T::WhenCardMissionTapped>(ContentSignals::cmd_content_root_card_mission_tapped),
    on<&T::WhenCardMissionModelTapped>(ContentSignals::cmd_content_root_card_mission_tapped_mission_model),
    on<&T::WhenUserChanged>(UserSignals::model_CurrentUserChanged),
    on<&T::WhenCardTapped>(cmd_card_mission_card_tapped),
    on<&T::WhenCardEnded>(cmd_card_mission_runner_card_end, cmd_card_mission_quiz_card_play_end),
    on<&T::PlayOnboardingQuiz>(cmd_card_mission_onboarding_quiz_play),
    on<&T::WhenOnboardingQuizEnded>(cmd_card_mission_onboarding_quiz_play_end),
    on<&T::WhenOnboardingCompleted>(cmd_card_mission_onboardingcard_completed),
    on<&T::PlayBoss>(cmd_card_mission_boss_card_play),
    on<&T::WhenBossLost>(cmd_card_mission_boss_card_lost),
    on<&T::WhenBossWon>(cmd_card_mission_boss_card_won),
    on<&T::AskToSkipBoss>(cmd_card_mission_boss_card_skip),
    on<&T::SkipBoss>(cmd_card_mission_boss_card_modal_skip),
    on<&T::WhenBossEnded>(cmd_card_mission_boss_card_end))

// ---- To the board

void CardMissionWorkflow::WhenCardMissionTapped(const Ref<MissionTrainerModel>& tile) {
    if (cardMissionManager->IsLoading()) return;
    cardMissionManager->GET(tile->href, Guarded(*this, [this](const auto& mission) { ApplyModel(mission); }));
}

// A card that is over shows that the child has played on another device since the banner came.
void CardMissionWorkflow::WhenCardMissionModelTapped(const Ref<CardMissionModel>& partial) {
    if (cardMissionManager->IsLoading()) return;
    const auto open = Guarded(*this, [this](const Ref<CardMissionModel>& mission) { ApplyModel(mission); });
    cardMissionManager->GET(partial, Guarded(*this, [this, open](const Ref<CardMissionModel>& mission) {
        const bool isUpToDate = mission->cards.size() == mission->card_urls.size();
        isUpToDate ? open(mission) : cardMissionManager->GET(mission->href, open);
    }));
}

void CardMissionWorkflow::ApplyModel(const Ref<CardMissionModel>& mission) {
    model = mission;
    const bool hasGuide = model->HasOnboardingCard() && !model->cards.empty();
    onboardingCardModelStored = hasGuide ? model->cards.front().As<OnboardingCardModel>() : nullptr;
    if (!onboardingCardModelStored) {
        bus->Publish(NotificationSignals::cmd_Pause);
        return bus->Publish(cmd_LoadScreen, RouteTo(CardMissionModel::Type, model));
    }
    onboardingCardModelStored->title = model->title;
    onBoardingScreenRout = RouteTo(OnboardingCardModel::Type, onboardingCardModelStored);
    bus->Publish(cmd_LoadScreen, onBoardingScreenRout);
}

// ---- Cards

void CardMissionWorkflow::WhenCardTapped(const Ref<CardProxy>& proxy) {
    currentCardUI = proxy;
    const Ref<BaseCardModel> card = proxy->currentCard->Model();
    const Ref<ChanceCard> reel = proxy->currentCard.As<ChanceCard>();
    if (card->IsBoss()) return bus->Publish(cmd_LoadScreen, RouteTo(BossCardModel::Type, card));
    if (card->IsNasty() && reel)
        return reel->ActivateSpecialAnimation(Guarded(*this, [this] { EndOnBoard(currentCardUI); }));
    if (card->IsCoin() || card->IsNasty()) return EndOnBoard(proxy);

    bus->Publish(AudioSignals::cmd_Music_Pause, AudioPauseModel());
    if (card->IsRunner()) return bus->Publish(cmd_LoadScreen, RouteTo(RunnerCardModel::Type, card));
    OpenPlayer(card);
    quizManager->StartQuiz(card);
}

void CardMissionWorkflow::OpenPlayer(const Ref<BaseCardModel>& card) {
    const auto player = Make<QuizCardPlayerModel>();
    player->baseCardModel = card;
    bus->Publish(cmd_LoadScreen, RouteTo(QuizCardPlayerModel::Type, player));
}

static void PutBack(const Ref<CardProxy>& proxy) {
    if (!proxy) return;
    proxy->ApplyModel(proxy->currentCard->Model());
    proxy->currentCard->SetInputEnable(true);
}

void CardMissionWorkflow::EndOnBoard(const Ref<CardProxy>& proxy) {
    proxy->isBeingPlayed = true;
    proxy->currentCard->SetInputEnable(false);
    const Ref<POSTRequest> request = PostWithoutData(proxy->currentCard->Model()->end_card);
    request->onSuccess = Guarded(*this, [this](Json&) { WhenCardEnded(); });
    request->onAbort = [proxy] { PutBack(proxy); };
    dataManager->POST(request);
}

void CardMissionWorkflow::WhenCardEnded() {
    if (cardMissionManager->IsLoading()) return;
    cardMissionManager->Sync(Guarded(*this, [this](const auto& mission) { ReturnToBoard(mission, false); }));
    if (!cardMissionManager->IsLoading()) return;

    // The runner's screen has no other way out.
    screenHud->OnAbort(Guarded(*this, [this] {
        PutBack(currentCardUI);
        if (screenRouter->RouteInstanceExists(*RouteTo(RunnerCardModel::Type, nullptr)))
            bus->Publish(cmd_BackTo, CardMissionModel::Type);
    }));
}

void CardMissionWorkflow::WhenBossEnded() {
    if (cardMissionManager->IsLoading()) return;
    cardMissionManager->Sync(Guarded(*this, [this](const auto& mission) { ReturnToBoard(mission, true); }));
}

// Where the server has not heard of the end, the card is still on the board, which is only laid out anew.
void CardMissionWorkflow::ReturnToBoard(const Ref<CardMissionModel>& mission, bool wasBoss) {
    model = mission;
    const Ref<Route> board = RouteTo(CardMissionModel::Type, model);
    if (!screenRouter->RouteInstanceExists(*board)) return;  // the child has closed it meanwhile

    const bool hasEnded =
        currentCardUI && std::ranges::count(model->cards, currentCardUI->currentCard->Model()) == 0;
    if (!wasBoss && hasEnded && model->new_cards.size() < 2) {
        model->newCardModel =
            model->HasNewCards() ? dataManager->CacheOnly_GET<BaseCardModel>(model->new_cards.front()->href) : nullptr;
        model->cardProxy = currentCardUI;
        model->animateNewCard = true;
    }
    bus->Publish(cmd_BackTo, CardMissionModel::Type);
    router->Refresh(board);
}

// ---- The guide

void CardMissionWorkflow::PlayOnboardingQuiz(const Ref<OnboardingCardModel>& card) {
    OpenPlayer(card);
    quizManager->StartQuiz(card);
}

void CardMissionWorkflow::WhenOnboardingQuizEnded(const OnboardingMessages& steps) {
    cardMissionManager->OnboardingEnd(steps, Guarded(*this, [this](const auto& mission) { model = mission; }));
    onboardingCardModelStored->title = model->title;
    onboardingCardModelStored->end_steps = steps;
    onboardingCardModelStored->onboardingDone = true;
    onBoardingScreenRout = RouteTo(OnboardingCardModel::Type, onboardingCardModelStored);
    router->Refresh(onBoardingScreenRout);
    bus->Publish(cmd_Back);
}

// The first cards are there by now, unless the child gave up waiting for them.
void CardMissionWorkflow::WhenOnboardingCompleted() {
    const auto open = Guarded(*this, [this](const Ref<CardMissionModel>& mission) {
        bus->Publish(cmd_ReplaceScreen, RouteTo(CardMissionModel::Type, model = mission));
    });
    const bool isDealt = std::ranges::count(model->cards, Ref<BaseCardModel>(onboardingCardModelStored)) == 0;
    isDealt ? open(model) : cardMissionManager->Sync(open);
}

// ---- The boss

void CardMissionWorkflow::PlayBoss(const Ref<BaseCardModel>& card) {
    bus->Publish(AudioSignals::cmd_Music_Switch,
                 AudioSwitchModel{std::string(AudioCardMission::MenuMusic),
                                  std::string(AudioCardMission::BossBattleMusic), 2});
    quizManager->StartQuiz(card);
    OpenPlayer(card);
}

void CardMissionWorkflow::WhenBossLost(const Ref<BaseCardModel>& card) {
    card->has_lost = card->can_skip = true;
    bus->Publish(cmd_BackTo, BossCardModel::Type);
    router->Refresh(RouteTo(BossCardModel::Type, card));
}

void CardMissionWorkflow::WhenBossWon(const Ref<BaseCardModel>& card) {
    bus->Publish(NotificationSignals::cmd_Resume);
    const auto victory = Make<BossVictoryModel>();
    victory->title = model->title;
    victory->image_url = model->image_url;
    victory->boss = card->boss;
    victory->coin_reward = card->bonus_coins;
    bus->Publish(cmd_ReplaceScreen, RouteTo(BossVictoryModel::Type, victory));
}

void CardMissionWorkflow::AskToSkipBoss(const Ref<BaseCardModel>& card) {
    const bool speaks = !card->audio_url.empty();
    const auto button = [speaks](std::string text, ImagesEnum image) {
        const auto made = Make<ButtonModel>();
        made->text = speaks ? "" : std::move(text);
        made->imageEnum = speaks ? image : ImagesEnum::NoImage;
        return made;
    };
    const auto skip = button(babel->GetText("Yes, skip the boss"), ImagesEnum::Skip);
    skip->SetCommand(cmd_card_mission_boss_card_modal_skip, card);
    const auto back = button(babel->GetText("No, go back"), ImagesEnum::Back);
    back->SetCommand(cmd_Back);
    back->skin_code = SkinModel::SKIN_CTA_SECONDARY;

    const auto modal = Make<GenericModalModel>();
    modal->header = babel->GetText("Are you sure?");
    modal->content = babel->GetText("If you skip this boss you'll only get half of your accumulated bonus coins");
    modal->imageEnum = ImagesEnum::GoPhone;
    modal->audioUrl = card->audio_url;
    modal->coins = card->bonus_coins;
    modal->buttons = {skip, back};
    const Ref<Route> route = modal->AsRoute("skip_boss_modal");
    bus->Publish(cmd_LoadScreen, route);
    if (!speaks) return;
    bus->DelayedPublish(AudioSignals::cmd_Sfx_Play, "sfx://boss-screen-modal");
    if (const Ref<AudioClip> question = audioDownloader->GetAudioClip(card->skip_audio_url))
        Start(ReadAloud(question, route));
}

// Once the sound of the box is over, and for as long as it is open.
Routine CardMissionWorkflow::ReadAloud(Ref<AudioClip> question, Ref<Route> modal) {
    constexpr float fanfare = 1;
    const auto isOpen = [=, this] { return screenRouter->CurrentRoute() == modal; };
    co_await Seconds(fanfare);
    if (!isOpen()) co_return;
    bus->Publish(AudioSignals::cmd_Clip_Play, question);
    while (isOpen()) co_await NextFrame();
    bus->Publish(AudioSignals::cmd_Clip_Stop);
}

void CardMissionWorkflow::SkipBoss(const Ref<BaseCardModel>& card) {
    if (std::exchange(isSkipping, true)) return;
    const Ref<POSTRequest> request = PostWithoutData(card->skip_card);
    request->onSuccess = Guarded(*this, [this](Json&) {
        isSkipping = false;
        bus->Publish(cmd_card_mission_boss_card_end);
    });
    request->onAbort = Guarded(*this, [this] { isSkipping = false; });
    dataManager->POST(request);
}

}  // namespace Kelmo::App::CardMission
