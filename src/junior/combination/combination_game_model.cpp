#include "junior/combination/combination_game_model.h"

namespace Kelmo::Junior {

DESCRIBE(CharacterModel, json<&T::id, &T::excited_image_url, &T::impatient_image_url, &T::happy_image_url>())
DESCRIBE(IngredientModel, json<&T::id, &T::name, &T::image_url, &T::audio_url>())
DESCRIBE(IngredientAmountModel, json<&T::amount, &T::ingredient_id, &T::show_ingredient>())
DESCRIBE(CombinationRequestModel,
    json<&T::character_id, &T::request_text, &T::ingredients>(),
    json<&T::request_audio_url, &T::correct_audio_url, &T::result_image_url>())
DESCRIBE(CombinationSource, json<&T::ingredient_id>())
DESCRIBE(CombinationGameModel,
    extends<LearningGameModel>(),
    json<&T::characters, &T::ingredients, &T::sources, &T::combination_requests>(),
    json<&T::intro_audio_url, &T::completed_audio_url, &T::show_sillhoute, &T::max_concurrent_requests>())

void CombinationGameModel::ListAssets(GameAssets& assets) {
    assets.Add(intro_audio_url, audio_intro);
    assets.Add(completed_audio_url, audio_completed);
    for (const Ref<CharacterModel>& character : characters) {
        assets.Add(character->excited_image_url, character->excited_image);
        assets.Add(character->impatient_image_url, character->impatient_image);
        assets.Add(character->happy_image_url, character->happy_image);
    }
    for (const Ref<IngredientModel>& ingredient : ingredients) {
        assets.Add(ingredient->image_url, ingredient->Image);
        assets.Add(ingredient->audio_url, ingredient->AudioClip);
    }
    for (const Ref<CombinationRequestModel>& request : combination_requests) {
        assets.Add(request->request_audio_url, request->request_audio);
        assets.Add(request->correct_audio_url, request->correct_audio);
        assets.Add(request->result_image_url, request->result_image);
    }
}

Ref<CharacterModel> CombinationGameModel::FindCharacter(int id) const { return FindById(characters, id); }

Ref<IngredientModel> CombinationGameModel::FindIngredient(int id) const { return FindById(ingredients, id); }

}  // namespace Kelmo::Junior
