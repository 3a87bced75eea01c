#include "parent/account/privacy_screens.h"
#include "core/signals/workflow_signals.h"
#include "engine/scene/setting.h"
#include "ui/buttons/button_for.h"

namespace Kelmo {

DESCRIBE(PrivacySettingsScreen,
    inject<&T::babel>(),
    child<&T::introduction>(), child<&T::deletionHeading>(), child<&T::deletionText>(), child<&T::pendingText>(),
    child<&T::policy>(), child<&T::terms>(), child<&T::deleteButton>("delete"),
    applies<&T::ApplyModel>())
DESCRIBE(DeleteAllDataScreen,
    inject<&T::babel, &T::dataManager>(),
    child<&T::members>(), child<&T::prompt>(), child<&T::password>(), child<&T::confirmation>("tick"),
    child<&T::submit>(),
    applies<&T::ApplyModel>(),
    on<&T::Submit>(WorkflowSignals::cmd_Parent_DeleteAllData_Submit))
DESCRIBE(DeletedDataScreen, inject<&T::babel>(), child<&T::button>(), applies<&T::ApplyModel>())

// ---- privacy ----

void PrivacySettingsScreen::OnEnabled() {
    if (model) ApplyModel(model);
}

void PrivacySettingsScreen::ApplyModel(const Ref<PrivacySettingsModel>& shown) {
    model = shown;
    ShowDocuments();
    ShowDeletion();
    ShowPending(model->parentPrivacy->delete_request_pending);
}

void PrivacySettingsScreen::ShowDocuments() {
    constexpr Command<std::string> open = WorkflowSignals::cmd_TheApp_OpenInBrowser;
    const ParentHomePrivacyModel& privacy = *model->parentPrivacy;
    introduction->text = babel->GetText(
        "We care about your privacy and are committed to helping you manage your privacy rights. To learn more about "
        "how we use your data and our commitment towards protecting your privacy, visit the next documents.");
    policy->ApplyModel(ButtonFor(babel->GetText("Privacy policy"), open, privacy.policy_href));
    terms->ApplyModel(ButtonFor(babel->GetText("Terms and Conditions"), open, privacy.terms_and_conditions_href));
}

void PrivacySettingsScreen::ShowDeletion() {
    if (model->isParent) {
        deletionHeading->text = babel->GetText("Delete your personal data");
        deletionText->text = babel->GetText(
            "You can choose to have all your data removed. This will delete the progress and login details of this "
            "parent account and all connected children accounts.");
    } else {
        deletionHeading->text = babel->GetText("Delete the personal data of {0}", model->username);
        deletionText->text = babel->GetText("You can choose to have data of your child removed. This will delete the "
                                            "progress and login details of the child.");
    }
    const DataOwners& owners = *model;
    deleteButton->ApplyModel(ButtonFor(babel->GetText("Delete all the data"),
                                       WorkflowSignals::cmd_Parent_AccountOverview_DeleteAllData,
                                       Make<DeleteAllDataModel>(owners)));
}

void PrivacySettingsScreen::ShowPending(bool isPending) {
    pendingText->text = babel->GetText("Your deletion request is successful!") + "\n\n" +
                        babel->GetText("We will evaluate your request and get back to you as soon as possible, and in "
                                       "any case within one month.");
    pendingText->node->Parent()->SetActive(isPending);
    deleteButton->node->Get<IButton>()->SetInteractable(!isPending);
    deleteButton->node->Get<CanvasGroup>()->alpha = isPending ? 0.55f : 1;
}

// ---- the request ----

void DeleteAllDataScreen::AfterAwake() {
    confirmation->onValueChanged.Add(*this, [this](bool on) { submit->Button()->SetInteractable(on); });
}

void DeleteAllDataScreen::ApplyModel(const Ref<DeleteAllDataModel>& model) {
    delete_data_href = model->parentPrivacy->delete_data_href;
    members->text = model->username;
    for (const Ref<ChildUser>& child : model->childList) members->text += ", " + child->display_name;
    prompt->text =
        babel->GetText("Enter the password of the parent account to confirm deleting all of your data for good");
    password->Ask(babel->GetText("Password"));
    password->Input().SetValue("");
    password->Complain("");
    submit->ApplyModel(
        ButtonFor(babel->GetText("Delete all my data forever"), WorkflowSignals::cmd_Parent_DeleteAllData_Submit));
    confirmation->SetIsOn(false);
}

void DeleteAllDataScreen::Submit() {
    if (std::exchange(isSending, true)) return;
    const auto request = Make<POSTRequest>(Make<ApiAction>(delete_data_href));
    request->postParameters["current_password"] = password->Value();
    request->onSuccess = [bus = bus](const Json&) {  // also for who has not waited for it
        bus->Publish(WorkflowSignals::cmd_Parent_AccountOverview_DeleteRequestSent);
    };
    request->onError = Guarded(*this, [this](int, const Json&) {
        isSending = false;
        password->Complain(babel->GetText("Incorrect password."));
    });
    request->onAbort = Guarded(*this, [this] { isSending = false; });
    dataManager->POST(request);
}

void DeletedDataScreen::ApplyModel(const Ref<DeletedDataModel>&) {
    button->ApplyModel(ButtonFor(babel->GetText("Back to Kelmo"),
                                 WorkflowSignals::cmd_Parent_AccountOverview_DeleteRequestSent_GoBack));
}

}  // namespace Kelmo
