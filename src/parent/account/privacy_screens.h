// From the documents on privacy to the request that all data of a family be deleted, and its confirmation.
#pragma once

#include "core/i18n/babel.h"
#include "navigation/screen_interfaces.h"
#include "net/data/data_manager.h"
#include "parent/account/privacy_models.h"
#include "parent/pages/form_field.h"
#include "parent/pages/tick_box.h"
#include "ui/buttons/command_buttons.h"
#include "ui/buttons/the_button.h"

namespace Kelmo {

class PrivacySettingsScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<PrivacySettingsModel>&);

private:
    void OnEnabled() override;  // a request may have been sent meanwhile
    void ShowDocuments();
    void ShowDeletion();
    void ShowPending(bool);

    Ref<Babel> babel;
    Ref<Text> introduction, deletionHeading, deletionText, pendingText;
    Ref<LabelButton> policy, terms, deleteButton;
    Ref<PrivacySettingsModel> model;
};

class DeleteAllDataScreen : public RouteScreen {
    DESCRIBED
public:
    void ApplyModel(const Ref<DeleteAllDataModel>&);

private:
    void AfterAwake() override;
    void Submit();

    Ref<Babel> babel;
    Ref<IDataManager> dataManager;
    Ref<Text> members, prompt;
    Ref<FormField> password;
    Ref<TickBox> confirmation;
    Ref<TheButton> submit;
    std::string delete_data_href;
    bool isSending = false;
};

class DeletedDataScreen : public RouteScreen, public IScreenBack {
    DESCRIBED
public:
    void ApplyModel(const Ref<DeletedDataModel>&);
    bool IsBackDisabled() const override { return true; }  // behind it, nothing works any more

private:
    Ref<Babel> babel;
    Ref<TheButton> button;
};

}  // namespace Kelmo
