#include "account/screens/neutral_age_screen.h"
#include "account/screens/landing_login_screen.h"
#include "core/signals/login_signals.h"
#include "engine/scene/setting.h"
#include "navigation/screen_stack_signals.h"
#include "ui/modals/generic_modal_model.h"

#include <charconv>

namespace Kelmo {

DESCRIBE(NeutralAgeScreenModel, tells<&T::ProvideSpec>())
DESCRIBE(NeutralAgeScreen,
    inject<&T::babel>(),
    child<&T::neutralAgeScreenText>(), child<&T::title>("question"), child<&T::feedback>(),
    child<&T::dayField>(), child<&T::monthField>(), child<&T::yearField>(), child<&T::ctaButton>(),
    applies<&T::ApplyModel>())

Ref<Route> NeutralAgeScreenModel::Route() {
    const auto route = Make<Kelmo::Route>(Type);
    route->model = Make<NeutralAgeScreenModel>();
    return route;
}

void NeutralAgeScreen::AfterAwake() {
    for (const Ref<InputField>& field : {dayField, monthField, yearField}) {
        field->changed.Add(*this, [this](const std::string&) { ShowFeedback(""); });
        const auto check = [this, field = field.Get()](const std::string&, InputField::End) { CheckField(*field); };
        field->ended.Add(*this, check);
    }
    ctaButton->node->Get<IButton>()->onClick.Add(*this, [this] { VerifyAge(); });
}

void NeutralAgeScreen::ApplyModel(const Ref<NeutralAgeScreenModel>&) {
    neutralAgeScreenText->text = babel->GetText("Good to see you!");
    title->text = babel->GetText("How old are you?");
    const auto name = [this](const InputField& field, const char* text) {
        field.node->Find("title")->Get<Text>()->text = babel->GetText(text);
    };
    name(*dayField, "Day");
    name(*monthField, "Month");
    name(*yearField, "Year");
    ShowFeedback("");
    const auto button = Make<ButtonModel>();
    button->text = babel->GetText("Continue");
    button->skin_code = "cta_orange";
    ctaButton->ApplyModel(button);
}

void NeutralAgeScreen::ShowFeedback(const std::string& text) {
    feedback->text = text;
    feedback->node->Parent()->SetActive(!text.empty());
}

// ---- dates ----

static std::optional<int> Number(const std::string& text) {
    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

static int ThisYear() { return std::stoi(Engine::FormatLocal(Engine::Now(), "%Y")); }

void NeutralAgeScreen::CheckField(const InputField& field) {
    const std::optional<int> value = Number(field.Value());
    if (!value) return;
    const auto check = [&](int least, int most, const char* complaint) {
        if (value < least || value > most) ShowFeedback(babel->GetText(complaint));
    };
    if (&field == dayField.Get()) check(1, 31, "Please fill in a valid day");
    if (&field == monthField.Get()) check(1, 12, "Please fill in a valid month");
    if (&field == yearField.Get()) check(ThisYear() - 100, ThisYear(), "Please fill in a valid year");
}

std::optional<std::chrono::year_month_day> NeutralAgeScreen::DateOf(const std::string& day, const std::string& month,
                                                                    const std::string& year) {
    const std::optional<int> d = Number(day), m = Number(month), y = Number(year);
    if (!d || !m || !y || year.size() != 4 || *d < 1 || *m < 1) return std::nullopt;
    const std::chrono::year_month_day date{std::chrono::year(*y), std::chrono::month(*m), std::chrono::day(*d)};
    return date.ok() ? std::optional(date) : std::nullopt;
}

// ---- who may go on ----

void NeutralAgeScreen::VerifyAge() {
    constexpr int oldEnough = 13;  // by the year alone
    const auto birth = DateOf(dayField->Value(), monthField->Value(), yearField->Value());
    if (!birth) return ShowFeedback(babel->GetText("Please fill in a valid date"));
    ShowFeedback("");
    if (ThisYear() - static_cast<int>(birth->year()) < oldEnough) return AskForCaretaker();
    bus->Publish(LoginSignals::cmd_GuestLogin);
}

void NeutralAgeScreen::AskForCaretaker() {
    const auto back = Make<ButtonModel>();
    back->text = babel->GetText("Continue");
    back->command = ScreenStackSignals::cmd_BackTo;
    back->source = LandingLoginScreenModel::Type;
    const auto modal = Make<GenericModalModel>();
    modal->content = babel->GetText("Please get one of your caretakers to continue and let them fill in their date");
    modal->imageEnum = ImagesEnum::QWaiting;
    modal->enableBackButton = false;
    modal->buttons = {back};
    bus->Publish(ScreenStackSignals::cmd_LoadScreen, modal->AsRoute("NeutralAgeScreen"));
}

}  // namespace Kelmo
