#include "app/services/app_review.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

namespace AppReviewSignals {
static constexpr Command<> cmd_RateApp{"cmd://app-review/rate-app"};
static constexpr Command<> cmd_RemindLater{"cmd://app-review/remind-later"};
static constexpr Command<> cmd_NoRating{"cmd://app-review/no-rating"};
}  // namespace AppReviewSignals

DESCRIBE(AppReviewManager,
    singleton(),
    constructor<T, Ref<Bus>, Ref<IConfiguration>, Ref<IDataManager>, Ref<KelmoURLConfiguration>, Ref<Device>>(),
    on<&T::RateApp>(AppReviewSignals::cmd_RateApp),
    on<&T::RemindLater>(AppReviewSignals::cmd_RemindLater),
    on<&T::WillNotRate>(AppReviewSignals::cmd_NoRating))
DESCRIBE(AppReviewModal,
    inject<&T::babel, &T::appReviewManager>(),
    on<&T::RememberRating>(AppReviewSignals::cmd_RateApp))

// ---- the answers ----

AppReviewManager::AppReviewManager(Ref<Bus> bus, Ref<IConfiguration> configuration, Ref<IDataManager> dataManager,
                                   Ref<KelmoURLConfiguration> urls, Ref<Device> device)
    : bus(std::move(bus)), configuration(std::move(configuration)), dataManager(std::move(dataManager)),
      urls(std::move(urls)), device(std::move(device)) {
    this->bus->Register(*this);
}

void AppReviewManager::RateApp() {
    PostResponse(RESPONSE_RATED);
    device->OpenUrl(configuration->ClientStoreUrl());
}

void AppReviewManager::Leave(const char* response) {
    PostResponse(response);
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void AppReviewManager::PostResponse(const char* response) {
    const auto request = Make<POSTRequest>(Make<ApiAction>(urls->appReview));
    request->postParameters["response"] = response;
    request->background = true;
    dataManager->POST(request);
}

// ---- the question ----

Ref<ButtonModel> AppReviewModal::Button(const char* text, const Command<>& command, const char* skin) const {
    const auto button = ButtonFor(babel->GetText(text), command);
    button->skin_code = skin;
    return button;
}

void AppReviewModal::Show(const char* text, std::vector<Ref<ButtonModel>> buttons) {
    const auto shown = Make<GenericModalModel>();
    shown->content = babel->GetText(text);
    shown->imageEnum = ImagesEnum::CoachExplorer;
    shown->enableBackButton = false;
    shown->buttons = std::move(buttons);
    node->Get<GenericModal>()->ApplyModel(shown, false);
}

void AppReviewModal::OnEnabled() {
    hasRated = false;
    Show("Would you like to give Kelmo a rating in the app store?",
         {Button("Rate it now", AppReviewSignals::cmd_RateApp, "kelmo_jr_cta"),
          Button("Remind me later", AppReviewSignals::cmd_RemindLater, "kelmo_jr_ctb"),
          Button("No thanks", AppReviewSignals::cmd_NoRating, "kelmo_jr_ctb")});
}

void AppReviewModal::OnAppResume() {
    logger->Debug("OnAppResume: rated={0}", hasRated);
    if (hasRated) Show("Thanks for sharing", {Button("Close", ScreenStackSignals::cmd_Back, "kelmo_jr_cta")});
}

}  // namespace Kelmo
