#include "questions/memory/memory_model.h"
#include "core/utilities/extensions.h"
#include "engine/objects/json.h"
#include "mission/question/question_type.h"

namespace Kelmo::App::Mission {

DESCRIBE(MemoryItemModel)
DESCRIBE(MemoryPair, json<&T::pair_id, &T::first_media, &T::second_media>())
DESCRIBE(MemoryModel,
    extends<QuestionLite>(), json<&T::matching_pairs, &T::show_time, &T::correct_show_time>(),
    tells<&T::ProvideSpec>())
DESCRIBE(MemoryStandardModel, extends<MemoryModel>(), tells<&T::ProvideSpec>())
DESCRIBE(MemoryModelBuilder, inject<&T::questionTextBuilder>(), inject<&T::cache, &T::audioDownloader>("Questions"))

bool MemoryModel::CheckPair(MemoryItemModel& card1, MemoryItemModel& card2) const {
    const bool isPair = card1.pair_id == card2.pair_id;
    for (MemoryItemModel* card : {&card1, &card2}) isPair ? card->UserAnswered(true) : card->Reset();
    return isPair;
}

int MemoryModel::CorrectlyAnsweredCount() const {
    return static_cast<int>(std::ranges::count_if(items, &MemoryItemModel::isCorrectlyAnswered));
}

Ref<MemoryModel> MemoryModelBuilder::Build(const Ref<MemoryModel>& model) {
    model->question_text = questionTextBuilder->Build(model);
    if (model->display_type == QuestionDisplayType::memory) model->isMemory = true;
    model->items.clear();
    for (const Ref<MemoryPair>& pair : model->matching_pairs)
        if (pair && pair->first_media && pair->second_media) AddCards(*model, *pair);
    Shuffle(model->items);
    return model;
}

void MemoryModelBuilder::AddCards(MemoryModel& model, const MemoryPair& pair) const {
    for (const Ref<ContentModel>& half : {pair.first_media, pair.second_media}) {
        SetImageUrlSpriteIfExists(*half);
        SetAudioUrlClipIfExists(*half);
        const auto card = Make<MemoryItemModel>();
        card->model = half;
        card->pairOrder = half == pair.first_media ? 0 : 1;
        card->pair_id = pair.pair_id;
        card->show_time = model.show_time;
        card->correct_show_time = model.correct_show_time;
        card->isMemory = model.isMemory;
        model.items.push_back(card);
    }
}

void MemoryModelBuilder::SetImageUrlSpriteIfExists(ContentModel& half) const {
    if (!half.image_url.empty()) half.image_url_sprite = cache->GetImage(half.image_url);
}

void MemoryModelBuilder::SetAudioUrlClipIfExists(ContentModel& half) const {
    if (!half.audio_url.empty()) half.audio_url_clip = audioDownloader->GetAudioClip(half.audio_url);
}

}  // namespace Kelmo::App::Mission
