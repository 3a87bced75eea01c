#pragma once

#include "engine/objects/json.h"

namespace Kelmo {

// A model that wants to know how far it is.
class IDataModel {
public:
    virtual ~IDataModel() = default;
    virtual void OnBeforeModelize() {}
    virtual void OnModelized(const Engine::Json& /*data*/) {}
    virtual void OnAssetReady() {}  // its pictures and sounds are there
};

// Every reply makes a new object of such a class.
class IDataNoCacheModel {
public:
    virtual ~IDataNoCacheModel() = default;
};

}  // namespace Kelmo
