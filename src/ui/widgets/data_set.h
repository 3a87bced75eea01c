// A table with a row for each name. A name that is missing gets the first row, so that no screen fails for want of an
// icon.
#pragma once

#include "core/smart_logger.h"
#include "engine/scene/assets.h"

namespace Kelmo::App {

class NamedDataObject : public Object {
    DESCRIBED
public:
    std::string name;
};

template <std::derived_from<NamedDataObject> T>
class DataSet : public Asset {
public:
    Ref<T> Get(std::string_view key) const {
        for (const Ref<T>& row : data)
            if (row->name == key) return row;
        if (data.empty()) return nullptr;
        SmartLogger::GetLogger("Kelmo.App.DataSet")
            .Warning("Key '{0}' not found in the DataSet '{1}', using default", key, Class().name);
        return data.front();
    }

protected:
    std::vector<Ref<T>> data;
};

class StringListDataSet : public Asset {
    DESCRIBED
public:
    std::vector<std::string> data;
};

}  // namespace Kelmo::App

namespace Kelmo {
using App::DataSet;
using App::NamedDataObject;
using App::StringListDataSet;
}
