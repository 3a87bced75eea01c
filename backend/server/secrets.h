// Passwords, tokens and the short hash under each answer.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Backend {

constexpr std::size_t tokenSize = 32;
std::string MakeToken();               // letters, digits, - and _ that nobody can guess
std::string Digest(std::string_view);  // what is stored of a token

// A power of two: what guessing a password from its hash costs a thief, and each login its server.
inline std::uint64_t hashRounds = 1 << 14;
std::string HashPassword(std::string_view password);  // with its salt
bool IsPassword(std::string_view password, std::string_view hash);

// The first 8 characters of the MD5 digest in Base64, with - and _ for + and /.
std::string AnswerHash(std::string_view text);

}  // namespace Backend
