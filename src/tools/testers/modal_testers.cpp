#include "app/hud/error_message_panel.h"
#include "app/services/app_review.h"
#include "app/settings/update_app_screen.h"
#include "app/welcome/welcome_manager.h"
#include "app/workflows/refresh_manager.h"
#include "core/builders/screen_builder.h"
#include "core/signals/workflow_signals.h"
#include "engine/animation/animator.h"
#include "home/notifications/notification_message_container.h"
#include "tools/testers/case_data.h"
#include "tools/testers/testers.h"
#include "ui/buttons/action_button.h"
#include "ui/modals/exit_quiz_modal.h"
#include "ui/modals/generic_modal.h"

namespace Kelmo::TDD {

class ux_ErrorMessagePanel : public ComponentTesterV2 {
    DESCRIBED

    static constexpr float SLEEP = 5;

    void AfterAwake() override {}
    void OnStarted() override {
        tm->CreateTestCase("ErrorDialogOneAction", Guarded(*this, [this] { ErrorDialogOneAction(); }), 1, "0", 1);
        tm->CreateTestCase("ErrorDialogTwoAction", Guarded(*this, [this] { ErrorDialogTwoAction(); }), 1, "0", 1);
    }

    void ErrorDialogOneAction() { ShowForAWhile("first button shown, second button not shown", false); }
    void ErrorDialogTwoAction() { ShowForAWhile("first button shown, second button shown", true); }

    void ShowForAWhile(const char* message, bool hasSecondButton) {
        ErrorMessagePanel& dialog = Subject<ErrorMessagePanel>();
        dialog.SetMessageImage(500);
        dialog.SetIsFirstEnabled(true);
        dialog.SetIsSecondEnabled(hasSecondButton);
        dialog.Show(message, {}, {});
        Animate().Wait(SLEEP).Call([&dialog] { dialog.HideAction({}); }).Wait(0.1f).Call([this] {
            tm->TestCaseEnded();
        });
    }

    Ref<ITestManager> tm;
};

DESCRIBE(ux_ErrorMessagePanel, extends<ComponentTesterV2>(), inject<&T::tm>())

class ux_WelcomeManager : public BehaviourV2 {
    DESCRIBED

    static constexpr Command<> cmd_CheckAppUpdate{"cmd://tdd/check-app-update"};

    void OnStarted() override {
        node->GetBelow<ActionButton>()->ApplyModel(ButtonOf("Check For Update", cmd_CheckAppUpdate));
        if (newInstall) graph->Get<Preferences>()->Remove("InformedLatestBuildNumber");
        refreshManager.Prepare();  // it hears the answer
    }

    void CheckForUpdate() { welcomeManager->GetContent(); }

    void ShowUpdate(const Ref<AppUpdateModel>& model) {
        SkipUpdate();
        screenBuilder->Build().Show().Resolve<UpdateAppScreen>()->ApplyModel(model);
    }

    void SkipUpdate() { screenBuilder->DestroyScreen(); }

    Laizy<WelcomeManager> welcomeManager;
    Laizy<RefreshManager> refreshManager;
    Ref<ScreenBuilder> screenBuilder;
    bool newInstall = false;
};

DESCRIBE(ux_WelcomeManager,
    inject<&T::welcomeManager, &T::refreshManager>(),
    property<&T::screenBuilder, &T::newInstall>(),
    on<&T::CheckForUpdate>(cmd_CheckAppUpdate),
    on<&T::ShowUpdate>(WorkflowSignals::cmd_TheApp_Update),
    on<&T::SkipUpdate>("cmd://update-screen/skip-update"))

enum class Variation { Whole, NoImage, NoHeader, NoContent, ManyButtons, NoButtons };

template <Variation variation>
static void ApplyBuiltInModal(Tester& tester, const Json&) {
    const auto model = Make<GenericModalModel>();
    model->header = variation == Variation::NoHeader ? "" : "Test Warning!";
    if (variation != Variation::NoContent)
        model->content = "Testing a normal modal with all of the elements in the world";
    if (variation != Variation::NoImage) model->sprite = Art(tester, "kelmo/thinks");
    auto& buttons = model->buttons.emplace();
    if (variation != Variation::NoButtons) buttons.push_back(ButtonOf("First button"));
    if (variation == Variation::ManyButtons)
        for (const char* text : {"Second button", "Third button", "Fourth button"})
            buttons.emplace_back(ButtonOf(text))->skin_code = SkinModel::SKIN_CTA_SECONDARY;
    tester.Subject<GenericModal>().ApplyModel(model, false);
}

static void ApplyModal(Tester& tester, const Json& data) {
    tester.Subject<GenericModal>().ApplyModel(tester.Modelize<GenericModalModel>(data), false);
}

static void ApplyMoreInfo(Tester& tester, const Json& data) {
    const auto model = tester.Modelize<GenericModalModel>(data);
    model->imageEnum = ImagesEnum::Challenged;
    tester.Subject<GenericModalNautilo>().ApplyModel(model);
}

static void ApplyFrozenToast(Tester& tester, const Json& data) {
    const auto model = Make<NotificationMessageUIModel>();
    model->message = TextAt(data, "message");
    model->audioSignal = TextAt(data, "audioSignal");
    model->sprite = tester.CachedImage(TextAt(data, "image_url"));
    tester.Subject<NotificationMessageContainer>().Open(model);
    Animator& animator = tester.Subject<Animator>();
    animator.Play("shown");
    animator.Update(1);  // until it is in sight
    animator.SetTrigger("Disappear");
    animator.SetSpeed(0);
}

static void ThankForStars(Tester& tester, const Json&) {
    tester.Subject<AppReviewModal>().RememberRating();
    tester.Subject<AppReviewModal>().OnAppResume();
}

TesterTable ModalTesters() {
    return {"modals", {
        {"ux_GenericModal", "modal_box", ApplyBuiltInModal<Variation::Whole>,
         {{"NoImage", ApplyBuiltInModal<Variation::NoImage>},
          {"NoHeader", ApplyBuiltInModal<Variation::NoHeader>},
          {"NoContent", ApplyBuiltInModal<Variation::NoContent>},
          {"ManyButtons", ApplyBuiltInModal<Variation::ManyButtons>},
          {"NoButtons", ApplyBuiltInModal<Variation::NoButtons>}}},
        {"ux_Modal", "modal_box", ApplyModal},
        {"ux_MoreInfoModal", "generic_modal", ApplyMoreInfo},
        {"ux_ExitQuizModal", "exit_quiz_modal", Applies<ExitQuizModal, ExitQuizModalModel>},
        {"ux_screen_AppReviewModal", "app_review_modal", AsBuilt, {{"ThankYou", ThankForStars}}},
        OwnClass("ux_ErrorMessagePanel", "error_message_panel"),
        {"ux_PushMessagePopUp", "notification_message", ApplyFrozenToast},
        {"ux_UpdateApp", "update_app_screen", AppliesNew<UpdateAppScreen, AppUpdateModel>},
        OwnClass("ux_WelcomeManager",
                 "anchors=fill\nbutton: action_button size=700,132\nupdate: anchors=fill\n"
                 "    ScreenBuilder phoneTemplate=update_app_screen",
                 "screenBuilder=update newInstall=true"),
    }};
}

}  // namespace Kelmo::TDD
