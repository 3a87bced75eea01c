#include "parent/signup/email_address.h"

#include <gtest/gtest.h>

namespace Kelmo {

TEST(EmailAddressTest, TakesWhatMailCanReach) {
    for (const char* good : {"mama@voorbeeld.example", "MAMA.Mia+kelmo@Mail.Voorbeeld.NL", "a@b.de", "\"a b\"@c.pl",
                             "a@[10.0.0.1]"})
        EXPECT_TRUE(IsEmailAddress(good)) << good;
    for (const char* bad : {"", "mama", "mama@voorbeeld", "ma..ma@b.nl", "mama.@b.nl", ".mama@b.nl", "@b.nl", "a@b.n",
                            "a@b..nl", "a@-b.nl", "a@b.nl-", "a b@c.nl", "a@b@c.nl", "a@[10.0.1]", "\"a\\\"@c.pl"})
        EXPECT_FALSE(IsEmailAddress(bad)) << bad;
}

}  // namespace Kelmo
