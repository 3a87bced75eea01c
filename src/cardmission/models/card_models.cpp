#include "cardmission/models/card_models.h"
#include "net/assets/cache_names.h"

namespace Kelmo::App::CardMission {

DESCRIBE(PlayMode, json<&T::coins, &T::is_default, &T::name, &T::param>())
DESCRIBE(BaseCardModel,
    json<&T::title, &T::skin_code, &T::card_type, &T::bonus_coins, &T::status, &T::audio_url, &T::image_url>(),
    json<&T::boss, &T::can_skip, &T::has_lost, &T::is_possible_chance, &T::play_modes>(),
    json<&T::nasty_boss_code, &T::nasty_action, &T::reelModels, &T::level_index>(),
    json<&T::end_card, &T::start, &T::skip_card, &T::skip_audio_url>(),
    tells<&T::ProvideSpec>())
DESCRIBE(BossCardModel, extends<BaseCardModel>(), tells<&T::ProvideSpec>())
DESCRIBE(MoneyCardModel, extends<BaseCardModel>(), tells<&T::ProvideSpec>())
DESCRIBE(NastyCardModel, extends<BaseCardModel>(), tells<&T::ProvideSpec>())
DESCRIBE(QuizCardModel, extends<BaseCardModel>(), tells<&T::ProvideSpec>())
DESCRIBE(RunnerCardModel, extends<BaseCardModel>(), tells<&T::ProvideSpec>())
DESCRIBE(TimedCardModel, extends<BaseCardModel>(), json<&T::allowed_time>(), tells<&T::ProvideSpec>())
DESCRIBE(OnboardingMessageModel, json<&T::text, &T::audio_url>())
DESCRIBE(OnboardingCardModel,
    extends<BaseCardModel>(),
    json<&T::start_steps, &T::end_steps, &T::bosses>(),
    tells<&T::ProvideSpec>())

bool BaseCardModel::IsDiscreteProgress() const {
    return card_type == CardTypes::CorrectAnswers || card_type == CardTypes::CorrectInARow;
}

std::string BaseCardModel::BonusCoins() const {
    return bonus_coins == 0 && (IsTimedProgress() || IsOneShotProgress()) ? "?" : std::to_string(bonus_coins);
}

static DataSpec WithPictureAndSound(std::string_view type, std::string_view cache = CacheNames::Navigation) {
    DataSpec spec{std::string(type)};
    spec.Image("image_url", std::string(cache)).Audio("audio_url", std::string(cache));
    return spec;
}

DataSpec BossCardModel::ProvideSpec() { return WithPictureAndSound(Type); }
DataSpec MoneyCardModel::ProvideSpec() { return WithPictureAndSound("MoneyCard"); }
DataSpec QuizCardModel::ProvideSpec() { return WithPictureAndSound("QuizCard"); }
DataSpec TimedCardModel::ProvideSpec() { return WithPictureAndSound("TimeBasedCard"); }

DataSpec OnboardingCardModel::ProvideSpec() {
    DataSpec spec = WithPictureAndSound(Type, CacheNames::Boss);
    for (const char* steps : {"start_steps", "end_steps"})
        spec.Nested(steps).Audio("audio_url", std::string(CacheNames::Default));
    return spec;
}

void OnboardingCardModel::OnModelized(const Json&) {
    if (bosses.size() > 1) bosses.resize(1);
}

Ref<POSTRequest> PostWithoutData(const Ref<ApiAction>& action) {
    const auto request = Make<POSTRequest>(action);
    request->postParameters = {{"dummy", "dummy"}};
    return request;
}

}  // namespace Kelmo::App::CardMission
