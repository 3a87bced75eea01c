// The two ways into the search: an icon that wiggles, and a field.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/extensions.h"
#include "engine/text/input_field.h"
#include "ui/buttons/kelmo_button_content.h"

namespace Kelmo::App::Components {

class HomeSearchIcon : public BehaviourV2 {
    DESCRIBED

    void AfterAwake() override;
    void OnEnabled() override;
    void OnDisabled() override { SafeKill(wiggle); }

    Ref<Node> search, icon;
    Ref<Sequence> wiggle;
};

struct SearchInputFieldModel {
    std::string text;
};

class SearchInputField : public BehaviourV2 {
    DESCRIBED
public:
    void ApplyModel(const SearchInputFieldModel&);
    void ClearText();
    void AssignWorkflow();  // for one on a home: touching it opens the search
    const Ref<InputField>& InputComponent() const { return input; }

private:
    void AfterAwake() override;
    void OnEnabled() override;
    void TextValueChanged() { clearButton->SetActive(!input->Value().empty()); }
    void OnInputEnd(InputField::End);
    void OpenSearchScreen();

    Ref<InputField> input;
    Ref<Node> clearButton;
    Ref<KelmoButtonContent> searchButton;
};

}  // namespace Kelmo::App::Components
