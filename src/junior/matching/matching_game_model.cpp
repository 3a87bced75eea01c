#include "junior/matching/matching_game_model.h"
#include "junior/common/utilities.h"

namespace Kelmo::Junior {

DESCRIBE(MatchItemSetModel, json<&T::items, &T::match_count, &T::match_audio_url>())
DESCRIBE(MatchItemModel, json<&T::id, &T::text, &T::image_url, &T::item_audio_url>())
DESCRIBE(MatchingSpotModel, json<&T::spot_image_hidden, &T::spot_image_visible, &T::spot_tapped_audio>())
DESCRIBE(MatchingRewardBoxModel,
    json<&T::image_url_open, &T::image_url_closed, &T::image_url_reward, &T::reveal_audio_url>())
DESCRIBE(MatchingGameModel,
    extends<LearningGameModel>(),
    json<&T::matching_logic, &T::matches, &T::matching_items, &T::matching_spot, &T::reward>(),
    json<&T::background_image, &T::background_music, &T::intro_audio_url, &T::completed_audio_url>())

EMatchingLogic MatchingGameModel::Type() const { return ParseEnum(matching_logic, EMatchingLogic::Matching); }

void MatchingGameModel::ListAssets(GameAssets& assets) {
    if (!matching_spot) matching_spot = Make<MatchingSpotModel>();
    if (!reward) reward = Make<MatchingRewardBoxModel>();
    assets.Add(intro_audio_url, audio_intro);
    assets.Add(completed_audio_url, audio_completed);
    assets.Add(background_music, BackgroundMusic);
    assets.Add(background_image, BackgroundImage);
    assets.Add(matching_spot->spot_image_hidden, matching_spot->SpotImageHidden);
    assets.Add(matching_spot->spot_image_visible, matching_spot->SpotImageVisible);
    assets.Add(matching_spot->spot_tapped_audio, matching_spot->SpotTappedAudio);
    assets.Add(reward->image_url_open, reward->image_open);
    assets.Add(reward->image_url_closed, reward->image_closed);
    assets.Add(reward->image_url_reward, reward->image_reward);
    assets.Add(reward->reveal_audio_url, reward->reveal_audio);
    for (const Ref<MatchItemModel>& item : matching_items) {
        assets.Add(item->image_url, item->image);
        assets.Add(item->item_audio_url, item->item_audio);
    }
    for (const Ref<MatchItemSetModel>& group : matches) assets.Add(group->match_audio_url, group->match_audio);
}

}  // namespace Kelmo::Junior
