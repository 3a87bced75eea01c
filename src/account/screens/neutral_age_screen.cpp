#include "account/screens/neutral_age_screen.h"
#include "core/signals/keyboard_signals.h"
#include "core/signals/login_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/buttons/button_for.h"
#include "ui/modals/generic_modal_model.h"

#include <chrono>

namespace Kelmo {

static constexpr Command<> cmd_Return{"cmd://neutral-age/back"};

DESCRIBE(NeutralAgeScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(NeutralAgeScreen,
    inject<&T::babel>(),
    child<&T::neutralAgeScreenText>(), child<&T::title>("question"), child<&T::feedback>(),
    child<&T::dateValidation>("panel"), child<&T::ctaButton>(),
    applies<&T::ApplyModel>(),
    on<&T::ReturnToLogin>(cmd_Return))

struct DatePart {
    DateValidationType type;
    const char *name, *complaint;
};
static constexpr DatePart dateParts[] = {
    {DateValidationType::Day, "Day", "Please fill in a valid day"},
    {DateValidationType::Month, "Month", "Please fill in a valid month"},
    {DateValidationType::Year, "Year", "Please fill in a valid year"},
};

Ref<Route> NeutralAgeScreenModel::Route() {
    const auto route = Make<Kelmo::Route>(Type);
    route->model = Make<NeutralAgeScreenModel>();
    return route;
}

void NeutralAgeScreen::AfterAwake() {
    dateValidation->OnWrongInput.Add(*this, [this](DateValidationType type) { ShowError(type); });
    dateValidation->OnCorrectInput.Add(*this, [this](DateValidationType type) { HideError(type); });
    for (const DatePart& part : dateParts) {
        InputFieldRichText& field = dateValidation->FieldOf(part.type);
        field.node->Get<InputField>()->changed.Add(*this, [this, &field, type = part.type](const std::string&) {
            HideError(type);
            if (field.IsFull()) dateValidation->Check(type);
        });
    }
    ctaButton->node->Get<IButton>()->onClick.Add(*this, [this] { VerifyAge(); });
}

void NeutralAgeScreen::OnDisabled() { bus->Publish(KeyboardSignals::cmd_Hide); }

void NeutralAgeScreen::ApplyModel(const Ref<NeutralAgeScreenModel>&) {
    neutralAgeScreenText->text = babel->GetText("Good to see you!");
    title->text = babel->GetText("How old are you?");
    for (const DatePart& part : dateParts) {
        const std::string name = babel->GetText(part.name);
        dateValidation->FieldOf(part.type).ApplyModel({name, name, InputField::Content::IntegerNumber});
    }
    ShowFeedback("");
    const auto button = Make<ButtonModel>();
    button->text = babel->GetText("Continue");
    button->skin_code = "kelmo_jr_cta";
    ctaButton->ApplyModel(button);
}

// To whichever screen led here, also from the box above this one.
void NeutralAgeScreen::ReturnToLogin() {
    bus->Publish(ScreenStackSignals::cmd_BackTo, std::string(NeutralAgeScreenModel::Type));
    bus->Publish(ScreenStackSignals::cmd_Back);
}

void NeutralAgeScreen::ShowFeedback(const std::string& text) {
    feedback->text = text;
    feedback->node->Parent()->SetActive(!text.empty());
}

// ---- dates ----

void NeutralAgeScreen::ShowError(DateValidationType type) {
    currentErrorType = type;
    dateValidation->FieldOf(type).SetWrongInputColor();
    ShowFeedback(babel->GetText(dateParts[static_cast<int>(type)].complaint));
}

void NeutralAgeScreen::HideError(DateValidationType type) {
    dateValidation->FieldOf(type).ResetColor();
    if (currentErrorType.value_or(type) == type) ShowFeedback("");
}

bool NeutralAgeScreen::IsValidDate(const std::string& day, const std::string& month, const std::string& year) {
    const std::optional<int> d = WholeNumber(day), m = WholeNumber(month), y = WholeNumber(year);
    if (!d || !m || !y || year.size() != 4 || *d < 1 || *m < 1) return false;
    const std::chrono::year_month_day date{std::chrono::year(*y), std::chrono::month(*m), std::chrono::day(*d)};
    return date.ok();
}

// ---- who may go on ----

void NeutralAgeScreen::VerifyAge() {
    constexpr int oldEnough = 13;  // by the year alone
    const auto typed = [this](DateValidationType type) { return dateValidation->FieldOf(type).GetUserInput(); };
    using enum DateValidationType;
    currentErrorType.reset();
    if (!IsValidDate(typed(Day), typed(Month), typed(Year)))
        return ShowFeedback(babel->GetText("Please fill in a valid date"));
    ShowFeedback("");
    bus->Publish(KeyboardSignals::cmd_Hide);
    for (const DatePart& part : dateParts) dateValidation->FieldOf(part.type).TriggerDeselectEvent();
    if (ThisYear() - *WholeNumber(typed(Year)) < oldEnough) return AskForCaretaker();
    bus->Publish(LoginSignals::cmd_GuestLogin);
}

void NeutralAgeScreen::AskForCaretaker() {
    const auto modal = Make<GenericModalModel>();
    modal->content = babel->GetText("Please get one of your caretakers to continue and let them fill in their date");
    modal->imageEnum = ImagesEnum::QWaiting;
    modal->enableBackButton = false;
    modal->buttons = {ButtonFor(babel->GetText("Continue"), cmd_Return)};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("NeutralAgeScreen"));
}

}  // namespace Kelmo
