// The table of all accounts on this device. Tokens are never in it as plain text.
#pragma once

#include "account/users/user_lite.h"
#include "core/bus.h"
#include "engine/database/database.h"
#include "net/device/cryptography_manager.h"

namespace Kelmo {

class UserLiteManager : public Object {
    DESCRIBED
public:
    UserLiteManager(Ref<Database>, Ref<CryptographyManager>, Ref<Bus>);

    // The number of rows that changed; 0 when the device cannot store more.
    int Add(UserLite&);  // the row learns its id
    int Update(UserLite&);
    int Delete(const UserLite&);
    int DeleteAll();  // of all countries

    std::vector<UserLite> QueryByCounty(std::string_view country_id) const;  // tokens as they are stored
    std::optional<UserLite> QueryByID(std::string_view user_id, std::string_view country_id) const;
    void Decrypt(UserLite&) const;  // one that cannot be read is gone: its account has to log in again

private:
    struct Secrets {
        std::string access, refresh;
        bool secure;
    };

    Secrets Encrypt(const UserLite&) const;
    int Write(UserLite&, const char* failure);

    SmartLogger& logger = SmartLogger::GetLogger<UserLiteManager>();
    const Ref<Database> connection;
    const Ref<CryptographyManager> cryptography;
    const Ref<Bus> bus;
};

}  // namespace Kelmo
