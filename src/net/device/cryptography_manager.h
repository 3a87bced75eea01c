// Keeps stored tokens unreadable to whoever copies the app's files.
#pragma once

#include "core/config/build_settings.h"
#include "core/smart_logger.h"
#include "engine/database/preferences.h"
#include "engine/device/keystore.h"

namespace Kelmo {

// Both carry their cause inside (std::rethrow_if_nested).
struct EncryptionException : std::runtime_error {
    using runtime_error::runtime_error;
};
struct DecryptionException : std::runtime_error {
    using runtime_error::runtime_error;
};

class CryptographyManager : public Object {
    DESCRIBED
public:
    CryptographyManager(const Ref<Engine::Keystore>&, const Ref<Preferences>&, const Ref<BuildSettings>&);

    // The result is the Base64 form of 16 random bytes and what AES-256 makes of the text with them.
    std::string EncryptString(const std::string& plainText) const;
    std::string DecryptString(const std::string& cipherText) const;

private:
    std::string GetPrivateKey(Engine::Keystore&, Preferences&, const BuildSettings&);

    SmartLogger& logger = SmartLogger::GetLogger<CryptographyManager>();
    const std::string key;
};

}  // namespace Kelmo
