#include "cardmission/workflow/card_mission_manager.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::CardMission {

DESCRIBE(CardMissionManager,
    singleton(),
    inject<&T::dataManager, &T::screenHud, &T::bossManager>(),
    inject<&T::audioDownloader>(CacheNames::Default))

// Calls `done` when it has been called so many times itself, with whatever.
static auto CountDown(std::size_t count, std::function<void()> done) {
    return [pending = std::make_shared<std::size_t>(count), done = std::move(done)](const auto&...) {
        if (--*pending == 0) done();
    };
}

void CardMissionManager::Aim(const std::string& href) {
    cardMissionRequest = Make<GETRequest>(href);
    cardMissionRequest->no_cache = true;
}

void CardMissionManager::Begin(std::string key) {
    transaction = std::move(key);
    screenHud->BeginTransaction(transaction);
}

void CardMissionManager::GET(const std::string& href, OnReady onFinalReady) {
    Aim(href);
    LoadMission(std::move(onFinalReady));
}

void CardMissionManager::GET(const Ref<CardMissionModel>& partialModel, OnReady onFinalReady) {
    cardMissionRequest = nullptr;
    Begin("txn://cardmission-partial-loading");
    LoadCards(partialModel, std::move(onFinalReady));
}

// A reply may have dealt new cards into a mission that was handed over, too.
void CardMissionManager::Sync(OnReady onFinalReady) {
    if (!cardMissionRequest) return GET(Ref(model), std::move(onFinalReady));
    cardMissionRequest->no_cache = false;
    LoadMission(std::move(onFinalReady));
}

void CardMissionManager::OnboardingEnd(const OnboardingMessages& steps, OnReady onFinalReady) {
    constexpr const char* loadingSounds = "txn://card-mission/onboarding/end";
    if (!cardMissionRequest) Aim(model->href);
    const auto arrive = CountDown(2, Guarded(*this, [this, onFinalReady] { onFinalReady(model); }));
    LoadMission(arrive);

    std::vector<std::string> sounds;
    for (const Ref<OnboardingMessageModel>& step : steps) sounds.push_back(step->audio_url);
    screenHud->BeginTransaction(loadingSounds);
    audioDownloader->Download(Make<Batch>(sounds, [arrive, hud = screenHud] {
        arrive();
        hud->EndTransaction({loadingSounds});
    }));
}

void CardMissionManager::LoadMission(OnReady onFinalReady) {
    Begin("txn://" + cardMissionRequest->href);
    const auto goOn = [this, onFinalReady](const Ref<CardMissionModel>& mission) { LoadCards(mission, onFinalReady); };
    dataManager->GET<CardMissionModel>(cardMissionRequest, Guarded(*this, goOn));
}

void CardMissionManager::LoadCards(const Ref<CardMissionModel>& mission, OnReady onFinalReady) {
    model = mission;
    const std::vector<Ref<CardModelLite>> links = model->card_urls;
    if (links.empty()) {
        logger.Error("CardMissionModel.card_urls does not contain card data! Ending spinner prematurely.");
        return LoadBosses({}, onFinalReady);
    }

    // They are kept here, since a card that has just arrived may not be in the cache yet.
    const auto cards = std::make_shared<Cards>(links.size());
    const auto goOn = Guarded(*this, [this, cards, onFinalReady] { LoadBosses(*cards, onFinalReady); });
    const auto arrive = CountDown(links.size(), goOn);
    for (std::size_t i = 0; i < links.size(); ++i)
        dataManager->GET<BaseCardModel>(links[i]->Request(), [cards, i, arrive](const Ref<BaseCardModel>& card) {
            (*cards)[i] = card;
            arrive();
        });
}

void CardMissionManager::LoadBosses(const Cards& cards, OnReady onFinalReady) {
    model->cards.clear();
    std::vector<Ref<BossModel>> bosses;
    for (const Ref<BaseCardModel>& card : cards) {
        if (!card->IsActive()) continue;
        card->skin_code = model->skin_code;
        model->cards.push_back(card);
        if (card->IsBoss() && card->boss) bosses.push_back(card->boss);
        if (const auto guide = card.As<OnboardingCardModel>())
            std::ranges::copy(guide->bosses, std::back_inserter(bosses));
    }

    const auto arrive = CountDown(bosses.size() + 1, Guarded(*this, [this, onFinalReady, key = transaction] {
        onFinalReady(model);
        screenHud->EndTransactionIfContains(key);
    }));
    for (const Ref<BossModel>& boss : bosses) bossManager->Download(boss, arrive);
    arrive();
}

}  // namespace Kelmo::App::CardMission
