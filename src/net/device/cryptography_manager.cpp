#include "net/device/cryptography_manager.h"

#include "engine/crypto/crypto.h"

namespace Kelmo {

DESCRIBE(CryptographyManager,
    constructor<T, Ref<Engine::Keystore>, Ref<Preferences>, Ref<BuildSettings>>(), singleton())

constexpr std::size_t keySize = 32, vectorSize = 16;
constexpr const char* kBackupKeyPreference = "backup_key";

CryptographyManager::CryptographyManager(const Ref<Engine::Keystore>& keystore, const Ref<Preferences>& preferences,
                                         const Ref<BuildSettings>& settings)
    : key(GetPrivateKey(*keystore, *preferences, *settings)) {}

// A device that has once fallen back on the backup key stays with it: its tokens need it.
std::string CryptographyManager::GetPrivateKey(Engine::Keystore& keystore, Preferences& preferences,
                                               const BuildSettings& settings) {
    const bool usesBackup = preferences.Int(kBackupKeyPreference) == 1;
    if (!usesBackup)
        if (std::string key = keystore.Key("tokens", keySize); !key.empty()) return key;
    if (!usesBackup) logger.Warning("The keystore gave no key. Reverting to backup key");
    preferences.Set(kBackupKeyPreference, 1);
    return Engine::FromBase64(settings.backupKey).value();
}

std::string CryptographyManager::EncryptString(const std::string& plainText) const try {
    if (plainText.empty()) throw std::invalid_argument("Plain Text to encrypt is null or empty");
    const std::string vector = Engine::RandomBytes(vectorSize);
    return Engine::ToBase64(vector + Engine::EncryptAes(plainText, key, vector));
} catch (const std::exception&) {
    std::throw_with_nested(EncryptionException("Error encrypting string"));
}

std::string CryptographyManager::DecryptString(const std::string& cipherText) const try {
    const auto bytes = Engine::FromBase64(cipherText);
    if (!bytes || bytes->size() <= vectorSize) throw std::invalid_argument("Cipher Text to decrypt is no such text");
    const std::string_view vector = std::string_view(*bytes).substr(0, vectorSize);
    const auto plain = Engine::DecryptAes(std::string_view(*bytes).substr(vectorSize), key, vector);
    if (!plain) throw std::invalid_argument("Cipher Text was made with another key, or is damaged");
    return *plain;
} catch (const std::exception&) {
    std::throw_with_nested(DecryptionException("Error decrypting string"));
}

}  // namespace Kelmo
