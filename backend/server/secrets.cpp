#include "backend/server/secrets.h"

#include "engine/crypto/crypto.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>

#include <stdexcept>

namespace Backend {

std::string MakeToken() { return Engine::ToUrlBase64(Engine::RandomBytes(24)); }

std::string Digest(std::string_view text) {
    std::string digest(32, 0);
    EVP_Digest(text.data(), text.size(), reinterpret_cast<unsigned char*>(digest.data()), nullptr, EVP_sha256(),
               nullptr);
    return Engine::ToUrlBase64(digest);
}

std::string AnswerHash(std::string_view text) { return Engine::ToUrlBase64(Engine::Md5(text)).substr(0, 8); }

static std::string Scrypt(std::string_view password, std::string_view salt) {
    std::string key(32, 0);
    constexpr std::uint64_t blockSize = 8, parallel = 1, memory = 64 << 20;
    if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                       salt.size(), hashRounds, blockSize, parallel, memory,
                       reinterpret_cast<unsigned char*>(key.data()), key.size()) != 1)
        throw std::runtime_error("cannot hash passwords");
    return Engine::ToUrlBase64(key);
}

std::string HashPassword(std::string_view password) {
    const std::string salt = MakeToken();
    return salt + ":" + Scrypt(password, salt);
}

bool IsPassword(std::string_view password, std::string_view hash) {
    const std::size_t colon = hash.find(':');
    if (colon == hash.npos) return false;  // guests have none
    const std::string typed = Scrypt(password, hash.substr(0, colon));
    hash.remove_prefix(colon + 1);
    return typed.size() == hash.size() && CRYPTO_memcmp(typed.data(), hash.data(), hash.size()) == 0;
}

}  // namespace Backend
