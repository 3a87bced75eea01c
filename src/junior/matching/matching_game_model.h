// A matching game as the server sends it. Beside each address stands what has been fetched from it.
#pragma once

#include "junior/games/game_assets.h"
#include "junior/games/learning_game_controller.h"
#include "junior/world/references.h"

namespace Kelmo::Junior {

enum class EMatchingLogic { Memory, Matching };  // face down, or face up

// Items that belong together; one may be there twice.
class MatchItemSetModel : public Object {
    DESCRIBED
public:
    std::vector<int> items;
    int match_count = 1;  // how often all of them lie on the board
    std::string match_audio_url;
    Ref<AudioClip> match_audio;
};

class MatchItemModel : public Object, public IReference {
    DESCRIBED
public:
    int ReferenceID() const override { return id; }

    int id = 0;
    std::string text;
    std::string image_url, item_audio_url;
    Ref<Sprite> image;
    Ref<AudioClip> item_audio;
};

class MatchingSpotModel : public Object {
    DESCRIBED
public:
    std::string spot_image_hidden, spot_image_visible, spot_tapped_audio;
    Ref<Sprite> SpotImageHidden, SpotImageVisible;
    Ref<AudioClip> SpotTappedAudio;
};

class MatchingRewardBoxModel : public Object {
    DESCRIBED
public:
    std::string image_url_open, image_url_closed, image_url_reward, reveal_audio_url;
    Ref<Sprite> image_open, image_closed, image_reward;
    Ref<AudioClip> reveal_audio;
};

class MatchingGameModel : public LearningGameModel {
    DESCRIBED
public:
    void ListAssets(GameAssets&);  // afterwards it has a spot and a box, be they empty
    EMatchingLogic Type() const;
    Ref<MatchItemModel> GetMatchItemByID(int id) const { return FindById(matching_items, id); }
    bool HasReward() const { return reward->image_reward != nullptr; }

    std::string matching_logic;
    std::vector<Ref<MatchItemSetModel>> matches;
    std::vector<Ref<MatchItemModel>> matching_items;
    Ref<MatchingSpotModel> matching_spot;
    Ref<MatchingRewardBoxModel> reward;
    std::string background_image, background_music, intro_audio_url, completed_audio_url;
    Ref<Sprite> BackgroundImage;
    Ref<AudioClip> BackgroundMusic, audio_intro, audio_completed;
};

}  // namespace Kelmo::Junior
