// What is switched on for one user and off for others.
#pragma once

#include "net/data/data_model.h"
#include "net/data/data_spec.h"

namespace Kelmo {

class ExtraFeatures : public Object, public IDataModel {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("ExtraFeatures"); }
    void OnBeforeModelize() override { feature_custom_keyboard = "True"; }
    bool EnableCustomKeyboard() const { return feature_custom_keyboard == "True"; }  // the one of the app itself

    std::string feature_custom_keyboard = "True";
};

}  // namespace Kelmo
