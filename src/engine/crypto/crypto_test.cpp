#include "engine/crypto/crypto.h"

#include <gtest/gtest.h>

#include <regex>

namespace Engine {
namespace {

TEST(Crypto, DigestsAreThoseOfTheStandard) {
    EXPECT_EQ(ToHex(Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(ToHex(Md5("message digest")), "f96b697d7cb7938d525a2f31aaf161d0");
}

TEST(Crypto, Base64GoesBothWaysAndRefusesTheRest) {
    for (const auto& [bytes, text] :
         {std::pair("", ""), {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"\xff\xfe", "//4="}}) {
        EXPECT_EQ(ToBase64(bytes), text);
        EXPECT_EQ(FromBase64(text), bytes);
    }
    for (const char* wrong :
         {"Z", "Zg", "Zg=", "Zg==Zg==", "Zm9v\n", " Zm9v", "Z===", "====", "Zm9-", "Zm9v!!!!", "-m9v"})
        EXPECT_EQ(FromBase64(wrong), std::nullopt) << wrong;
}

TEST(Crypto, AesMatchesThePublishedExample) {
    // NIST SP 800-38A, F.2.5, first block
    const std::string key = *FromBase64("YD3rEBXKcb4rc67whX13gR81LAc7YQjXLZgQowkU3/Q=");
    const std::string vector = *FromBase64("AAECAwQFBgcICQoLDA0ODw=="), plain = *FromBase64("a8G+4i5An5bpPX4Rc5MXKg==");
    const std::string encrypted = EncryptAes(plain, key, vector);
    EXPECT_EQ(ToHex(encrypted).substr(0, 32), "f58c4c04d6e5f1ba779eabfb5f7bfbd6");
    EXPECT_EQ(encrypted.size(), 32u);
    EXPECT_EQ(DecryptAes(encrypted, key, vector), plain);

    EXPECT_EQ(DecryptAes(encrypted.substr(0, 31), key, vector), std::nullopt);
    EXPECT_EQ(DecryptAes("", key, vector), std::nullopt);
    EXPECT_EQ(DecryptAes(encrypted, std::string(32, 'x'), vector), std::nullopt);
    EXPECT_THROW(EncryptAes(plain, "short", vector), std::invalid_argument);
}

TEST(Crypto, GuidsAreRandomAndWellFormed) {
    const std::string guid = NewGuid();
    EXPECT_TRUE(
        std::regex_match(guid, std::regex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}")));
    EXPECT_NE(NewGuid(), guid);
    EXPECT_NE(RandomBytes(16), RandomBytes(16));
}

}  // namespace
}  // namespace Engine
