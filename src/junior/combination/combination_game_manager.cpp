#include "junior/combination/combination_game_manager.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"
#include "junior/games/theme_mappers.h"

namespace Kelmo::Junior {

DESCRIBE(CombinationGameManager,
    child<&T::veil>(), child<&T::sourceParentImage>("shelf"), child<&T::combinationRequestParent>("guests"),
    child<&T::ingredientSourceParent>("plates"), child<&T::endscreenParent>("endscreen"), child<&T::served>(),
    child<&T::close>(), property<&T::backgroundImages, &T::winGameAudioClip>())

static constexpr float veilSeconds = 0.5f;

// ---- opening ----

void CombinationGameManager::OnCreated() {
    close->clicked.Add(*this, [this] { ExitGame(); });
}

// The end waits beside the window, however wide that becomes.
void CombinationGameManager::OnResized() {
    baseWidth = node->RealSize().x;
    Node& shelf = *sourceParentImage->node;
    shelf.size.x = std::max(shelf.size.x, baseWidth);
    if (!isSuccessful) endscreenParent->position.x = baseWidth;
    if (activeRequest) activeRequest->SetWidth(baseWidth);
}

void CombinationGameManager::ApplyData(const Ref<LearningGameModel>& data) {
    OnResized();
    combinationGameModel = data.As<CombinationGameModel>();
    if (!combinationGameModel) {
        Log().Error("CombinationGameModel is null");
        return ExitGame();
    }
    totalQuestions = static_cast<int>(combinationGameModel->combination_requests.size());
    if (totalQuestions == 0) return ExitGame();
    introSequence = Start(Open());
}

Routine CombinationGameManager::Open() {
    co_await DownloadCombinationGameData();
    CreateThemedAssets();
    Animate().Append(To<&CanvasGroup::alpha>(*veil, 0, veilSeconds)).Tagged(veil.Get());
    co_await Seconds(veilSeconds);
    veil->node->SetActive(false);
    co_await StartGameIntro();
}

Routine CombinationGameManager::DownloadCombinationGameData() {
    const auto assets = Make<GameAssets>(node->stage, combinationGameModel);
    combinationGameModel->ListAssets(*assets);
    co_await assets->Download();
}

Routine CombinationGameManager::StartGameIntro() {
    if (const Ref<AudioClip> intro = combinationGameModel->audio_intro) {
        Use<AudioController>().PlayVoice(this, intro);
        co_await Seconds(intro->Seconds());
    }
    StartGame();
}

void CombinationGameManager::CreateThemedAssets() {
    Sprites& sprites = node->stage.Shared<Sprites>();
    const ELearningGameThemeId theme = combinationGameModel->Theme();
    const CombinationGameMap& map = *CombinationGameThemeMapperController().GetTemplateByThemeId(theme);
    for (const Ref<Picture>& background : backgroundImages) background->sprite = sprites.Get(map.BackgroundImage);
    sourceParentImage->sprite = sprites.Get(map.SourceParent);
    CreateCharacterRequests();
    CreateIngredientSources();
}

void CombinationGameManager::CreateCharacterRequests() {
    std::vector<Ref<CombinationRequestModel>> orders = combinationGameModel->combination_requests;
    Shuffle(orders);
    for (const Ref<CombinationRequestModel>& order : orders) {
        const Ref<Node> guest = node->stage.templates.Instantiate("combination_request", *combinationRequestParent);
        guest->SetOrder(0);  // behind those who have come earlier
        const Ref<CombinationRequest> request = guest->Get<CombinationRequest>();
        request->ApplyModel(order, *combinationGameModel);
        request->SetStartPosition(static_cast<int>(combinationRequests.size()));
        request->OnWrongMove.Add(*this, [this] { isQuestionCorrect = false; });
        request->OnRequestDone.Add(*this, [this](CombinationRequest& done) { OnCombinationDone(done); });
        combinationRequests.push_back(request);
    }
}

void CombinationGameManager::CreateIngredientSources() {
    std::vector<Ref<CombinationSource>> offers = combinationGameModel->sources;
    Shuffle(offers);
    for (const Ref<CombinationSource>& offer : offers) {
        const Ref<IngredientModel> ingredient = combinationGameModel->FindIngredient(offer->ingredient_id);
        if (!ingredient) {
            Log().Error("No sourcemodel found for id {0}", offer->ingredient_id);
            continue;
        }
        const Ref<IngredientSource> source =
            node->stage.templates.Instantiate("ingredient_source", *ingredientSourceParent)->Get<IngredientSource>();
        source->ApplyReference(ingredient);
        source->OnDropped.Add(*this, [this](const IngredientSource& dropped) { TryAddSource(dropped); });
    }
}

// ---- playing ----

void CombinationGameManager::StartGame() {
    gameStartTime = node->stage.clock.game;
    SetNewCombination();
}

void CombinationGameManager::SetNewCombination() {
    isQuestionCorrect = true;
    activeRequest = combinationRequests.front();
    combinationRequests.pop_front();
    activeRequest->StartRequest(BaseWidth());
    for (int index = 0; const Ref<CombinationRequest>& waiting : combinationRequests)
        waiting->MoveToQueuPosition(index++);
}

// A drop beside the order and its guest costs nothing.
void CombinationGameManager::TryAddSource(const IngredientSource& source) {
    const Ref<CombinationRequest>& order = activeRequest;
    if (order && (order->IsRectOverGrid(source.View()) || order->IsHandedToGuest(source.View())))
        order->AddIngredient(source.Model());
}

void CombinationGameManager::OnCombinationDone(CombinationRequest& request) {
    if (isQuestionCorrect) ++correctQuestions;
    activeRequest = nullptr;
    request.node->MoveTo(*served);
    request.SetEndState();
    combinationRequests.empty() ? CompleteGame() : SetNewCombination();
}

// ---- ending ----

void CombinationGameManager::CompleteGame() {
    isSuccessful = true;
    Use<AudioController>().PlaySFX(this, winGameAudioClip);
    Start(SayTheWayOut());
    Animate()
        .Append(To<&Node::position, &Vec2::x>(*endscreenParent, 0, 1, ease::InOutQuad))
        .Join(To<&Node::position, &Vec2::x>(*sourceParentImage->node, -baseWidth, 1, ease::InOutQuad));
}

// Again and again, as nothing else is left to do.
Routine CombinationGameManager::SayTheWayOut() {
    constexpr float pause = 12;
    while (true) {
        Use<AudioController>().PlayVoice(this, combinationGameModel->audio_completed);
        co_await Seconds(SecondsOf(combinationGameModel->audio_completed) + pause);
    }
}

void CombinationGameManager::ExitGame() {
    if (!close->node->IsSwitchedOn()) return;
    close->node->SetActive(false);
    if (introSequence) introSequence->Stop();
    const double now = node->stage.clock.game;
    const GameFinishedEvent result{
        .duration = static_cast<float>(now - gameStartTime.value_or(now)),
        .success = isSuccessful,
        .correct_ratio = static_cast<float>(correctQuestions) / static_cast<float>(std::max(1, totalQuestions))};
    node->stage.jobs.StopTweens(veil.Get());
    veil->node->SetActive(true);
    Animate().Append(To<&CanvasGroup::alpha>(*veil, 1, veilSeconds)).Call([this, result] {
        Use<LearningGameController>().GameCompleted(result);
    });
}

}  // namespace Kelmo::Junior
