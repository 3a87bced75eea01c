#include "junior/combination/combination_request.h"
#include "core/utilities/extensions.h"
#include "engine/scene/setting.h"
#include "engine/sound/audio_clips.h"
#include "junior/audio/audio_controller.h"
#include "ui/layout/ui_extension.h"

namespace Kelmo::Junior {

DESCRIBE(CombinationRequest,
    child<&T::character>(), child<&T::requestItem>(), child<&T::panel>(), child<&T::amounts>(), child<&T::slots>(),
    child<&T::combinationGameLabel>("label"),
    property<&T::requestAudioClip, &T::correctAudioClip, &T::incorrectAudioClip>(),
    property<&T::startScale, &T::xSpacing, &T::yHeight, &T::queueOffset>())

static Tween ScaleTo(Node& node, float scale, float seconds, Ease ease = ease::OutQuad) {
    return To<&Node::scale>(node, {scale, scale, 1}, seconds, std::move(ease));
}

// ---- in the queue ----

void CombinationRequest::ApplyModel(const Ref<CombinationRequestModel>& request, const CombinationGameModel& game) {
    currentRequest = request;
    wayIn = game.audio_intro;
    wayOut = game.audio_completed;
    CreateOrder(game);
    patience = static_cast<float>(5 + addedSillhouettes.size() + game.sources.size());

    characterModel = game.FindCharacter(request->character_id);
    if (!characterModel) Log().Error("Couldn't find character model for id: {0}", request->character_id);
    ShowFace(&CharacterModel::excited_image);
    ShowSprite(*requestItem, characterModel ? request->result_image : nullptr);
    combinationGameLabel->ApplyLabel(characterModel ? request->request_text : "");
}

void CombinationRequest::CreateOrder(const CombinationGameModel& game) {
    constexpr int slotsInRow = 3;
    constexpr float rowHeight = 124;
    Templates& templates = node->stage.templates;
    for (const Ref<IngredientAmountModel>& entry : currentRequest->ingredients) {
        templates.Instantiate("ingredient_amount", *amounts)->Get<IngredientAmountVisual>()->ApplyVisual(*entry, game);
        for (int unit = 0; unit < entry->amount; ++unit)
            addedSillhouettes.push_back(templates.Instantiate("ingredient_slot", *slots)->Get<IngredientSilhouette>());
    }
    panel->node->size.y += rowHeight * std::ceil(static_cast<float>(addedSillhouettes.size()) / slotsInRow);
}

void CombinationRequest::ShowFace(Ref<Sprite> CharacterModel::* face) {
    ShowSprite(*character, characterModel ? *characterModel.*face : nullptr);
}

void CombinationRequest::SetStartPosition(int index) {
    node->Get<CanvasGroup>()->blocksTouches = false;
    node->scale = startScale;
    node->position = {queueOffset - xSpacing * static_cast<float>(index), yHeight};
    UIExtension::SetVisible(*panel, false);
    requestItem->node->SetActive(false);
}

void CombinationRequest::MoveToQueuPosition(int index) {
    const float x = queueOffset - xSpacing * static_cast<float>(index + 1);
    requestSequence = Animate().Append(To<&Node::position, &Vec2::x>(*node, x, 1, ease::InOutQuad));
}

// ---- at the counter ----

void CombinationRequest::StartRequest(float baseWidth) {
    SetWidth(baseWidth);
    StartImpatientSequence();
    Use<AudioController>().PlaySFX(this, requestAudioClip);
    PlayRequestAudio();
    SafeKill(requestSequence);
    requestSequence = Animate()
                          .Append(ScaleTo(*node, 1, 0.5f, ease::InOutQuad))
                          .Join(To<&Node::position>(*node, {}, 0.5f, ease::InOutQuad))
                          .Append(To<&CanvasGroup::alpha>(*panel, 1, 0.5f))
                          .Call([this] {
                              UIExtension::SetVisible(*panel, true);
                              node->Get<CanvasGroup>()->blocksTouches = takesIngredients = true;
                          });
}

void CombinationRequest::PlayRequestAudio() {
    if (currentRequest->request_audio) Log().Info("Play Character Request audio");
    Say(currentRequest->request_audio);
}

void CombinationRequest::Say(const Ref<AudioClip>& line) { Use<AudioController>().PlayVoice(this, line); }

void CombinationRequest::StartImpatientSequence() {
    SafeKill(impatientSequence);
    impatientSequence = Animate().Wait(patience).Call([this] { GrowImpatient(); });
}

// Whoever thinks for so long may have forgotten the question; and later, when still nothing has come, how to answer it.
void CombinationRequest::GrowImpatient() {
    WrongIngredientAdded();
    ++waits % 2 == 0 && addedIngredients == 0 ? Say(wayIn) : PlayRequestAudio();
}

bool CombinationRequest::IsRectOverGrid(const Node& target) const {
    constexpr float leeway = 10;
    const Rect seen = (panel->node->ToStage().Inverse() * target.ToStage()).BoundsOf(target.rect);
    return takesIngredients && seen.Without({-leeway, -leeway, -leeway, -leeway}).Overlaps(panel->node->rect);
}

// Its lower part stands behind the plates, where a drag may end that was not meant for it.
bool CombinationRequest::IsHandedToGuest(const Node& target) const {
    Rect guest = character->node->Bounds();
    guest.min.y = std::lerp(guest.min.y, guest.max.y, 0.25f);
    return takesIngredients && guest.Contains(target.Bounds().Centre());
}

void CombinationRequest::AddIngredient(const IngredientModel& ingredient) {
    if (IsIngredientComplete(ingredient.id)) return WrongIngredientAdded();
    ++addedIngredientCounts[ingredient.id];
    addedSillhouettes[addedIngredients++]->ChangeToSprite(ingredient.Image);
    ShowFace(&CharacterModel::excited_image);
    IsRequestComplete() ? RequestDone() : StartImpatientSequence();
}

void CombinationRequest::WrongIngredientAdded() {
    OnWrongMove();
    Use<AudioController>().PlaySFX(this, incorrectAudioClip);
    ShowFace(&CharacterModel::impatient_image);
    PlayWrongWiggle();
    StartImpatientSequence();
}

void CombinationRequest::PlayWrongWiggle() {
    SafeKill(wrongWiggleSequence, true);  // or each shake would begin where the last one was cut off
    Node& body = *character->node;
    wrongWiggleSequence = Animate()
                              .Append(Shake<&Node::position>(body, {20, 0}, 0.4f, 10))
                              .Join(ScaleTo(body, 1.1f, 0.1f))
                              .Append(ScaleTo(body, 1, 0.2f));
}

// An ingredient that is listed twice counts twice, as it has its slots twice.
int CombinationRequest::GetRequiredAmount(int ingredientId) const {
    int required = 0;
    for (const Ref<IngredientAmountModel>& entry : currentRequest->ingredients)
        if (entry->ingredient_id == ingredientId) required += std::max(0, entry->amount);
    return required;
}

int CombinationRequest::GetAddedAmount(int ingredientId) const {
    const auto found = addedIngredientCounts.find(ingredientId);
    return found == addedIngredientCounts.end() ? 0 : found->second;
}

bool CombinationRequest::IsIngredientComplete(int ingredientId) const {
    return GetAddedAmount(ingredientId) >= GetRequiredAmount(ingredientId);
}

bool CombinationRequest::IsRequestComplete() const { return addedIngredients == addedSillhouettes.size(); }

// ---- served ----

void CombinationRequest::RequestDone() {
    node->Get<CanvasGroup>()->blocksTouches = takesIngredients = false;
    SafeKill(impatientSequence);
    Use<AudioController>().PlaySFX(this, correctAudioClip);
    if (currentRequest->correct_audio) Log().Info("Play Character Correct audio");
    Say(currentRequest->correct_audio);
    const float thanks = SecondsOf(currentRequest->correct_audio);

    ShowFace(&CharacterModel::happy_image);
    Node& dish = *requestItem->node;
    dish.SetActive(true);
    dish.scale = {0, 0, 1};
    dish.position = {0, 130};
    requestSequence = Animate()
                          .Append(ScaleTo(*node, 1.2f, 0.5f))
                          .Join(To<&CanvasGroup::alpha>(*panel, 0, 0.5f))
                          .Join(ScaleTo(dish, 1, 0.5f))
                          .Append(To<&Node::position, &Vec2::y>(dish, 0, 0.5f))
                          .Append(To<&Node::position, &Vec2::x>(*node, exitX, 1, ease::InOutQuad))
                          .Wait(std::max(0.0f, thanks - 2))
                          .Call([this] { OnRequestDone(*this); });
}

void CombinationRequest::SetEndState() {
    isServed = true;
    panel->node->SetActive(false);
    node->Get<CanvasGroup>()->blocksTouches = true;
    node->scale = {1, 1, 1};
    PlayHappyDance();
}

void CombinationRequest::PlayHappyDance() {
    Node& body = *character->node;
    Animate().Append(ScaleTo(body, 1.1f, 0.25f)).Append(ScaleTo(body, 1, 0.25f, ease::InQuad)).Repeat();
}

}  // namespace Kelmo::Junior
