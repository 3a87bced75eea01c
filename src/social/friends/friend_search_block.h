// Where a child types whom it is looking for.
#pragma once

#include "core/behaviour_v2.h"
#include "core/i18n/babel.h"
#include "engine/text/input_field.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo {

struct FriendSearchBlockModel {
    std::string txtMessage;
};

class FriendSearchBlock : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const FriendSearchBlockModel& model) { txtMessage->text = model.txtMessage; }

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void InputChanged() { btnClearSearch->SetActive(!txtSearchField->Value().empty()); }
    void OnFriendSearchTerms();
    void OnFriendSearchClean();
    void OnSearchErrors(const std::string& message);

    Ref<Babel> babel;
    Ref<InputField> txtSearchField;
    Ref<KelmoButtonContent> btnSearch;
    Ref<Node> btnClearSearch, txtErrorMessageContainer;
    Ref<Text> txtMessage, txtErrorMessage;
};

}  // namespace Kelmo
