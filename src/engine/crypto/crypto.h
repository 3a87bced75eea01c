// Digests, ciphers and random bytes. Bytes travel in strings.
#pragma once

#include <optional>
#include <string>

namespace Engine {

std::string Md5(std::string_view bytes);  // 16 bytes; for peers that ask for it, never for secrets

std::string ToHex(std::string_view bytes);
std::string ToBase64(std::string_view bytes);
std::string ToUrlBase64(std::string_view bytes);  // with - and _ in place of + and /
std::optional<std::string> FromBase64(std::string_view text);  // nothing unless all of it is Base64, padding included

std::string RandomBytes(std::size_t count);  // good enough for keys
std::string NewGuid();                       // "0f8fad5b-d9cb-469f-a165-70867728950e"

// AES in CBC mode with PKCS#7 padding. The vector has 16 bytes, the key 16, 24 or 32: others throw
// std::invalid_argument. Nothing comes back when the key is not the one or the bytes are damaged, save for
// the rare case that looks whole by chance.
std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector);
std::optional<std::string> DecryptAes(std::string_view encrypted, std::string_view key, std::string_view vector);

}  // namespace Engine
