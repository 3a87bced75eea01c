// What the pages behind a parent's account show.
#pragma once

#include "account/users/base_user.h"

namespace Kelmo {

// There is one, so that every page sees when the server has said something new.
class ParentHomePrivacyModel : public Object {
    DESCRIBED
public:
    static DataSpec ProvideSpec() { return DataSpec("ParentPrivacy"); }

    bool delete_request_pending = false;
    std::string policy_href, terms_and_conditions_href, delete_data_href;
};

class ParentAccountOverviewModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "ParentAccountOverview";
    static DataSpec ProvideSpec() { return DataSpec(Type); }

    ParentAccountOverviewModel() = default;
    ParentAccountOverviewModel(Ref<ParentUser> parent, Ref<ParentHomePrivacyModel> privacy)
        : parent(std::move(parent)), privacy(std::move(privacy)) {}

    Ref<ParentUser> parent;
    Ref<ParentHomePrivacyModel> privacy;
};

// Whose data it is about.
struct DataOwners {
    bool isParent = false;
    std::string username;
    std::vector<Ref<ChildUser>> childList;
    Ref<ParentHomePrivacyModel> parentPrivacy;
};

class PrivacySettingsModel : public Object, public DataOwners {
    DESCRIBED
public:
    static constexpr const char* Type = "PrivacySettings";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    explicit PrivacySettingsModel(DataOwners owners = {}) : DataOwners(std::move(owners)) {}
};

class DeleteAllDataModel : public Object, public DataOwners {
    DESCRIBED
public:
    static constexpr const char* Type = "DeleteAllData";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    explicit DeleteAllDataModel(DataOwners owners = {}) : DataOwners(std::move(owners)) {}
};

class DeletedDataModel : public Object {
    DESCRIBED
public:
    static constexpr const char* Type = "DeletedData";
    static DataSpec ProvideSpec() { return DataSpec(Type); }
    static Ref<Kelmo::Route> Route();
};

}  // namespace Kelmo
