// A field of a form, with what it asks for above it and what is wrong with it below.
#pragma once

#include "core/behaviour_v2.h"
#include "core/utilities/kelmo_colors.h"
#include "engine/text/input_field.h"
#include "ui/widgets/explanation_box.h"

#include <optional>

namespace Kelmo {

class FormField : public BehaviourV2 {
    DESCRIBED
public:
    void Ask(const std::string& placeholder, const std::string& heading = {});
    void Complain(const std::string& message);  // until it is put right, or an empty one comes; what is typed stays

    InputField& Input() const { return *input; }
    const std::string& Value() const { return input->Value(); }

private:
    void AfterAwake() override;
    void OnUpdate(float) override;

    InputField::Content content = InputField::Content::Standard;
    Ref<KelmoColors> colors;
    Ref<Text> header;
    Ref<InputField> input;
    Ref<ExplanationBox> complaint;
    std::optional<std::string> nextComplaint;
};

}  // namespace Kelmo
