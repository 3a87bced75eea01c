#pragma once

#include "engine/objects/json.h"

namespace Kelmo {

// A model that wants to know how far it is, and how far those are that came with the same reply.
class IDataModel {
public:
    virtual ~IDataModel() = default;
    virtual void OnBeforeModelize() {}
    virtual void OnModelized(const Engine::Json& /*data*/) {}  // all are filled, so it can look for those that it names
    virtual void OnAllModelized() {}                           // the moment to tell others
    virtual void OnAssetReady() {}                             // its pictures and sounds are there
};

// Every reply makes a new object of such a class.
class IDataNoCacheModel {
public:
    virtual ~IDataNoCacheModel() = default;
};

}  // namespace Kelmo
