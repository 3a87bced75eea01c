#include "engine/crypto/crypto.h"

#include <openssl/evp.h>
#include <openssl/rand.h>

namespace Engine {

static const unsigned char* Unsigned(std::string_view bytes) {
    return reinterpret_cast<const unsigned char*>(bytes.data());
}
static unsigned char* Unsigned(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

std::string Md5(std::string_view bytes) {
    std::string digest(16, '\0');
    if (!EVP_Digest(bytes.data(), bytes.size(), Unsigned(digest), nullptr, EVP_md5(), nullptr))
        throw std::runtime_error("this system refuses to compute MD5");
    return digest;
}

std::string ToHex(std::string_view bytes) {
    std::string hex;
    for (const unsigned char byte : bytes) {
        hex += "0123456789abcdef"[byte >> 4];
        hex += "0123456789abcdef"[byte & 15];
    }
    return hex;
}

std::string ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // with the null that it writes
    text.resize(std::size_t(EVP_EncodeBlock(Unsigned(text), Unsigned(bytes), int(bytes.size()))));
    return text;
}

std::string ToUrlBase64(std::string_view bytes) {
    std::string text = ToBase64(bytes);
    std::ranges::replace(text, '+', '-');
    std::ranges::replace(text, '/', '_');
    return text;
}

std::optional<std::string> FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3 + 3, '\0');
    const int length = EVP_DecodeBlock(Unsigned(bytes), Unsigned(text), int(text.size()));
    const std::size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    bytes.resize(std::size_t(std::max(length - int(padding), 0)));
    if (ToBase64(bytes) != text) return {};  // the decoder lets much pass
    return bytes;
}

std::string RandomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Unsigned(bytes), int(count)) != 1) throw std::runtime_error("this system has no random numbers");
    return bytes;
}

std::string NewGuid() {
    std::string guid = ToHex(RandomBytes(16));
    guid[12] = '4';  // marks it as random
    guid[16] = "89ab"[guid[16] % 4];
    for (const int place : {20, 16, 12, 8}) guid.insert(std::size_t(place), "-");
    return guid;
}

static std::optional<std::string> RunAes(bool encrypt, std::string_view input, std::string_view key,
                                         std::string_view vector) {
    const EVP_CIPHER* const cipher = key.size() == 16   ? EVP_aes_128_cbc()
                                     : key.size() == 24 ? EVP_aes_192_cbc()
                                     : key.size() == 32 ? EVP_aes_256_cbc()
                                                        : nullptr;
    if (!cipher || vector.size() != 16) throw std::invalid_argument("an AES key or vector of a wrong length");
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  EVP_CIPHER_CTX_free);
    std::string output(input.size() + 16, '\0');
    int length = 0, last = 0;
    if (!EVP_CipherInit_ex(context.get(), cipher, nullptr, Unsigned(key), Unsigned(vector), encrypt) ||
        !EVP_CipherUpdate(context.get(), Unsigned(output), &length, Unsigned(input), int(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), Unsigned(output) + length, &last))
        return {};
    output.resize(std::size_t(length + last));
    return output;
}

std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector) {
    return RunAes(true, plain, key, vector).value();
}

std::optional<std::string> DecryptAes(std::string_view encrypted, std::string_view key, std::string_view vector) {
    return RunAes(false, encrypted, key, vector);
}

}  // namespace Engine
