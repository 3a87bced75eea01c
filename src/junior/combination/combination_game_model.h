// A combination game as the server sends it. Beside each address stands what has been fetched from it.
#pragma once

#include "junior/games/game_assets.h"
#include "junior/games/learning_game_controller.h"
#include "junior/world/references.h"

namespace Kelmo::Junior {

enum class ECombinationGameTypeId { Counting = 1, Rhyming = 2 };  // what `content_type` names; the rules are the same

class CharacterModel : public Object, public IReference {
    DESCRIBED
public:
    int ReferenceID() const override { return id; }

    int id = 0;
    std::string excited_image_url, impatient_image_url, happy_image_url;
    Ref<Sprite> excited_image, impatient_image, happy_image;
};

class IngredientModel : public Object, public IReference {
    DESCRIBED
public:
    int ReferenceID() const override { return id; }

    int id = 0;
    std::string name;  // on its label, if it has one
    std::string image_url, audio_url;
    Ref<Sprite> Image;
    Ref<Engine::AudioClip> AudioClip;
};

class IngredientAmountModel : public Object, public IReference {
    DESCRIBED
public:
    int ReferenceID() const override { return ingredient_id; }

    int amount = 0;
    int ingredient_id = 0;
    bool show_ingredient = false;
};

class CombinationRequestModel : public Object {
    DESCRIBED
public:
    int character_id = 0;
    std::string request_text;
    std::vector<Ref<IngredientAmountModel>> ingredients;
    std::string request_audio_url, correct_audio_url, result_image_url;
    Ref<AudioClip> request_audio, correct_audio;
    Ref<Sprite> result_image;
};

class CombinationSource : public Object {
    DESCRIBED
public:
    int ingredient_id = 0;
};

class CombinationGameModel : public LearningGameModel {
    DESCRIBED
public:
    void ListAssets(GameAssets&);
    Ref<CharacterModel> FindCharacter(int id) const;  // the first one; null when there is none, like the next
    Ref<IngredientModel> FindIngredient(int id) const;

    std::vector<Ref<CharacterModel>> characters;
    std::vector<Ref<IngredientModel>> ingredients;
    std::vector<Ref<CombinationSource>> sources;  // on the shelf
    std::vector<Ref<CombinationRequestModel>> combination_requests;
    std::string intro_audio_url, completed_audio_url;
    Ref<AudioClip> audio_intro, audio_completed;
    bool show_sillhoute = false;
    int max_concurrent_requests = 1;  // there is never more than one
};

}  // namespace Kelmo::Junior
